namespace Drayline.Config;

public enum ShaderQualityLevelEnum
{
    High,
    Medium,
    Low,
}

/// <summary>The values are the samples of a pixel.</summary>
public enum MsaaQualityEnum
{
    Disabled = 1,
    _2x = 2,
    _4x = 4,
    _8x = 8,
}

/// <summary>How good the picture is on which device.</summary>
[Serializable]
public sealed class HardwareConfig
{
    /// <summary>Bytes for preview pictures after the system has reported little memory.</summary>
    public uint OnLowMemoryPreviewTexturesStorageSize = 9 << 20;

    public QualitySettingsGroupsInfo QualitySettingsGroupsInfo = new();

    public HardwareConfig Clone() => new()
    {
        OnLowMemoryPreviewTexturesStorageSize = OnLowMemoryPreviewTexturesStorageSize,
        QualitySettingsGroupsInfo = QualitySettingsGroupsInfo.Clone(),
    };

    /// <summary>Takes over the groups and keeps its own memory limit.</summary>
    public void AssignFrom(HardwareConfig other) => QualitySettingsGroupsInfo.AssignFrom(other.QualitySettingsGroupsInfo);
}

[Serializable]
public sealed class QualitySettingsGroupsInfo
{
    /// <summary>The first group that lists the device wins; a desktop takes the first of all.</summary>
    public QualitySettingsGroupInfo[] QualitySettingsGroups = [new()];

    public QualitySettingsGroupsInfo Clone()
    {
        var copy = new QualitySettingsGroupsInfo();
        copy.AssignFrom(this);
        return copy;
    }

    public void AssignFrom(QualitySettingsGroupsInfo other) =>
        QualitySettingsGroups = [.. (other.QualitySettingsGroups ?? []).Select(group => group.Clone())];
}

[Serializable]
public sealed class QualitySettingsGroupInfo
{
    public string Name = "Default";
    public string[] DeviceProductIDs = [];
    public ShaderQualityLevelEnum ShaderQualityLevel;
    public int QualityLevel = 3;
    public int TargetFrameRate = -1;
    public float ParticlesRateOverTimeMultiplier = 1;
    public bool RaceVideoEnabled = true;
    public int PlanarReflectionResolutionMultiplierBias;
    public bool FogEnabled = true;
    public PipelineQualitySettingsInfo PipelineQualitySettings = new();
    public PostProcessQualitySettingsInfo PostProcessQualitySettings = new();
    public bool DynamicTargetFPS = true;

    /// <summary>Bytes; all ones mean no limit.</summary>
    public uint PreviewTexturesStorageSize = uint.MaxValue;

    public bool PreviewTexturesStorageCacheEnabled = true;
    public uint CharacterLODLevel;

    public QualitySettingsGroupInfo Clone()
    {
        var copy = (QualitySettingsGroupInfo)MemberwiseClone();
        copy.DeviceProductIDs = [.. DeviceProductIDs ?? []];
        copy.PipelineQualitySettings = PipelineQualitySettings?.Clone() ?? new();
        copy.PostProcessQualitySettings = PostProcessQualitySettings?.Clone() ?? new();
        return copy;
    }

    /// <summary>Takes over what the group is and how it draws; the settings of single effects stay.</summary>
    public void AssignFrom(QualitySettingsGroupInfo other)
    {
        Name = other.Name;
        DeviceProductIDs = [.. other.DeviceProductIDs];
        QualityLevel = other.QualityLevel;
        PipelineQualitySettings = other.PipelineQualitySettings.Clone();
        PostProcessQualitySettings = other.PostProcessQualitySettings.Clone();
    }

    [Serializable]
    public sealed class PipelineQualitySettingsInfo
    {
        public bool HDR_Enabled = true;
        public float RenderScale = 1;
        public MsaaQualityEnum MsaaQuality = MsaaQualityEnum._4x;

        public PipelineQualitySettingsInfo Clone() => (PipelineQualitySettingsInfo)MemberwiseClone();
    }

    [Serializable]
    public sealed class PostProcessQualitySettingsInfo
    {
        public bool BloomEnabled = true;
        public bool VignetteEnabled = true;
        public bool HorizontalMotionBlurEnabled = true;
        public bool ColorGradingEnabled = true;
        public bool ChromaticAberrationEnabled = true;
        public bool DepthOfFieldEnabled = true;
        public bool BackgroundBlurEnabled;

        public PostProcessQualitySettingsInfo Clone() => (PostProcessQualitySettingsInfo)MemberwiseClone();
    }
}
