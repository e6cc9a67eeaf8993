/*
 * Turns quality settings into live subscriptions. Connect joins those that Follow makes for the
 * platform's graphics with those for the preview pictures, and keeps them all in one static
 * holder. Follow can also serve another SceneGraphics, and its caller then owns the result.
 */
using Drayline.Config;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>Hands the quality settings to the renderer, at once and after each change.</summary>
public static class GraphicsQuality
{
    /// <summary>Follows the settings for the rest of the program: the renderer, the memory for truck pictures, the loop.</summary>
    public static void Connect(IQualityManager quality)
    {
        // Nothing here sets this back to false, so after one warning the low budget holds.
        var isMemoryLow = new Value<bool>(false);
        Platform.Application.LowMemory += () => isMemoryLow.Value = true;
        // Runs again when any of the three changes, so a new size set while memory is low still
        // counts.
        var budget = Observable.CombineLatest(
            quality.PreviewTexturesStorageSize, quality.OnLowMemoryPreviewTexturesStorageSize, isMemoryLow,
            static (usual, low, isLow) => isLow ? low : usual);
        // Read at each call, so it needs no subscription.
        SystemInfoUtils.QualityGroupName = () => quality.QualitySettingsGroupInfoName.Value;
        // Assigning disposes the former subscriptions, so a second call does not double them.
        _following.Disposable = Disposable.Combine(
            Follow(quality, Platform.Graphics),
            budget.Subscribe(bytes => PreviewTextureCache.PreviewTexturesStorageSize = bytes),
            quality.PreviewTexturesStorageCacheEnabled.Subscribe(isOn => CarPreviewLoader.StorageCacheEnabled = isOn));
    }

    static readonly SerialDisposable _following = new();

    public static IDisposable Follow(IQualityManager quality, SceneGraphics graphics)
    {
        var settings = graphics.Settings;
        // The crowd level is capped before the cast: 4000000000 becomes 2147483647, not a negative
        // number. The LODLevel beside it is static, shared by whatever graphics are followed.
        return Disposable.Combine(
            quality.ShaderQualityLevel.Subscribe(level => graphics.Renderer.IsFast = level == ShaderQualityLevelEnum.Low),
            quality.MsaaQuality.Subscribe(samples => settings.Samples = (int)samples),
            quality.HDR_Enabled.Subscribe(isOn => settings.HasHdr = isOn),
            quality.ParticlesRateOverTimeMultiplier.Subscribe(rate => settings.ParticleRate = rate),
            quality.FogEnabled.Subscribe(isOn => settings.HasFog = isOn),
            quality.CharactersLODLevel.Subscribe(level => settings.CrowdLevel = (int)Math.Min(level, int.MaxValue)),
            quality.CharactersLODLevel.Subscribe(static level => CharactersSceneObjectLODGroup.LODLevel.Value = level),
            quality.PlanarReflectionResolutionMultiplierBias.Subscribe(bias => graphics.Reflections.Bias = bias),
            PostProcessEffectsEnabledSetter.Follow(quality, graphics));
    }
}
