namespace Velmora.Engine.Rendering;

/// <summary>
/// The fixed points of a picture, in the order that saves the most work: what is near and solid hides what comes after it.
/// </summary>
public enum RenderPass
{
    /// <summary>Vehicles and other shiny things.</summary>
    Solid,

    /// <summary>Baked surroundings with the ground.</summary>
    Scenery,

    /// <summary>Shadows lying on the ground.</summary>
    Shadow,

    /// <summary>Light of vehicles on the ground, over their shadows.</summary>
    GroundLight,
    Sky,
    Glass,
    Smoke,

    /// <summary>Glows that add light.</summary>
    Light,

    /// <summary>Messages that nothing may hide.</summary>
    Overlay,
}
