using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>The small upside-down picture of the scene that wet ground and polished floors show.</summary>
public sealed class PlanarReflections : IDisposable
{
    /// <summary>Its size by that of the window.</summary>
    public enum ResolutionMultiplier
    {
        Full,
        Half,
        Third,
        Quarter,
    }

    static readonly Uniform Direction = Uniform.Named("dir", 2);

    readonly Material soften = Material.ForScreen("soft");
    RenderTexture? sharp, soft;

    /// <summary>Steps by which it is smaller than the place asks for. Beyond the smallest size there is no mirror.</summary>
    public int Bias { get; set; }

    /// <summary>None where nothing mirrors.</summary>
    public Texture? Texture => soft;

    /// <summary>The road is wet, but there is no picture for it.</summary>
    internal bool IsMissing { get; private set; }

    /// <summary>The scene as an eye below the ground sees it.</summary>
    internal static Matrix4x4 Mirror(in Matrix4x4 view) => Matrix4x4.CreateScale(1, -1, 1) * view;

    /// <summary>0 where there is no mirror.</summary>
    float GetScaleValue(ResolutionMultiplier? usual) => usual == null ? 0 : (ResolutionMultiplier)Math.Max(0, (int)usual + Bias) switch
    {
        ResolutionMultiplier.Full => 1,
        ResolutionMultiplier.Half => 0.5f,
        ResolutionMultiplier.Third => 0.33f,
        ResolutionMultiplier.Quarter => 0.25f,
        _ => 0,
    };

    /// <summary>Turns the renderer to the mirror's picture. False when none is needed.</summary>
    internal bool Begin(IRenderer renderer, Lighting lighting, Vector2 window)
    {
        var size = window * GetScaleValue(lighting.Mirror);
        RenderTexture.Fit(ref sharp, size, hasDepth: true);
        RenderTexture.Fit(ref soft, size);
        IsMissing = sharp == null && lighting is { Mirror: not null, IsRoom: false };
        if (sharp != null)
            renderer.SetTarget(sharp);
        return sharp != null;
    }

    internal void End(IRenderer renderer, Lighting lighting)
    {
        soften.Main = sharp;
        soften.Set(Direction, new Vector2(0.0012f, lighting.MirrorBlur));
        renderer.SetTarget(soft);
        renderer.DrawScreen(soften);
    }

    public void Dispose()
    {
        sharp?.Dispose();
        soft?.Dispose();
    }
}
