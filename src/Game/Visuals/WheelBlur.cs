using System.Numerics;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>
/// Lays a see-through dish over each rim at speed. Spokes that turn by half a right angle from one picture to the next would seem
/// to stand still or to run backwards.
/// </summary>
sealed class WheelBlur : Component
{
    const int Sides = 14;

    // Degrees in a step of the physics at which the dish begins to show, and at which it is full.
    const float SlowestAngle = 14, FastestAngle = 45;
    const float Densest = 0.85f;

    static readonly Uniform _cover = Uniform.Named("cover", 1);
    static readonly int _tyre = TruckPaint.SlotOf("Tyre"), _rubber = TruckPaint.SlotOf("Rubber");

    // Radius, depth below the rim's edge in metres, slope and openness to the sky, from the hub outwards.
    static readonly Vector4[] _rings = [new(0.02f, 0.02f, 0, 0.9f), new(0.4f, 0.005f, 0.6f, 0.8f), new(0.62f, 0, 0, 0.4f), new(1, 0.004f, -0.6f, 0.85f)];

    readonly PropertyBlock _values = new();
    MeshRenderer? _renderer;

    /// <summary>Degrees that the wheels turn in a step.</summary>
    public float Angle
    {
        set
        {
            var density = Math.Clamp((MathF.Abs(value) - SlowestAngle) / (FastestAngle - SlowestAngle), 0, 1) * Densest;
            _values.Set(_cover, density);
            _renderer?.Enabled = density > 0;
        }
    }

    /// <summary>Makes the dishes for the rims that are shown.</summary>
    public void Fit(IEnumerable<CarWheelVisual> wheels)
    {
        _renderer ??= Object.Get<MeshRenderer>()!;
        _renderer.Mesh?.Dispose();
        var (positions, normals, colours, indices) = (new List<Vector3>(), new List<Vector3>(), new List<uint>(), new List<ushort>());
        foreach (var wheel in wheels)
            if (wheel.Object.ActiveSelf && wheel.WheelVariants.FirstOrDefault(static variant => variant.ActiveSelf)?.Get<MeshRenderer>()?.Mesh is { } mesh)
                AddDish(wheel.Transform.LocalPosition, RimOf(mesh));
        _renderer.Mesh = new() { Positions = [.. positions], Normals = [.. normals], Colours = [.. colours], Indices = [.. indices] };
        (_renderer.Block, Angle) = (_values, 0);

        void AddDish(Vector3 hub, (float Radius, float Edge, int Slot) rim)
        {
            var outwards = Vector3.UnitX * MathF.Sign(hub.X);
            for (var ring = 0; ring < _rings.Length; ring++)
                for (var side = 0; side < Sides; side++)
                {
                    var (sin, cos) = MathF.SinCos(side * MathF.Tau / Sides);
                    var (here, next) = (positions.Count, positions.Count - side + (side + 1) % Sides);
                    var away = new Vector3(0, sin, cos);
                    positions.Add(hub + outwards * (rim.Edge + _rings[ring].Y) + away * (_rings[ring].X * rim.Radius));
                    normals.Add(Vector3.Normalize(outwards + away * _rings[ring].Z));
                    colours.Add(new Velmora.Engine.Maths.Colour(_rings[ring].W, rim.Slot / 255f, 0).ToRgba());
                    if (ring > 0)
                        indices.AddRange(new[] { here, next, next - Sides, here, next - Sides, here - Sides }.Select(static index => (ushort)index));
                }
        }
    }

    /// <summary>How far the rim reaches from its axle and outwards, and what its edge is made of.</summary>
    static (float Radius, float Edge, int Slot) RimOf(Mesh wheel)
    {
        var rim = (Radius: 0f, Edge: 0f, Slot: 0);
        for (var i = 0; i < wheel.Positions.Length; i++)
        {
            var (corner, slot) = (wheel.Positions[i], (int)(wheel.Colours![i] >> 8 & 255));
            var radius = new Vector2(corner.Y, corner.Z).Length();
            if (slot == _tyre)
                rim.Edge = MathF.Max(rim.Edge, MathF.Abs(corner.X));
            else if (slot != _rubber && radius > rim.Radius && radius < wheel.Bounds.Max.Y * 0.72f)
                (rim.Radius, rim.Slot) = (radius, slot);
        }
        return rim;
    }

    protected override void OnDestroy() => _renderer?.Mesh?.Dispose();
}
