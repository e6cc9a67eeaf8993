using Drayline.Core.Events;

namespace Drayline.Core.States;

/// <summary>Opens the races of the festival.</summary>
public sealed class ZorereRadu2021RaceWindow : Condition<StartZorereRadu2021RaceWindowEvent>;
