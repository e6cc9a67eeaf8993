using System.Numerics;
using Velmora.Engine.Rendering;
using Velmora.Engine.UI;

namespace Drayline.Visuals;

/// <summary>Draws one camera's picture on nothing, and frames what shall be on it.</summary>
public static class SnapshotTaker
{
    static readonly Material _resolve = Material.ForScreen("resolve");

    /// <param name="boundingPoints">Corners in the world that shall fill the picture up to the margin.</param>
    /// <param name="margin">Share of the picture that stays free on each side.</param>
    public static Picture CreateCameraAndTakeSnapshot(
        Vector3 localPosition, Quaternion localRotation, int width, int height, IReadOnlyList<Vector3> boundingPoints, float margin)
    {
        var camera = IconRenderHelper.Instance.SnapShotCamera;
        var place = camera.Transform;
        var (position, rotation) = (place.LocalPosition, place.LocalRotation);
        if (localPosition != Vector3.Zero)
            place.LocalPosition = localPosition;
        if (localRotation != Quaternion.Identity)
            place.LocalRotation = localRotation;
        try
        {
            if (boundingPoints.Count > 0)
                camera.OwnProjection = Frame(camera, boundingPoints, (float)width / height, margin);
            return TakeRawSnapshot(camera, width, height);
        }
        finally
        {
            (place.LocalPosition, place.LocalRotation) = (position, rotation);
            camera.OwnProjection = null;
        }
    }

    /// <summary>Moves and scales the picture so that the points lie in its middle.</summary>
    static Matrix4x4 Frame(Camera camera, IReadOnlyList<Vector3> points, float aspect, float margin)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var point in points)
        {
            var seen = camera.ToViewport(point, aspect);
            min = Vector2.Min(min, new(seen.X, seen.Y));
            max = Vector2.Max(max, new(seen.X, seen.Y));
        }
        var size = MathF.Max(max.X - min.X, max.Y - min.Y) / (1 - 2 * margin);
        var middle = (min + max) / 2 * 2 - Vector2.One;
        var projection = camera.Projection(aspect);
        projection.M11 /= size;
        projection.M22 /= size;
        // Points far away move as much as near ones: by a share of their distance.
        projection.M31 = -middle.X / size;
        projection.M32 = -middle.Y / size;
        return projection;
    }

    /// <summary>Where nothing is drawn, the picture is blank.</summary>
    public static Picture TakeRawSnapshot(Camera camera, int width, int height)
    {
        // A small picture is drawn at twice its size; a large one is mostly shown smaller anyway.
        const int widestSmall = 1024;
        var samples = width > widestSmall ? 1 : 2;
        var graphics = Platform.Graphics;
        if (!graphics.Renderer.Draws)
            return new Picture(width, height, new byte[width * height * 4]);
        using var large = new RenderTexture(width * samples, height * samples) { Wrap = TextureWrap.Clamp, Samples = graphics.Renderer.IsSoftware ? 1 : 4 };
        using var small = new RenderTexture(width, height, hasDepth: false);
        var isFast = graphics.Renderer.IsFast;
        // A picture is taken once and looked at often.
        graphics.Renderer.IsFast = false;
        try
        {
            graphics.Render(camera, large);
        }
        finally
        {
            graphics.Renderer.IsFast = isFast;
        }
        _resolve.Main = large;
        graphics.Renderer.SetTarget(small);
        graphics.Renderer.DrawScreen(_resolve);
        var pixels = graphics.Renderer.Read(small);
        graphics.Renderer.Finish();
        return new Picture(width, height, pixels!.Data) { HasMipmaps = true };
    }
}
