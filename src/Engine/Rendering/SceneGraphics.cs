using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.Rendering;

/// <summary>
/// Draws the scene as its cameras see it, pass by pass. With blur, more samples or another scale the picture is made apart and
/// then laid into the window.
/// </summary>
public sealed class SceneGraphics : IDisposable
{
    // The least alpha that the surroundings leave outside, and the metres that give it in a room.
    const float AlphaOfSky = 0.014f, DeepestRoom = 22;

    static readonly Uniform ViewPosition = Uniform.Named("viewPos", 3), Fog = Uniform.Named("fog"), Misc = Uniform.Named("misc"),
        SunDirection = Uniform.Named("sunDir", 3), SunColour = Uniform.Named("sunColor", 3),
        Exposure = Uniform.Named("exposure", 1), Screen = Uniform.Named("screen", 2),
        Finish = Uniform.Named("finish"), Streaks = Uniform.Named("streaks", 2), Headroom = Uniform.Named("headroom", 1),
        ParticleRate = Uniform.Named("particleRate", 1);

    static readonly Shader BloomOfWhite = Shader.Named("screen", "bloom"), BloomBeyondWhite = Shader.Named("screen", "bloom", "HDR");


    static readonly Colour Empty = Colour.Parse("#0C0E12");
    static readonly RenderPass[] Passes = Enum.GetValues<RenderPass>();

    // A processor would compute what is switched off too, so each choice of effects has its own shader.
    static readonly Shader[] Finishes = [.. Enumerable.Range(0, 8).Select(static bits =>
        Shader.Named("screen", "finish", [.. new[] { "BLUR", "BLOOM", "EDGES" }.Where((_, bit) => (bits >> bit & 1) != 0)]))];

    readonly List<Renderable> renderables = [];
    readonly List<Camera> cameras = [];
    readonly HashSet<Material> coldMaterials = [];
    readonly CameraView view = new(), mirrorView = new();
    readonly Material spread = Material.ForScreen("bloom"), finish = Material.ForScreen("finish"), copy = Material.ForScreen("resolve");
    readonly StillPicture still = new();
    readonly SceneDigest digest = new();
    readonly SceneSight sight = new(1), mirrorSight = new(0.25f);
    RenderTexture? picture, bloom;
    (Camera? Camera, Vector2 Window, bool SmoothsEdges) last;
    bool isFloatRefused;

    // Something was drawn into a texture since the window's last picture.
    bool hasNewTextures;

    public SceneGraphics(IRenderer renderer) => Renderer = renderer;

    public IRenderer Renderer { get; }
    public GraphicsSettings Settings { get; } = new();
    public HorizontalMotionBlur MotionBlur { get; } = new();
    public DepthOfField DepthOfField { get; } = new();
    public PlanarReflections Reflections { get; } = new();
    internal CoveredDiscs Covered { get; } = new();
    internal ParticleBatch Smoke { get; } = new("puff", Blending.Alpha);
    internal ParticleBatch Flames { get; } = new("flame", Blending.Fire);
    internal FlareBatch Flares { get; } = new();

    /// <summary>The light of the place that was loaded last.</summary>
    public Lighting Lighting { get; set; } = new();

    /// <summary>The time to draw into textures that the picture needs.</summary>
    public event Action<IRenderer>? BeforePicture;

    /// <summary>The same for what depends on the window's view. It counts for the picture's cost.</summary>
    internal event Action<IRenderer, CameraView>? BeforeScene;

    /// <summary>What the window's last picture cost, without the user interface.</summary>
    public RenderCount LastFrame { get; private set; }

    /// <summary>The window's last picture held light beyond white.</summary>
    public bool IsHdr => picture is { IsFloat: true };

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
        Settings.HasBloom = Settings.HasVignette = Settings.HasHdr = MotionBlur.Enabled = DepthOfField.Enabled = isRich;
        Settings.ParticleRate = isRich ? 1 : 0.5f;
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
        Hosts.Leftovers.Forget();
    }

    /// <summary>
    /// Draws nothing with it into the window's next picture. A driver builds its code only at the first draw, and that shall not be
    /// in the middle of a race.
    /// </summary>
    internal void WarmUp(Material material)
    {
        if (Renderer.Draws)
            coldMaterials.Add(material);
    }

    internal void Add(Renderable renderable) => renderables.Add(renderable);
    internal void Remove(Renderable renderable) => renderables.Remove(renderable);
    internal void Add(Camera camera) => cameras.Add(camera);

    internal void Remove(Camera camera)
    {
        cameras.Remove(camera);
        if (last.Camera == camera)
            last = default;
    }

    /// <summary>Draws the main camera's picture into the window; with no size or no camera the window is only cleared.</summary>
    /// <param name="mayBeLast">The picture will only be seen blurred, below a window that opens: the last one does, if there is one.</param>
    public void DrawFrame(Vector2 window, bool mayBeLast = false)
    {
        hasNewTextures |= Renderer.Count != LastFrame;
        Renderer.Count = default;
        if (mayBeLast && picture != null && last.Camera != null && (MainCamera, window) == (last.Camera, last.Window))
            ShowLast();
        else if (MainCamera is { } camera && window is { X: >= 1, Y: >= 1 })
            DrawWindow(camera, window);
        else
            Renderer.Clear(Empty);
        MotionBlur.Intensity = 0;
        Renderer.Finish();
        LastFrame = Renderer.Count;
    }

    void ShowLast()
    {
        if (still.IsKept)
            still.Show(Renderer);
        else
            LayInto(null, picture!, last.SmoothsEdges);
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
        last = (camera, window, smoothsEdges);
        var samples = Renderer.IsSoftware ? 1 : Settings.Samples;
        // Both blurs need the scene's alpha; speed goes first.
        var focus = DepthOfField.IsActiveFor(camera) && !MotionBlur.IsActive() ? camera.FocusDistance : 0;
        var isApart = MotionBlur.IsActive() || focus > 0 || Settings.HasBloom || Settings.HasVignette || smoothsEdges || samples > 1 || size != window;
        MotionBlur.Follow(camera.Transform.Position);

        BeforePicture?.Invoke(Renderer);
        hasNewTextures |= Renderer.Count.DrawCalls > 0;
        // What is made once for many pictures is no part of this one's cost.
        Renderer.Count = default;
        view.Look(camera, camera.View, size, lighting, isMirror: false);
        view.Focus = focus;
        var rests = still.Rests(view, window);
        var mayBeStill = rests && isApart && lighting.IsStill && !hasNewTextures;
        hasNewTextures = false;
        if (still.Matches(mayBeStill ? Digest(focus) : null))
        {
            if (still.Open() is { } kept)
                LayInto(kept, picture!, smoothsEdges);
            still.Show(Renderer);
            return;
        }
        BeforeScene?.Invoke(Renderer, view);
        var choosesTriangles = Renderer.IsSoftware && !rests;
        if (!choosesTriangles)
        {
            sight.Forget();
            mirrorSight.Forget();
        }
        if (Reflections.Begin(Renderer, lighting, (camera.Mask & Layers.ReflectionsMask) != 0 ? size : default))
        {
            mirrorView.Look(camera, PlanarReflections.Mirror(camera.View), size, lighting, isMirror: true);
            DrawSeen(mirrorView, choosesTriangles ? mirrorSight : null);
            Reflections.End(Renderer, lighting);
        }
        var wantsFloats = isApart && Settings.HasHdr && Settings.HasBloom && !isFloatRefused;
        RenderTexture.Fit(ref picture, isApart ? size : default, hasDepth: true, samples, wantsFloats);
        Renderer.SetTarget(picture);
        isFloatRefused |= wantsFloats && !IsHdr;
        DrawSeen(view, choosesTriangles ? sight : null, MotionBlur.IsActive() ? HorizontalMotionBlur.Distance : focus, IsHdr, isIntoWindow: !isApart);
        foreach (var material in coldMaterials)
            if (material.Main is not { IsAlive: false })
                Renderer.Draw(RenderingUtils.GetEnginePrimitiveMesh(PrimitiveType.Quad), 2, material, Matrix4x4.CreateScale(0));
        coldMaterials.Clear();
        camera.Get<DraylineAdditionalCameraData>()?.Blit(Renderer, picture, copy);
        if (picture != null)
            LayInto(null, picture, smoothsEdges);
    }

    ulong Digest(float focus)
    {
        digest.Begin();
        digest.Add(Settings.GetHashCode());
        digest.Add(HashCode.Combine(Renderer.IsFast, Reflections.Bias, view.Camera.Mask, view.Camera.Background, view.Camera.FocusWeight, MotionBlur.IsActive()));
        DrawScene(digest, view, focus);
        return digest.Value;
    }

    /// <param name="target">None is the window.</param>
    void LayInto(RenderTexture? target, RenderTexture scene, bool smoothsEdges)
    {
        static float Weight(bool isOn) => isOn ? 1 : 0;
        var smeared = MotionBlur.Draw(Renderer, scene, view) ?? DepthOfField.Draw(Renderer, scene, view);
        RenderTexture.Fit(ref bloom, Settings.HasBloom ? view.Size / 4 : default);
        if (bloom != null)
        {
            Renderer.SetTarget(bloom);
            (spread.Main, spread.Shader) = (scene, scene.IsFloat ? BloomBeyondWhite : BloomOfWhite);
            Renderer.DrawScreen(spread);
        }
        Renderer.SetTarget(target);
        (finish[0], finish[1], finish[2]) = (scene, smeared, bloom);
        finish.Set(Finish, new Vector4(
            Weight(Settings.HasVignette), Weight(Settings.HasColourGrading), Weight(Settings.HasChromaticAberration) * MotionBlur.Intensity,
            MathF.Max(AlphaOfSky, view.Focus / DeepestRoom)));
        var effects = (bloom == null ? 0 : 2) + (smoothsEdges ? 4 : 0);
        if (MotionBlur.Enabled || DepthOfField.Enabled)
            Renderer.Prepare(Finishes[effects + 1]);
        finish.Shader = Finishes[effects + (smeared == null ? 0 : 1)];
        Renderer.DrawScreen(finish);
    }

    /// <param name="by">Chooses the triangles.</param>
    void DrawSeen(CameraView seen, SceneSight? by, float smear = 0, bool isHdr = false, bool isIntoWindow = false)
    {
        if (by != null)
        {
            by.Begin(seen);
            for (var pass = RenderPass.Solid; pass <= by.LastPass; pass++)
                DrawPass(by, pass, seen);
            by.End();
        }
        Renderer.Sight = by;
        DrawScene(Renderer, seen, smear, isHdr, isIntoWindow);
        Renderer.Sight = null;
    }

    /// <param name="smear">The surroundings leave this by their distance in the picture's alpha, for a blur.</param>
    void DrawScene(IRenderer renderer, CameraView seen, float smear = 0, bool isHdr = false, bool isIntoWindow = false)
    {
        var (lighting, size) = (seen.Lighting, seen.Size);
        renderer.Clear(seen.Camera.Background);
        renderer.SetView(seen.View, seen.Projection);

        var globals = renderer.Globals;
        globals.Set(ViewPosition, seen.Eye);
        globals.Set(Fog, Settings.HasFog ? lighting.Fog : Vector4.Zero);
        globals.Set(Misc, new Vector4(lighting.Exposure, lighting.BakedRange, smear, lighting.IsStill ? 0 : Platform.Clock.Time));
        globals.Set(Exposure, lighting.Exposure);
        globals.Set(SunDirection, lighting.SunDirection);
        globals.Set(SunColour, lighting.SunColour);
        globals.Set(Screen, new Vector2(1 / size.X, 1 / size.Y));
        globals.Set(Streaks, MotionBlur.Streaks);
        globals.Set(Headroom, isHdr ? 1 : 0);
        globals.Set(ParticleRate, Settings.ParticleRate);

        // A blur would carry them out from under what covers them.
        if (isIntoWindow)
            Covered.Draw(renderer, size);
        foreach (var pass in Passes)
        {
            DrawPass(renderer, pass, seen);
            Smoke.Draw(renderer);
            Flames.Draw(renderer);
            Flares.Draw(renderer);
        }
    }

    void DrawPass(IRenderer renderer, RenderPass pass, CameraView seen)
    {
        if (seen.Camera == MainCamera && (~seen.Camera.Mask & Layers.MaskOf(pass)) != 0)
            return;
        for (var i = 0; i < renderables.Count; i++)
            if (seen.Sees(renderables[i].Object.Layer))
                renderables[i].Draw(renderer, pass, seen);
    }

    /// <summary>Draws one camera's picture into a texture, now. What nothing covers stays see-through.</summary>
    public void Render(Camera camera, RenderTexture target)
    {
        camera.TellRendering();
        Renderer.KeepsAlpha = true;
        Renderer.SetTarget(target);
        view.Look(camera, camera.View, new(target.Width, target.Height), camera.Lighting ?? Lighting, isMirror: false);
        DrawScene(Renderer, view);
        Renderer.KeepsAlpha = false;
        Renderer.Finish();
    }

    public void Dispose()
    {
        picture?.Dispose();
        bloom?.Dispose();
        still.Dispose();
        Covered.Dispose();
        MotionBlur.Dispose();
        DepthOfField.Dispose();
        Reflections.Dispose();
        Smoke.Dispose();
        Flames.Dispose();
        Flares.Dispose();
        Renderer.Dispose();
    }
}
