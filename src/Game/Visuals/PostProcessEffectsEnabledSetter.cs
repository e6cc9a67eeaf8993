using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>Switches the effects that are laid over the picture. The switch for a blurred background changes nothing.</summary>
public static class PostProcessEffectsEnabledSetter
{
    public static IDisposable Follow(IQualityManager quality, SceneGraphics graphics) => Disposable.Combine(
        quality.BloomEnabled.Subscribe(isOn => graphics.Settings.HasBloom = isOn),
        quality.VignetteEnabled.Subscribe(isOn => graphics.Settings.HasVignette = isOn),
        quality.HorizontalMotionBlurEnabled.Subscribe(isOn => graphics.MotionBlur.Enabled = isOn),
        quality.DepthOfFieldEnabled.Subscribe(isOn => graphics.DepthOfField.Enabled = isOn),
        quality.ColorGradingEnabled.Subscribe(isOn => graphics.Settings.HasColourGrading = isOn),
        quality.ChromaticAberrationEnabled.Subscribe(isOn => graphics.Settings.HasChromaticAberration = isOn));
}
