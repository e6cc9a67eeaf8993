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
