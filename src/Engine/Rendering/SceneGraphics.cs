using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>
/// Draws the scene as its cameras see it, pass by pass. With blur, more samples or another scale the picture is made apart and
/// then laid into the window.
/// </summary>
public sealed class SceneGraphics : IDisposable
{
    static readonly Uniform ViewPosition = Uniform.Named("viewPos", 3), Fog = Uniform.Named("fog"), Misc = Uniform.Named("misc"),
        SunDirection = Uniform.Named("sunDir", 3), SunColour = Uniform.Named("sunColor", 3), Irradiance = Uniform.Named("sh"),
        Exposure = Uniform.Named("exposure", 1), Screen = Uniform.Named("screen", 2), Cover = Uniform.Named("cover", 1),
        Finish = Uniform.Named("finish"), Streaks = Uniform.Named("streaks", 2);

    static readonly RenderPass[] Passes = Enum.GetValues<RenderPass>();

    // A processor would compute what is switched off too, so each choice of effects has its own shader.
    static readonly Shader[] Finishes = [.. Enumerable.Range(0, 8).Select(static bits =>
        Shader.Named("screen", "finish", [.. new[] { "BLUR", "BLOOM", "EDGES" }.Where((_, bit) => (bits >> bit & 1) != 0)]))];

    readonly List<Renderable> renderables = [];
    readonly List<Camera> cameras = [];
    readonly CameraView view = new(), mirrorView = new();
    readonly Material spread = Material.ForScreen("bloom"), finish = Material.ForScreen("finish");
    RenderTexture? picture, bloom;

    public SceneGraphics(IRenderer renderer) => Renderer = renderer;

    public IRenderer Renderer { get; }
    public GraphicsSettings Settings { get; } = new();
    public HorizontalMotionBlur MotionBlur { get; } = new();
    public PlanarReflections Reflections { get; } = new();
    internal ParticleBatch Smoke { get; } = new("puff", Blending.Alpha);
    internal ParticleBatch Flames { get; } = new("flame", Blending.Fire);

    /// <summary>The light of the place that was loaded last.</summary>
    public Lighting Lighting { get; set; } = new();

    /// <summary>The time to draw into textures that the picture needs.</summary>
    public event Action<IRenderer>? BeforePicture;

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

    /// <summary>Everything on, or only what a processor that draws alone can afford.</summary>
    public void Choose(bool isRich)
    {
        (Settings.Scale, Settings.Samples, Settings.CrowdLevel) = (1, isRich ? 4 : 1, isRich ? 0 : 1);
        Settings.HasBloom = Settings.HasVignette = MotionBlur.Enabled = isRich;
        Reflections.Bias = isRich ? 0 : 2;
        Renderer.IsFast = !isRich;
    }

    /// <summary>Hands all that is no longer used back to the system. It takes a few frames' time: call it where the picture cuts.</summary>
    public static void GiveMemoryBack()
    {
        // Before too, as collecting needs room of its own.
        NativeMemory.Trim();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        NativeMemory.Trim();
    }

    internal void Add(Renderable renderable) => renderables.Add(renderable);
    internal void Remove(Renderable renderable) => renderables.Remove(renderable);
    internal void Add(Camera camera) => cameras.Add(camera);
    internal void Remove(Camera camera) => cameras.Remove(camera);

    /// <summary>Draws the main camera's picture into the window; nothing into one without size.</summary>
    public void DrawFrame(Vector2 window)
    {
        Renderer.Count = default;
        if (MainCamera is { } camera && window is { X: >= 1, Y: >= 1 })
            DrawWindow(camera, window);
        MotionBlur.Intensity = 0;
        Renderer.Finish();
        LastFrame = Renderer.Count;
    }

    void DrawWindow(Camera camera, Vector2 window)
    {
        camera.TellRendering();
        if (!Settings.HasEffects)
            MotionBlur.Intensity = 0;
        var lighting = camera.Lighting ?? Lighting;
        var size = Vector2.Max(Vector2.One, Vector2.Round(window * Settings.Scale));
        // Without a graphics card more samples double the cost of a picture; edges are then found in it and smoothed. Rooms can afford that.
        var smoothsEdges = Renderer.IsSoftware && (Settings.Samples > 1 || lighting.IsRoom && Settings.Scale >= 1);
        var samples = Renderer.IsSoftware ? 1 : Settings.Samples;
        var isApart = MotionBlur.IsActive() || Settings.HasBloom || Settings.HasVignette || smoothsEdges || samples > 1 || size != window;
        MotionBlur.Follow(camera.Transform.Position);

        BeforePicture?.Invoke(Renderer);
        // What is made once for many pictures is no part of this one's cost.
        Renderer.Count = default;
        if (Reflections.Begin(Renderer, lighting, (camera.Mask & Layers.ReflectionsMask) != 0 ? size : default))
        {
            DrawScene(mirrorView, camera, PlanarReflections.Mirror(camera.View), size, lighting, 0, isMirror: true);
            Reflections.End(Renderer, lighting);
        }
        RenderTexture.Fit(ref picture, isApart ? size : default, hasDepth: true, samples);
        Renderer.SetTarget(picture);
        DrawScene(view, camera, camera.View, size, lighting, MotionBlur.IsActive() ? HorizontalMotionBlur.Distance : 0);
        if (picture != null)
            LayIntoWindow(picture, smoothsEdges);
    }

    void LayIntoWindow(RenderTexture scene, bool smoothsEdges)
    {
        static float Weight(bool isOn) => isOn ? 1 : 0;
        var smeared = MotionBlur.Draw(Renderer, scene, view);
        RenderTexture.Fit(ref bloom, Settings.HasBloom ? view.Size / 4 : default);
        if (bloom != null)
        {
            Renderer.SetTarget(bloom);
            spread.Main = scene;
            Renderer.DrawScreen(spread);
        }
        Renderer.SetTarget(null);
        (finish[0], finish[1], finish[2]) = (scene, smeared, bloom);
        finish.Set(Finish, new Vector4(
            Weight(Settings.HasVignette), Weight(Settings.HasColourGrading), Weight(Settings.HasChromaticAberration) * MotionBlur.Intensity, 0));
        var effects = (bloom == null ? 0 : 2) + (smoothsEdges ? 4 : 0);
        if (MotionBlur.Enabled)
            Renderer.Prepare(Finishes[effects + 1]);
        finish.Shader = Finishes[effects + (smeared == null ? 0 : 1)];
        Renderer.DrawScreen(finish);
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
        globals.Set(Streaks, MotionBlur.Streaks);
        globals.Set(Cover, Renderer.KeepsAlpha ? 1 : 0);
        if (lighting.Reflections is { } reflections)
            globals.Set(Irradiance, reflections.Cubemap.Irradiance);

        var hidden = camera == MainCamera ? ~camera.Mask : 0;
        foreach (var pass in Passes)
        {
            if ((hidden & Layers.MaskOf(pass)) != 0)
                continue;
            for (var i = 0; i < renderables.Count; i++)
                if (seen.Sees(renderables[i].Object.Layer))
                    renderables[i].Draw(Renderer, pass, seen);
            Smoke.Draw(Renderer);
            Flames.Draw(Renderer);
        }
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

    public void Dispose()
    {
        picture?.Dispose();
        bloom?.Dispose();
        MotionBlur.Dispose();
        Reflections.Dispose();
        Smoke.Dispose();
        Flames.Dispose();
        Renderer.Dispose();
    }
}
