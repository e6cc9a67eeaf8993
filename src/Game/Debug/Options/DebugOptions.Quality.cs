/*
 * Shows and changes what decides the cost of a picture while the game runs. The properties mostly
 * hold nothing themselves: they pass reads and writes on to the current quality manager, the main
 * camera, the graphics settings, the debug switches or the preferences. Get turns an absent
 * quality setting into a default, while Sees and Show translate a layer's name into bits of the
 * camera's mask. The two setters that can affect the quality group also announce its name through
 * OnPropertyChanged.
 */
using System.ComponentModel;
using Drayline.Config;
using Drayline.Visuals;
using Velmora.Engine.Device;
using Velmora.Engine.Rendering;
using Velmora.Services;
using static Drayline.Visuals.LayerMasks;

namespace Drayline.Debugging;

// What a picture costs. Each option looks for its target anew; without one it reads as zero and writes nothing.
public sealed partial class DebugOptions
{
    public const string PerformanceTestQualitySettingsCategory = "Performance test-QualitySettings";
    public const string PerformanceTestQualityManagerCategoryGroup = "Performance test-QualityManager-Group";
    public const string PerformanceTestQualityManagerCategoryProperties = "Performance test-QualityManager-Properties";
    public const string PerformanceTestCameraLayerCategory = "Performance test-CameraLayer";
    public const string PerformanceTestPostProcessingCategory = "Performance test-PostProcessing";
    public const string PerformanceTestPipelineSettingsCategory = "Performance test-Pipeline";

    /// <summary>
    /// Attribute arguments must be constants, so these short names have to stay const.
    /// </summary>
    const string Properties = PerformanceTestQualityManagerCategoryProperties, CameraLayer = PerformanceTestCameraLayerCategory;

    /// <summary>
    /// Asked for at each use and not kept, so a manager that is replaced counts from the next read
    /// or write on.
    /// </summary>
    static IQualityManager? Quality => QualityManager.Current;
    /// <summary>
    /// A layer switch changes the mask of whichever camera is the main one at that moment. When
    /// another takes over, the switches show that camera's mask.
    /// </summary>
    static Camera? MainCamera => Platform.Graphics.MainCamera;

    [Category(PerformanceTestQualitySettingsCategory)]
    public float ResolutionScalingFixedDPIFactor => Platform.Graphics.Settings.Scale;

    [Category(PerformanceTestQualitySettingsCategory), DisplayName("Race Status (no effect here)")]
    public RaceStatusEnum RaceStatusEnum { get; set; }

    /// <summary>From the next race on.</summary>
    [Category(PerformanceTestQualitySettingsCategory)]
    public PerformanceTestEnum PerformanceTest { get => Debug.PerformanceTest; set => Debug.PerformanceTest = value; }

    /// <summary>
    /// Null when there is no quality manager. The name is only read here, so the two setters below
    /// have to announce it when their change may lead to another group.
    /// </summary>
    [Category(PerformanceTestQualityManagerCategoryGroup)]
    public string? QualityManagerGroupInfoName => Get(Quality?.QualitySettingsGroupInfoName);

    /// <summary>Lets the game pretend to be a phone; Unknown stands for this computer.</summary>
    [Category(PerformanceTestQualityManagerCategoryGroup)]
    public PlatformTypeEnum PretendedPlatform
    {
        // The getter asks the service while the setter writes PretendedDevice, so what is read
        // back is the service's answer and not simply the value last set.
        get => Debug.DebugSystemInfoService?.CurrentPlatform ?? PlatformTypeEnum.Unknown;
        set
        {
            // Null takes the pretence back; any other platform is wrapped in a new value.
            Debug.PretendedDevice.Value = value == PlatformTypeEnum.Unknown ? null : new(value);
            OnPropertyChanged(nameof(QualityManagerGroupInfoName));
        }
    }

    [Category(PerformanceTestQualityManagerCategoryGroup), NumberRange(-100, 100), Increment(1)]
    public int QualitySettingsGroupInfoBias
    {
        // Lives in the preferences and not in the quality manager, so unlike the properties
        // further down it can be read and written while there is no manager.
        get => Preferences.QualitySettingsGroupInfoBias.Value;
        set
        {
            // Written before the announcement, so that a listener who reads the group name at once
            // does so with the new bias in place.
            Preferences.QualitySettingsGroupInfoBias.Value = value;
            OnPropertyChanged(nameof(QualityManagerGroupInfoName));
        }
    }

    [Category(Properties)]
    public ShaderQualityLevelEnum ShaderQualityLevel
    {
        // Without a manager this reads as the enum's member numbered 0, which looks just like a
        // real choice.
        get => Get(Quality?.ShaderQualityLevel);
        // With no manager the whole assignment is skipped, and nothing is remembered for a manager
        // that comes later.
        set => Quality?.ShaderQualityLevel.Value = value;
    }

    /// <summary>At 0 the countdown's board beside a track rests.</summary>
    [Category(Properties)]
    public int QualityLevel { get => Get(Quality?.QualityLevel); set => Quality?.QualityLevel.Value = value; }

    /// <summary>
    /// False can mean that the fog is off or that there is no manager to ask; the same holds for
    /// the other switches that go through Get.
    /// </summary>
    [Category(Properties)]
    public bool FogEnabled { get => Get(Quality?.FogEnabled); set => Quality?.FogEnabled.Value = value; }

    [Category(Properties)]
    public bool HDR_Enabled { get => Get(Quality?.HDR_Enabled); set => Quality?.HDR_Enabled.Value = value; }

    /// <summary>
    /// The range of 0.25 to 2 stands in the attributes alone; the setter passes on the number it
    /// receives. The 0 that is read without a manager lies outside that range, and so tells that
    /// there is none.
    /// </summary>
    [Category(Properties), NumberRange(0.25, 2), Increment(0.25)]
    public float RenderScale { get => Get(Quality?.RenderScale); set => Quality?.RenderScale.Value = value; }

    /// <summary>From the next race on.</summary>
    [Category(Properties)]
    public bool RaceVideoEnabled { get => Get(Quality?.RaceVideoEnabled); set => Quality?.RaceVideoEnabled.Value = value; }

    [Category(Properties)]
    public MsaaQualityEnum MsaaQuality { get => Get(Quality?.MsaaQuality); set => Quality?.MsaaQuality.Value = value; }

    [Category(Properties)]
    public uint PreviewTexturesStorageSize
    {
        get => Get(Quality?.PreviewTexturesStorageSize);
        set => Quality?.PreviewTexturesStorageSize.Value = value;
    }

    [Category(Properties)]
    public uint OnLowMemoryPreviewTexturesStorageSize
    {
        get => Get(Quality?.OnLowMemoryPreviewTexturesStorageSize);
        set => Quality?.OnLowMemoryPreviewTexturesStorageSize.Value = value;
    }

    [Category(Properties)]
    public bool PreviewTexturesStorageCacheEnabled
    {
        get => Get(Quality?.PreviewTexturesStorageCacheEnabled);
        set => Quality?.PreviewTexturesStorageCacheEnabled.Value = value;
    }

    [Category(Properties)]
    public bool BloomEnabled { get => Get(Quality?.BloomEnabled); set => Quality?.BloomEnabled.Value = value; }

    [Category(Properties)]
    public bool VignetteEnabled { get => Get(Quality?.VignetteEnabled); set => Quality?.VignetteEnabled.Value = value; }

    [Category(Properties)]
    public bool HorizontalMotionBlurEnabled
    {
        get => Get(Quality?.HorizontalMotionBlurEnabled);
        set => Quality?.HorizontalMotionBlurEnabled.Value = value;
    }

    [Category(Properties)]
    public bool ColorGradingEnabled
    {
        get => Get(Quality?.ColorGradingEnabled);
        set => Quality?.ColorGradingEnabled.Value = value;
    }

    [Category(Properties)]
    public bool ChromaticAberrationEnabled
    {
        get => Get(Quality?.ChromaticAberrationEnabled);
        set => Quality?.ChromaticAberrationEnabled.Value = value;
    }

    [Category(Properties)]
    public bool DepthOfFieldEnabled
    {
        get => Get(Quality?.DepthOfFieldEnabled);
        set => Quality?.DepthOfFieldEnabled.Value = value;
    }

    [Category(Properties)]
    public uint CharactersLODLevel { get => Get(Quality?.CharactersLODLevel); set => Quality?.CharactersLODLevel.Value = value; }

    /// <summary>
    /// Read from the mask on each call, so the switch also follows changes that other code makes to
    /// the camera.
    /// </summary>
    [Category(CameraLayer)]
    public bool DefaultLayerLayerEnabled { get => Sees(DefaultLayerName); set => Show(DefaultLayerName, value); }

    [Category(CameraLayer)]
    public bool TransparentFxLayerEnabled { get => Sees(TransparentFXLayerName); set => Show(TransparentFXLayerName, value); }

    [Category(CameraLayer)]
    public bool IgnoreRaycastLayerEnabled { get => Sees(IgnoreRaycastLayerName); set => Show(IgnoreRaycastLayerName, value); }

    [Category(CameraLayer)]
    public bool WaterLayerEnabled { get => Sees(WaterLayerName); set => Show(WaterLayerName, value); }

    [Category(CameraLayer)]
    public bool UILayerEnabled { get => Sees(UILayerName); set => Show(UILayerName, value); }

    [Category(CameraLayer)]
    public bool PostProcessingLayerEnabled { get => Sees(PostProcessingLayerName); set => Show(PostProcessingLayerName, value); }

    [Category(CameraLayer)]
    public bool VehicleLayerLayerEnabled { get => Sees(VehicleLayerName); set => Show(VehicleLayerName, value); }

    [Category(CameraLayer)]
    public bool ShadowLayerLayerEnabled { get => Sees(ShadowLayerName); set => Show(ShadowLayerName, value); }

    [Category(CameraLayer)]
    public bool FakeReflectionsLayerEnabled
    {
        get => Sees(FakeReflectionsLayerName);
        set => Show(FakeReflectionsLayerName, value);
    }

    [Category(CameraLayer)]
    public bool SnapshotLayerEnabled { get => Sees(SnapshotLayerName); set => Show(SnapshotLayerName, value); }

    [Category(CameraLayer)]
    public bool GroundLayerEnabled { get => Sees(GroundLayerName); set => Show(GroundLayerName, value); }

    /// <summary>All effects at once; each keeps its own switch.</summary>
    [Category(PerformanceTestPostProcessingCategory)]
    public bool PostProcessLayerEnabled { get => Platform.Graphics.Settings.HasEffects; set => Platform.Graphics.Settings.HasEffects = value; }

    [Category(PerformanceTestPipelineSettingsCategory), DisplayName("Depth Texture Enabled (no effect here)")]
    public bool DepthTextureEnabled { get; set; }

    [Category(PerformanceTestPipelineSettingsCategory), DisplayName("Use Batcher (no effect here)")]
    public bool UseBatcher { get; set; }

    /// <summary>
    /// For numbers and bool the default is 0 or false, for an enum its member numbered 0, for a
    /// string null. T is unconstrained, so T? does not make a nullable number of an int.
    /// </summary>
    static T? Get<T>(Value<T>? setting) => setting is null ? default : setting.Value;

    /// <summary>
    /// With a mask of 0101, a layer of 0100 leaves 0100 and gives true, while one of 0010 leaves 0
    /// and gives false. Without a main camera the answer is false.
    /// </summary>
    static bool Sees(string layer) => MainCamera is { } camera && (camera.Mask & Layers.MaskOf(layer)) != 0;

    static void Show(string layer, bool isShown)
    {
        // OR sets the layer's bit, and AND with the complement clears it, while the other bits
        // stay: 0101 becomes 0111 when layer 0010 is shown, and 0001 when layer 0100 is hidden.
        // Setting the same state twice changes nothing.
        if (MainCamera is { } camera)
            camera.Mask = isShown ? camera.Mask | Layers.MaskOf(layer) : camera.Mask & ~Layers.MaskOf(layer);
    }
}
