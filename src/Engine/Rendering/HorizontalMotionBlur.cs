using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>
/// Smears the surroundings along the camera's way. The scene itself leaves the mask in its alpha: how near a thing is, and 0 for
/// vehicles, which stay sharp.
/// </summary>
public sealed class HorizontalMotionBlur : IDisposable
{
    /// <summary>Things nearer than this smear fully, in metres.</summary>
    internal const float Distance = 8;

    static readonly Uniform Flow = Uniform.Named("flow");

    readonly Material blur = Material.ForScreen("blur");
    RenderTexture? half;
    Vector3 lastEye, speed;
    float lastTime, grain;

    /// <summary>The switch of the quality settings.</summary>
    public bool Enabled { get; set; } = true;

    /// <summary>0 to 1. Set it in each frame that shall have it.</summary>
    public float Intensity { get; set => field = Math.Clamp(value, 0, 1); }

    public bool IsActive() => Enabled && Intensity > 0;

    /// <summary>
    /// The grain of the ground is drawn out along the road, which costs nothing and works without the blur too: where a metre lies
    /// in the grain, as factor and offset.
    /// </summary>
    internal Vector2 Streaks
    {
        get
        {
            var scale = 1 / (1 + Intensity * Intensity * 14 + Rush * 30);
            return new(scale, grain - lastEye.X * scale);
        }
    }

    /// <summary>From 0 at the speed of a country road to 1 at that of the fastest trucks. It works without the blur too.</summary>
    public float Rush { get; private set; }

    /// <summary>The smeared picture at half its size; none while the effect rests.</summary>
    internal Texture? Draw(IRenderer renderer, RenderTexture picture, CameraView view)
    {
        // Seconds, and metres a second: a longer way than that falls apart into its few samples.
        const float shutter = 0.028f, fastestShown = 26;
        RenderTexture.Fit(ref half, Enabled ? view.Size / 2 : default);
        // Built before the race starts, not at the green light.
        if (Enabled)
            renderer.Prepare(blur.Shader);
        if (!IsActive())
            return null;
        var way = speed / MathF.Max(1, speed.Length() / fastestShown) * (shutter * Intensity / 2 / Distance);
        blur.Set(Flow, new Vector4(Vector3.Dot(way, view.Right) * view.Projection.M11, Vector3.Dot(way, view.Up) * view.Projection.M22,
            Vector3.Dot(way, view.Forward), Platform.Clock.FrameCount % 64 * 0.37f));
        blur.Main = picture;
        renderer.SetTarget(half);
        renderer.DrawScreen(blur);
        return half;
    }

    internal void Follow(Vector3 eye)
    {
        // Metres a second. More is a cut to another place.
        const float fastest = 200, calm = 25, wild = 120;
        var passed = Platform.Clock.Time - lastTime;
        var now = passed > 0 ? (eye - lastEye) / passed : Vector3.Zero;
        grain = Intensity > 0 ? grain + (eye.X - lastEye.X) * Streaks.X : eye.X;
        (lastEye, lastTime) = (eye, Platform.Clock.Time);
        // The camera may move in the steps of the physics, of which one frame has none and the next two.
        if (now.Length() < fastest)
            speed = Vector3.Lerp(speed, now, passed > 0 ? MathF.Min(1, passed * 12) : 1);
        // A pause keeps the picture as it is.
        if (passed > 0)
            Rush = Intensity > 0 ? float.Lerp(Rush, Math.Clamp((speed.X - calm) / (wild - calm), 0, 1), MathF.Min(1, passed * 4)) : 0;
    }

    public void Dispose() => half?.Dispose();
}
