/*
 * Holds the graphics settings of a group of devices, with defaults for whatever is left unset.
 * Clone gives an independent copy of the group, its device list and its two nested blocks.
 * AssignFrom overwrites just a part of an existing group, again with copies, so two groups never
 * share a block through these methods.
 */
namespace Drayline.Config;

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
        // MemberwiseClone copies only the references to the array and the two blocks, so the next
        // lines replace them; otherwise an edit of the copy would change this group too. A null
        // becomes an empty list or a default block.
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
        // Needs a list and, below, two blocks that are not null, whereas Clone accepts null for
        // all three.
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

        /// <summary>
        /// A shallow copy is enough while the fields are plain values; a field of a reference type
        /// would be shared by both copies.
        /// </summary>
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
