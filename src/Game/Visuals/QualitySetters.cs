using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>Switches the effects that are laid over the picture. It has no depth of field and no blurred background.</summary>
public static class PostProcessEffectsEnabledSetter
{
    public static IDisposable Follow(IQualityManager quality, SceneGraphics graphics) => Disposable.Combine(
        quality.BloomEnabled.Subscribe(isOn => graphics.Settings.HasBloom = isOn),
        quality.VignetteEnabled.Subscribe(isOn => graphics.Settings.HasVignette = isOn),
        quality.HorizontalMotionBlurEnabled.Subscribe(isOn => graphics.MotionBlur.Enabled = isOn),
        quality.ColorGradingEnabled.Subscribe(isOn => graphics.Settings.HasColourGrading = isOn),
        quality.ChromaticAberrationEnabled.Subscribe(isOn => graphics.Settings.HasChromaticAberration = isOn));
}

/// <summary>Makes the mirror of wet ground smaller by so many steps as the quality asks for; beyond the smallest there is none.</summary>
public static class PlanarReflectionSettingsSetter
{
    const PlanarReflections.ResolutionMultiplier Usual = PlanarReflections.ResolutionMultiplier.Third;

    public static IDisposable Follow(IQualityManager quality, PlanarReflections reflections) =>
        quality.PlanarReflectionResolutionMultiplierBias.Subscribe(bias =>
        {
            var wanted = (PlanarReflections.ResolutionMultiplier)Math.Max(0, (int)Usual + bias);
            reflections.Enabled = Enum.IsDefined(wanted);
            if (reflections.Enabled)
                reflections.Resolution = wanted;
        });
}
