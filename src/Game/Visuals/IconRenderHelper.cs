using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>
/// The corner where trucks are photographed: a place, a camera and the light of a studio. It stands beside every scene, as its
/// layer is seen by no other camera.
/// </summary>
public sealed class IconRenderHelper : Component
{
    static readonly PerHost<IconRenderHelper?> _instance = new();

    /// <summary>Made when the first picture is taken.</summary>
    public static IconRenderHelper Instance => _instance.Value.Alive() ? _instance.Value : _instance.Value = Create();

    public Camera SnapShotCamera { get; private set; } = null!;
    public Transform CarPivot { get; private set; } = null!;

    /// <summary>
    /// Turns the studio's floor, with truck and camera on it, until the camera stands before the black flags: they draw the edges of
    /// chrome, and paint keeps its colour.
    /// </summary>
    public void TurnFor(Vector3 cameraPosition)
    {
        const float flags = -36 * MathF.PI / 180;
        var at = cameraPosition == Vector3.Zero ? SnapShotCamera.Transform.LocalPosition : cameraPosition;
        CarPivot.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, flags - MathF.Atan2(at.X, at.Z));
    }

    static IconRenderHelper Create()
    {
        var root = new SceneObject(nameof(IconRenderHelper), active: false) { IsKept = true };
        var helper = root.Add<IconRenderHelper>();
        helper.CarPivot = new SceneObject("CarPivot", root.Transform).Transform;
        var camera = new SceneObject("SnapShotCamera", helper.CarPivot);
        // The player's truck after a race, its nose along x.
        camera.Transform.LocalPosition = new(7.2f, 1.46f, 3.4f);
        camera.Transform.LocalEuler = new(0, -110.3f, 0);
        helper.SnapShotCamera = new Camera
        {
            Mask = LayerMasks.SnapshotMask,
            Background = Colour.Clear,
            FieldOfView = 38,
            // It draws only when a picture is taken.
            Enabled = false,
        };
        camera.Add(helper.SnapShotCamera);
        if (Platform.Graphics.Renderer.Draws)
            helper.SnapShotCamera.Lighting = Place.LoadLighting(Platform.Content, Place.Studio);
        root.ActiveSelf = true;
        return helper;
    }
}
