using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>
/// Blurs what lies behind a camera's focus. As for the speed blur, the scene leaves in its alpha how near a thing is, and 0 for the
/// vehicle that is looked at, which stays sharp however long it is.
/// </summary>
public sealed class DepthOfField : IDisposable
{
    // Of the picture's height: how far a point at the horizon spreads to each side.
    const float WidestRadius = 0.013f;

    static readonly Uniform Radius = Uniform.Named("radius", 2);

    readonly Material blur = Material.ForScreen("focus"), smooth = Material.ForScreen("smooth");
    RenderTexture? gathered, small;

    /// <summary>The switch of the quality settings.</summary>
    public bool Enabled { get; set; } = true;

    public bool IsActiveFor(Camera camera) => Enabled && Platform.Graphics.Settings.HasEffects && camera.FocusWeight > 0;

    /// <summary>The blurred picture at a third of its size; none while the effect rests.</summary>
    internal Texture? Draw(IRenderer renderer, RenderTexture picture, CameraView view)
    {
        var size = view.Focus > 0 ? view.Size / 3 : default;
        RenderTexture.Fit(ref gathered, size);
        RenderTexture.Fit(ref small, size);
        if (small == null)
            return null;
        blur.Set(Radius, new Vector2(view.Size.Y / view.Size.X, 1) * (WidestRadius * view.Camera.FocusWeight));
        blur.Main = picture;
        renderer.SetTarget(gathered);
        renderer.DrawScreen(blur);
        smooth.Set(Radius, blur.Get(Radius) * 0.24f);
        smooth.Main = gathered;
        renderer.SetTarget(small);
        renderer.DrawScreen(smooth);
        return small;
    }

    public void Dispose()
    {
        gathered?.Dispose();
        small?.Dispose();
    }
}
