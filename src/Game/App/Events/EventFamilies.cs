using Drayline.Events;

namespace Drayline.Core.Events;

/// <summary>A move between the application's main states.</summary>
public abstract class AbstractGameEvent : AbstractEvent;

/// <summary>A phase of a race.</summary>
public abstract class AbstractRaceEvent : AbstractEvent;

/// <summary>Something the player did in the interface.</summary>
public abstract class AbstractUIEvent : AbstractEvent;
