using System.Numerics;
using Velmora.Engine.Scenes;
using Curve = Velmora.Maths.Curve;

namespace Velmora.Engine.Rendering;

/// <summary>
/// What a bright light leaves in a lens: a chain of pictures that fade in when the light is seen, and grow the more it looks at the
/// camera. It shines along its object's z axis. Fades follow real time.
/// </summary>
public class DraylineLensFlare : Renderable
{
    readonly Dictionary<Camera, LensFlareCameraState> states = [];

    public IReadOnlyList<LensFlareElement> FlareElements { get; set; } = [];

    /// <summary>Its place in the picture counts, not where it shines.</summary>
    public bool UseScreenPosition { get; set; }

    /// <summary>Share of half the picture by which it may then lie outside, and still shine in.</summary>
    public float ScreenMargin { get; set; }

    /// <summary>With one, the elements grow with the window.</summary>
    public Vector2? ReferenceResolution { get; set; }

    /// <summary>0 follows the window's width, 1 its height.</summary>
    public float MatchWidthOrHeight { get; set; }

    /// <summary>Seconds of a whole fade.</summary>
    public float FadeSpeed { get; set; } = 0.5f;

    public Curve AlphaVisibleAnimationCurve { get; set; } = Curve.Linear(0, 0, 1, 1);
    public Curve ScaleVisibleAnimationCurve { get; set; } = Curve.Linear(0, 0, 1, 1);

    /// <summary>Seconds between two looks whether something hides it; never if infinite.</summary>
    public float CheckBlockedPhysicsObjectsTime { get; set; } = 0.33f;

    public int BlockLayerMask { get; set; } = ~0;

    /// <summary>Metres before it in which nothing hides it, as a lamp lies within the box of its own vehicle.</summary>
    public float Clearance { get; set; }

    /// <summary>Degrees beside its direction from which it is seen.</summary>
    public (float Min, float Max) XAngleRange { get; set; } = (-60, 60);

    public (float Min, float Max) YAngleRange { get; set; } = (-60, 60);

    public LensFlareCameraState StateFor(Camera camera) => states.TryGetValue(camera, out var state) ? state : states[camera] = new();

    public float GetResolutionScaleFactor(Vector2 window) => ReferenceResolution is not { } reference ? 1
        : MathF.Pow(2, float.Lerp(MathF.Log2(window.X / reference.X), MathF.Log2(window.Y / reference.Y), MatchWidthOrHeight));

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Platform.Graphics.Flares.Prepare();
    }

    protected virtual Vector3 SourceFor(CameraView view) => Transform.Position;

    protected virtual bool IsBlocked(Vector3 source, CameraView view) => Rays.LineCast(source + Transform.Forward * Clearance, view.Eye, BlockLayerMask);

    protected internal override void Draw(IRenderer renderer, RenderPass pass, CameraView view)
    {
        if (pass != RenderPass.Light || view.IsMirror)
            return;
        var (source, state, clock) = (SourceFor(view), StateFor(view.Camera), Platform.Clock);
        var isInFront = Vector3.Dot(source - view.Eye, view.Forward) > 0;
        var isInRange = isInFront && (UseScreenPosition ? MeasureOnScreen(source, view, state) : MeasureAngles(source, view, state));
        if (isInRange && clock.UnscaledTime - state.LastBlockCheck > CheckBlockedPhysicsObjectsTime)
            (state.LastBlockCheck, state.IsBlocked) = (clock.UnscaledTime, IsBlocked(source, view));
        state.IsVisible = isInRange && !state.IsBlocked;
        state.Fade(FadeSpeed, clock);
        if (isInFront)
            AddElements(source, state, view, renderer.IsFast);
    }

    bool MeasureOnScreen(Vector3 source, CameraView view, LensFlareCameraState state)
    {
        var seen = Vector4.Transform(new Vector4(source, 1), view.View * view.Projection);
        var place = new Vector2(seen.X, seen.Y) / (seen.W * (1 + ScreenMargin));
        state.NormalizedAngle = Vector2.Clamp(place, -Vector2.One, Vector2.One);
        return state.NormalizedAngle == place;
    }

    bool MeasureAngles(Vector3 source, CameraView view, LensFlareCameraState state)
    {
        static float Yaw(Vector3 way) => float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
        static float Pitch(Vector3 way) => float.RadiansToDegrees(-MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()));
        static float Normalize(float angle, (float Min, float Max) range) =>
            Math.Clamp(angle < 0 ? -MathF.Abs(angle / range.Min) : angle > 0 ? angle / range.Max : 0, -1, 1);

        var (own, toEye) = (Transform.Forward, view.Eye - source);
        var (yaw, pitch) = (MathF.IEEERemainder(Yaw(toEye) - Yaw(own), 360), Pitch(toEye) - Pitch(own));
        (float Min, float Max) across = Transform.Up.Y < 0 ? (-XAngleRange.Max, -XAngleRange.Min) : XAngleRange;
        state.NormalizedAngle = new(Normalize(yaw, across), Normalize(pitch, YAngleRange));
        return across.Min < yaw && yaw < across.Max && YAngleRange.Min < pitch && pitch < YAngleRange.Max;
    }

    void AddElements(Vector3 source, LensFlareCameraState state, CameraView view, bool isFast)
    {
        var angle = state.NormalizedAngle;
        var facing = (1 - MathF.Abs(angle.X)) * (1 - MathF.Abs(angle.Y));
        var shown = AlphaVisibleAnimationCurve.Evaluate(state.ShowHideNormalizedTime);
        var grown = ScaleVisibleAnimationCurve.Evaluate(state.ShowHideNormalizedTime) * GetResolutionScaleFactor(view.Size);
        for (var i = 0; i < FlareElements.Count; i++)
        {
            var element = FlareElements[i];
            var alpha = element.Color.A * shown * element.AlphaAngleAnimationCurve.Evaluate(facing);
            if (alpha < FlareBatch.LeastAlpha || element.IsDetail && isFast)
                continue;
            // All lie flat in the picture, so that a chain runs straight and a streak stays level at its edge too.
            var half = element.Scale * (grown * element.ScaleAngleAnimationCurve.Evaluate(facing) / 2);
            var (sin, cos) = MathF.SinCos(element.Rotate && angle != Vector2.Zero ? MathF.Atan2(angle.X, -angle.Y) : 0);
            var along = UseScreenPosition ? angle * new Vector2(view.Size.X / view.Size.Y, 1) : angle;
            Platform.Graphics.Flares.Add(element.Sprite, element.Color with { A = alpha }, source + (view.Right * along.X + view.Up * along.Y) * element.Offset,
                (view.Right * cos + view.Up * sin) * half.X, (view.Up * cos - view.Right * sin) * half.Y);
        }
    }
}
