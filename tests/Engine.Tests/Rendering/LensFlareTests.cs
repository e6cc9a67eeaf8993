/*
 * Checks when a lamp's flare is drawn: within its angles, in front of the camera and with nothing
 * in between, and how it fades and scales. The lamp stays at the origin with a single element, so
 * a frame has 2 triangles when the flare shows and 0 when it does not. LookFrom places the camera,
 * then Film runs and draws frames until the given time has passed, as the fades need time to
 * finish.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;
using Velmora.Engine.Scenes;

namespace Drayline.Engine.Tests.Rendering;

public sealed class LensFlareTests : IDisposable
{
    /// <summary>
    /// Fields are set from top to bottom, so the host runs before the objects below are made.
    /// </summary>
    readonly HeadlessHost host = HeadlessHost.Start();
    readonly Camera camera = new SceneObject("camera").Add<Camera>();
    readonly DraylineLensFlare flare = new SceneObject("lamp").Add<DraylineLensFlare>();

    public LensFlareTests() => flare.FlareElements = [new(FlareSprite.Star, Colour.White, Vector2.One)];

    LensFlareCameraState State => flare.StateFor(camera);

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Puts the camera 10 from the lamp, at yaw degrees from +z towards +x, and turns it to the
    /// lamp.
    /// </summary>
    void LookFrom(float yaw)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(yaw));
        camera.Transform.Position = new Vector3(sin, 0, cos) * 10;
        camera.Transform.Rotation = PlacePoint.Towards(-camera.Transform.Position);
    }

    /// <returns>The triangles of the last picture.</returns>
    int Film(float seconds)
    {
        // Unscaled time goes on while the game is paused, so the loop also ends at a time scale of
        // 0.
        var end = Platform.Clock.UnscaledTime + seconds;
        do
        {
            host.Frame();
            Platform.Graphics.DrawFrame(new(640, 360));
        }
        while (Platform.Clock.UnscaledTime < end);
        return Platform.Graphics.LastFrame.Triangles;
    }

    /// <summary>
    /// Each side is divided by its own limit and held at 1: 30 of 60 gives 0.5, and -30 of -20
    /// gives -1 and is hidden. Upside down the range is mirrored, so -30 falls within the 60, but
    /// the result keeps its sign.
    /// </summary>
    [Theory]
    [InlineData(0, false, true, 0)]
    [InlineData(30, false, true, 0.5f)]
    [InlineData(61, false, false, 1)]
    [InlineData(-30, false, false, -1)]
    [InlineData(-30, true, true, -0.5f)]
    [InlineData(30, true, false, 1)]
    public void ItIsSeenWithinItsAngles(float yaw, bool isUpsideDown, bool isVisible, float normalized)
    {
        flare.XAngleRange = (-20, 60);
        flare.Transform.LocalEuler = new(0, 0, isUpsideDown ? 180 : 0);
        LookFrom(yaw);

        Assert.Equal(isVisible ? 2 : 0, Film(1));
        Assert.Equal(normalized, State.NormalizedAngle.X, 0.001f);
    }

    [Fact]
    public void EveryFadeTakesItsTimeAlsoTheFirstAndInAPause()
    {
        flare.Enabled = false;
        LookFrom(0);
        // Time spent disabled must not count towards the fade that starts below.
        Film(5);
        (flare.Enabled, Platform.Clock.TimeScale) = (true, 0);
        Film(0.25f);
        // Half done after 0.25 s, so the whole fade takes about 0.5 s, even with the game's time
        // standing still.
        Assert.Equal(0.5f, State.ShowHideNormalizedTime, 0.1f);

        Film(0.5f);
        // Stands between the camera at z = 10 and the lamp. The flare must still be drawn 0.4 s
        // later and be gone after 1 s in all.
        new SceneObject("wall") { Transform = { Position = new(0, 0, 5) } }.Add<Collider>();
        Assert.Equal(2, Film(0.4f));
        Assert.Equal(0, Film(0.6f));
    }

    [Fact]
    public void ASourceBehindTheCameraIsHidden()
    {
        flare.UseScreenPosition = true;
        // The camera is not turned and looks along +z, so from here the lamp is behind it, and
        // from -10 ahead.
        camera.Transform.Position = new(0, 0, 10);
        Assert.Equal(0, Film(1));
        Assert.False(State.IsVisible);

        camera.Transform.Position = new(0, 0, -10);
        Assert.Equal(2, Film(1));
    }

    [Fact]
    public void ItCanGrowWithTheWindow()
    {
        (flare.ReferenceResolution, flare.MatchWidthOrHeight) = (new(1920, 1080), 0.5f);
        // The width fits and the height is double: at 0.5 the factors 1 and 2 meet in their
        // geometric mean, about 1.414, not in 1.5.
        Assert.Equal(MathF.Sqrt(2), flare.GetResolutionScaleFactor(new(1920, 2160)), 0.001f);
    }
}
