using Drayline.Config;
using Velmora.Services;

namespace Drayline.Visuals;

/// <summary>How richly the game draws on this device. Everything that depends on it follows these values, which anyone may set.</summary>
public interface IQualityManager : IService
{
    /// <summary>Places by which the player moves along the list of groups; below 0 is better.</summary>
    Value<int> QualitySettingsGroupInfoBias { get; }

    /// <summary>Bytes for preview pictures once the system has reported little memory.</summary>
    Value<uint> OnLowMemoryPreviewTexturesStorageSize { get; }
    Value<string> QualitySettingsGroupInfoName { get; }
    Value<ShaderQualityLevelEnum> ShaderQualityLevel { get; }
    Value<int> QualityLevel { get; }
    Value<int> TargetFrameRate { get; }
    Value<float> ParticlesRateOverTimeMultiplier { get; }
    Value<bool> RaceVideoEnabled { get; }
    Value<int> PlanarReflectionResolutionMultiplierBias { get; }
    Value<bool> FogEnabled { get; }
    Value<bool> HDR_Enabled { get; }
    Value<float> RenderScale { get; }
    Value<MsaaQualityEnum> MsaaQuality { get; }
    Value<bool> BloomEnabled { get; }
    Value<bool> VignetteEnabled { get; }
    Value<bool> HorizontalMotionBlurEnabled { get; }
    Value<bool> ColorGradingEnabled { get; }
    Value<bool> ChromaticAberrationEnabled { get; }
    Value<bool> DepthOfFieldEnabled { get; }
    Value<bool> BackgroundBlurEnabled { get; }
    Value<bool> DynamicTargetFPS { get; }

    /// <summary>Bytes for preview pictures.</summary>
    Value<uint> PreviewTexturesStorageSize { get; }
    Value<bool> PreviewTexturesStorageCacheEnabled { get; }
    Value<uint> CharactersLODLevel { get; }

    void ApplyConfig(HardwareConfig hardwareConfig);
}
