using System.Numerics;
using Velmora.Engine.Debugging;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;

namespace Drayline.Debugging;

/// <summary>Shows how its object's camera maps the screen into the world: a green line through one point, a red grid over all.</summary>
public sealed class DrawManualScreenPointToWorldPoint : Component
{
    const int Cells = 5;

    /// <summary>Metres to the end of the line. Between 0 and 1 it also moves the grid from the near to the far plane.</summary>
    public float distance = 1000;

    /// <summary>Pixels from the lower left corner.</summary>
    public Vector2 screenPoint;

    DebugLines _ray = null!, _grid = null!;

    /// <returns>A point in the camera's space.</returns>
    public static Vector3 ManualScreenPointToWorldPoint(Vector2 screenPoint, float distance, Matrix4x4 inverseProjection)
    {
        var clip = (screenPoint / Platform.Device.ScreenSize * 2 - Vector2.One) * distance;
        return Vector4.Transform(new Vector4(clip, distance, distance), inverseProjection).AsVector3();
    }

    public static Vector3 UnProject(float x, float y, float z, Matrix4x4 inverse)
    {
        var point = Vector4.Transform(new Vector4(x, y, z, 1), inverse);
        return point.AsVector3() / point.W;
    }

    public Vector3 UnProject(float x, float y, Matrix4x4 inverse) =>
        Vector3.Lerp(UnProject(x, y, -1, inverse), UnProject(x, y, 1, inverse), Math.Clamp(distance, 0, 1));

    protected override void OnStart() => (_ray, _grid) = (Object.Add<DebugLines>(), Object.Add<DebugLines>());

    protected override void OnUpdate()
    {
        var screen = Platform.Device.ScreenSize;
        if (Get<Camera>() is not { } camera || !Matrix4x4.Invert(camera.Projection(screen.X / screen.Y), out var inverse))
            return;
        _ray.Show([(Vector3.Zero, ManualScreenPointToWorldPoint(screenPoint, distance, inverse))], new Colour(0, 1, 0, 1));
        _grid.Show(
            [.. Enumerable.Range(0, Cells + 1).Select(static line => 2f * line / Cells - 1).SelectMany(at => new[]
            {
                (UnProject(at, -1, inverse), UnProject(at, 1, inverse)), (UnProject(-1, at, inverse), UnProject(1, at, inverse)),
            })],
            new Colour(1, 0, 0, 1));
    }
}
