using System.Numerics;
using Drayline.Customization;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;
using Rig = Drayline.Visuals.CarVisuals;

namespace Drayline.Core;

/// <summary>A truck of the player that stands in the garage.</summary>
public sealed class GarageCarView : AbstractCarView
{
    Vector3[]? _hull;

    /// <summary>A few points that enclose the truck more closely than its box, whichever parts it wears.</summary>
    public ReadOnlySpan<Vector3> Hull => _hull ??= MeasureHull();

    /// <summary>How far a ray in this view's space goes until it meets the body's paint.</summary>
    public float? HitPaint(Ray ray) => (CarVisuals as Rig)?.PaintLayout.Hit(ray);

    /// <summary>False where a decal would lie on nothing but glass, canvas or steel.</summary>
    public bool ShowsDecal(DecalPose decal) => CarVisuals is not Rig truck || truck.PaintLayout.Shows(decal);

    /// <summary>Where a ray meets the body's paint, or else its box.</summary>
    public Vector3? FindSpot(Ray ray) =>
        (HitPaint(ray) ?? (TryGetLocalBounds(Rig.VehicleLayerEnum.Body, out var body) ? ray.Hit(body.Min, body.Max) : null)) is { } distance
            ? ray.At(distance) : null;

    protected override void _SetCarVisuals(ICarVisuals? carVisuals)
    {
        base._SetCarVisuals(carVisuals);
        _hull = null;
        carVisuals?.SetActiveAllParticleSystem(false);
        carVisuals?.SetLightEnabledState(CarLightEnableStateEnum.GarageLight);
    }

    /// <summary>The corners of the boxes round slices of half a metre.</summary>
    Vector3[] MeasureHull()
    {
        var slices = new Dictionary<int, Box>();
        foreach (var renderer in (CarVisuals as Rig)?.CarRenderers ?? [])
        {
            var toView = renderer.Transform.LocalToWorld * Transform.WorldToLocal;
            foreach (var corner in renderer.Mesh?.Positions ?? [])
            {
                var point = Vector3.Transform(corner, toView);
                var (slice, box) = ((int)MathF.Floor(point.Z * 2), new Box(point, point));
                slices[slice] = slices.TryGetValue(slice, out var known) ? known.Union(box) : box;
            }
        }
        return [.. slices.Values.SelectMany(static box => Enumerable.Range(0, 8).Select(box.Corner))];
    }
}
