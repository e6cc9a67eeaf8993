namespace Drayline.UI;

/// <summary>A line of the statistics.</summary>
public interface IStatisticEntry
{
    /// <summary>Term of the label.</summary>
    string Name { get; }
    ReadOnlyReactiveProperty<string> Value { get; }
}
