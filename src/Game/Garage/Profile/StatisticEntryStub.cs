/*
 * Pairs a label's term with its live text, without logic.
 */
namespace Drayline.UI;

public sealed record StatisticEntryStub(string Name, ReadOnlyReactiveProperty<string> Value) : IStatisticEntry;
