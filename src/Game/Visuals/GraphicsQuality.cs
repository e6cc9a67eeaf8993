using Drayline.Config;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>Hands the quality settings to the renderer, at once and after each change.</summary>
public static class GraphicsQuality
{
    // The mirror of wet ground is a third as wide as the window; each place of the bias halves it, and two switch it off.
    static readonly float[] MirrorScales = [1, 0.5f, 0.33f, 0.25f];
    const int UsualMirror = 2;

    public static IDisposable Follow(IQualityManager quality, SceneGraphics graphics)
    {
        var settings = graphics.Settings;
        return Disposable.Combine(
            quality.ShaderQualityLevel.Subscribe(level => graphics.Renderer.IsFast = level == ShaderQualityLevelEnum.Low),
            quality.RenderScale.Subscribe(scale => settings.Scale = scale),
            quality.MsaaQuality.Subscribe(samples => settings.Samples = (int)samples),
            quality.PlanarReflectionResolutionMultiplierBias.Subscribe(bias =>
                settings.MirrorScale = UsualMirror + bias is var index && index >= MirrorScales.Length ? 0 : MirrorScales[Math.Max(0, index)]),
            quality.FogEnabled.Subscribe(isOn => settings.HasFog = isOn),
            quality.BloomEnabled.Subscribe(isOn => settings.HasBloom = isOn),
            quality.VignetteEnabled.Subscribe(isOn => settings.HasVignette = isOn),
            quality.HorizontalMotionBlurEnabled.Subscribe(isOn => settings.HasSpeedBlur = isOn));
    }
}
