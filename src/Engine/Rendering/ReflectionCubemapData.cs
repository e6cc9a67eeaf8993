namespace Velmora.Engine.Rendering;

/// <summary>What vehicles mirror in a place.</summary>
/// <param name="Bounds">The surroundings turn once round a vehicle that drives through its whole length, so that paint lives at speed.</param>
public sealed record ReflectionCubemapData(Surroundings Cubemap, Box Bounds)
{
    /// <summary>Radians about the vertical for a vehicle at that x.</summary>
    public float TurnAt(float x) => Bounds.Size.X > 0 ? (x - Bounds.Centre.X) / Bounds.Size.X * -MathF.Tau : 0;
}
