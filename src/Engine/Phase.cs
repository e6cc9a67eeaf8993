namespace Velmora.Engine;

/// <summary>
/// The parts of a frame in their order. In each, the components' own callbacks come first, then what engine services have
/// registered with <see cref="Loop.Add"/>, then those who wait for the phase.
/// </summary>
public enum Phase
{
    /// <summary>Keys and pointer. Before the physics steps: a press meets the world as the last picture showed it.</summary>
    Input,

    /// <summary>After each physics step; none, one or several in a frame.</summary>
    PhysicsStep,
    BeforeUpdate,

    /// <summary>Components, timers, tweens.</summary>
    Update,

    /// <summary>Animators, timelines and their events.</summary>
    Animation,
    LateUpdate,

    /// <summary>Rectangles settle.</summary>
    Layout,

    /// <summary>The last moment to change what the canvases show.</summary>
    BeforeRender,

    /// <summary>Places what was changed at that last moment.</summary>
    LateLayout,
    Draw,
    EndOfFrame,
}
