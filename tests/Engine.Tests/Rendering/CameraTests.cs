/*
 * Checks that the camera's projection to the viewport and its rays agree with each other, and that
 * the renderer leaves out what the camera cannot see.
 */
using System.Numerics;
using Velmora.Engine.Hosts;
using Velmora.Engine.Rendering;
using Velmora.Engine.Scenes;

namespace Drayline.Engine.Tests.Rendering;

public sealed class CameraTests : IDisposable
{
    readonly HeadlessHost host = HeadlessHost.Start();

    public void Dispose() => host.Dispose();

    [Fact]
    public void RightIsRightAndARayLeadsBackToThePoint()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Transform.Position = new(3, 2, 1);
        // Looks along x: then the world's -z is to the right.
        camera.Transform.LocalEuler = new(0, 90, 0);
        // Seen from the camera this lies 10 ahead, 2 up and 3 to the right, so both viewport
        // coordinates exceed the middle, 0.5. Z is the depth along the view, 10, not the distance
        // of about 10.6.
        var point = new Vector3(13, 4, -2);

        var seen = camera.ToViewport(point, 16 / 9f);
        Assert.True(seen.X > 0.5f && seen.Y > 0.5f, $"{seen}");
        Assert.Equal(10, seen.Z, 3);
        var (origin, direction) = camera.Ray(new(seen.X, seen.Y), 16 / 9f);
        // Holds only if the direction has length 1, as it is scaled by the distance.
        Assert.True(Vector3.Distance(point, origin + direction * Vector3.Distance(origin, point)) < 0.01f);
    }

    [Fact]
    public void OnlyWhatIsInSightIsDrawn()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        var mesh = new Mesh { Positions = [Vector3.Zero, Vector3.UnitX, Vector3.UnitY], Indices = [0, 1, 2] };
        // One triangle ahead, one behind and one far to the side; an unturned camera looks along
        // +z, so only the first counts.
        foreach (var place in new Vector3[] { new(0, 0, 10), new(0, 0, -10), new(40, 0, 10) })
        {
            var made = new SceneObject("triangle").Add<MeshRenderer>();
            made.Transform.Position = place;
            (made.Mesh, made.Material) = (mesh, new(Shader.Named("prop", "prop")));
        }
        host.Frame();
        Assert.Equal(1, Velmora.Engine.Platform.Graphics.LastFrame.Triangles);
    }
}
