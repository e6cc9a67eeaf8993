using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.Rendering;

/// <summary>
/// Draws the scene as its cameras see it, pass by pass. With blur, more samples or another scale the picture is made apart and
/// then laid into the window.
/// </summary>
public sealed class SceneGraphics : IDisposable
{
    /// <summary>Things nearer than this smear fully at speed, in metres.</summary>
    public const float SmearDistance = 8;

    static readonly Uniform ViewPosition = Uniform.Named("viewPos", 3), Fog = Uniform.Named("fog"), Misc = Uniform.Named("misc"),
        SunDirection = Uniform.Named("sunDir", 3), SunColour = Uniform.Named("sunColor", 3), Irradiance = Uniform.Named("sh"),
        Exposure = Uniform.Named("exposure", 1), Screen = Uniform.Named("screen", 2), Cover = Uniform.Named("cover", 1),
        Flow = Uniform.Named("flow"), Finish = Uniform.Named("finish"), Direction = Uniform.Named("dir", 2), Turn = Uniform.Named("envTurn", 2);

    static readonly RenderPass[] Passes = Enum.GetValues<RenderPass>();

    readonly List<Renderable> renderables = [];
    readonly List<Camera> cameras = [];
    readonly CameraView view = new(), mirrorView = new();
    readonly Material blur = Whole("blur"), soften = Whole("soft"), spread = Whole("bloom"), finish = Whole("finish");
    RenderTexture? picture, half, bloom, mirror, softMirror;
    Vector3 lastEye;
    float lastTime;

    public SceneGraphics(IRenderer renderer) => Renderer = renderer;

    public IRenderer Renderer { get; }
    public GraphicsSettings Settings { get; } = new();

    /// <summary>The light of the place that was loaded last.</summary>
    public Lighting Lighting { get; set; } = new();

    /// <summary>The time to draw into textures that the picture needs.</summary>
    public event Action<IRenderer>? BeforePicture;

    /// <summary>How much the surroundings smear, 0 to 1. Set it in each frame that shall have it.</summary>
    public float SpeedBlur { get; set; }

    /// <summary>The upside-down picture that wet ground shows, or null.</summary>
    public Texture? Mirror { get; private set; }

    /// <summary>What the window's last picture cost, without the user interface.</summary>
    public RenderCount LastFrame { get; private set; }

    /// <summary>The camera that draws into the window.</summary>
    public Camera? MainCamera
    {
        get
        {
            Camera? best = null;
            foreach (var camera in cameras)
                if (best == null || camera.Priority >= best.Priority)
                    best = camera;
            return best;
        }
    }

    static Material Whole(string fragment) =>
        new(Shader.Named("screen", fragment)) { TestsDepth = false, WritesDepth = false, IsTwoSided = true };

    internal void Add(Renderable renderable) => renderables.Add(renderable);
    internal void Remove(Renderable renderable) => renderables.Remove(renderable);
    internal void Add(Camera camera) => cameras.Add(camera);
    internal void Remove(Camera camera) => cameras.Remove(camera);

    /// <summary>Draws the main camera's picture into the window.</summary>
    public void DrawFrame(Vector2 window)
    {
        Renderer.Count = default;
        if (MainCamera is { } camera && window is { X: >= 1, Y: >= 1 })
            DrawWindow(camera, window);
        SpeedBlur = 0;
        Renderer.Finish();
        LastFrame = Renderer.Count;
    }

    void DrawWindow(Camera camera, Vector2 window)
    {
        camera.TellRendering();
        var lighting = camera.Lighting ?? Lighting;
        var size = PictureSize(window);
        var isBlurred = Settings.HasSpeedBlur && SpeedBlur > 0;
        var isApart = isBlurred || size != window || Settings.HasBloom || Settings.HasVignette;

        BeforePicture?.Invoke(Renderer);
        // What is made once for many pictures is no part of this one's cost.
        Renderer.Count = default;
        DrawMirror(camera, lighting, window);
        Fit(ref picture, isApart ? size : default);
        Renderer.SetTarget(picture);
        DrawScene(view, camera, camera.View, size, lighting, isBlurred ? SmearDistance : 0);
        if (picture == null)
            return;

        Fit(ref half, isBlurred ? size / 2 : default);
        if (half != null)
            Smear(camera, window);
        Fit(ref bloom, Settings.HasBloom ? window / 4 : default);
        if (bloom != null)
        {
            Renderer.SetTarget(bloom);
            spread.Main = picture;
            Renderer.DrawScreen(spread);
        }
        Renderer.SetTarget(null);
        finish.Main = picture;
        finish[1] = half;
        finish[2] = bloom;
        finish.Set(Finish, new Vector4(half == null ? 0 : 1, bloom == null ? 0 : 1, Settings.HasVignette ? 1 : 0, 0));
        Renderer.DrawScreen(finish);
    }

    /// <summary>Samples are drawn as pixels of a larger picture, as far as a common graphics card can fill it.</summary>
    Vector2 PictureSize(Vector2 window)
    {
        const float mostSamples = 4, mostPixels = 3840 * 2160;
        var size = window * Settings.Scale;
        var samples = Math.Clamp(MathF.Min(Settings.Samples, mostPixels / (size.X * size.Y)), 1, mostSamples);
        return Vector2.Max(Vector2.One, Vector2.Round(size * MathF.Sqrt(samples)));
    }

    /// <summary>The way of the camera while the shutter is open, as the picture sees it.</summary>
    void Smear(Camera camera, Vector2 window)
    {
        // A jump is a cut to another place, not speed.
        const float fastest = 150, shutter = 0.028f;
        var clock = Platform.Clock;
        var passed = clock.Time - lastTime;
        var speed = passed > 0 ? (view.Eye - lastEye) / passed : Vector3.Zero;
        (lastEye, lastTime) = (view.Eye, clock.Time);
        if (speed.Length() > fastest)
            speed = Vector3.Zero;
        var lens = 1 / MathF.Tan(camera.FieldOfView * MathF.PI / 360);
        var way = speed * (shutter * SpeedBlur / 2 / SmearDistance);
        blur.Set(Flow, new Vector4(Vector3.Dot(way, view.Right) * lens * window.Y / window.X, Vector3.Dot(way, view.Up) * lens,
            Vector3.Dot(way, view.Forward), clock.FrameCount % 64 * 0.37f));
        blur.Main = picture;
        Renderer.SetTarget(half);
        Renderer.DrawScreen(blur);
    }

    void DrawMirror(Camera camera, Lighting lighting, Vector2 window)
    {
        Fit(ref mirror, lighting.HasMirror ? window * Settings.MirrorScale : default);
        Fit(ref softMirror, mirror == null ? default : new(mirror.Width, mirror.Height), hasDepth: false);
        Mirror = softMirror;
        if (mirror == null)
            return;
        Renderer.SetTarget(mirror);
        DrawScene(mirrorView, camera, Matrix4x4.CreateScale(1, -1, 1) * camera.View, window, lighting, 0, isMirror: true);
        soften.Main = mirror;
        soften.Set(Direction, new Vector2(0.0012f, lighting.MirrorBlur));
        Renderer.SetTarget(softMirror);
        Renderer.DrawScreen(soften);
    }

    void DrawScene(CameraView seen, Camera camera, Matrix4x4 from, Vector2 size, Lighting lighting, float smear, bool isMirror = false)
    {
        var projection = camera.Projection(size.X / size.Y);
        seen.Look(from, projection, size, lighting, camera.Mask, isMirror);
        Renderer.Clear(camera.Background);
        Renderer.SetView(from, projection);

        var globals = Renderer.Globals;
        globals.Set(ViewPosition, seen.Eye);
        globals.Set(Fog, Settings.HasFog ? lighting.Fog : Vector4.Zero);
        globals.Set(Misc, new Vector4(lighting.Exposure, lighting.BakedRange, smear, Platform.Clock.Time));
        globals.Set(Exposure, lighting.Exposure);
        globals.Set(SunDirection, lighting.SunDirection);
        globals.Set(SunColour, lighting.SunColour);
        globals.Set(Screen, new Vector2(1 / size.X, 1 / size.Y));
        globals.Set(Cover, Renderer.KeepsAlpha ? 1 : 0);
        var (sin, cos) = MathF.SinCos(lighting.SurroundingsTurn);
        globals.Set(Turn, new Vector2(cos - 1, sin));
        if (lighting.Surroundings is { } surroundings)
            globals.Set(Irradiance, surroundings.Irradiance);

        foreach (var pass in Passes)
            for (var i = 0; i < renderables.Count; i++)
                if (seen.Sees(renderables[i].Object.Layer))
                    renderables[i].Draw(Renderer, pass, seen);
    }

    /// <summary>Draws one camera's picture into a texture, now. What nothing covers stays see-through.</summary>
    public void Render(Camera camera, RenderTexture target)
    {
        camera.TellRendering();
        Renderer.KeepsAlpha = true;
        Renderer.SetTarget(target);
        DrawScene(view, camera, camera.View, new(target.Width, target.Height), camera.Lighting ?? Lighting, 0);
        Renderer.KeepsAlpha = false;
        Renderer.Finish();
    }

    /// <summary>Makes a texture again when its size changes; a size of 0 gives it back.</summary>
    static void Fit(ref RenderTexture? texture, Vector2 size, bool hasDepth = true)
    {
        var (width, height) = ((int)size.X, (int)size.Y);
        if ((texture?.Width ?? 0) == width && (texture?.Height ?? 0) == height)
            return;
        texture?.Dispose();
        texture = width > 0 && height > 0 ? new RenderTexture(width, height, hasDepth) { Wrap = TextureWrap.Clamp } : null;
    }

    public void Dispose()
    {
        foreach (var texture in new[] { picture, half, bloom, mirror, softMirror })
            texture?.Dispose();
        Renderer.Dispose();
    }
}
