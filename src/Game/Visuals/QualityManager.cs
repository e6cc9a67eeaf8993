/*
 * Chooses one group of graphics settings and publishes its contents as observable values. Three
 * inputs decide the choice: the groups stored by ApplyConfig, the system information service, and
 * a bias that moves the choice along the list. Initialize connects all three to Select, which
 * finds a group with _GetQualitySettingsGroupInfo and writes it out through
 * ApplyQualitySettingsGroupInfo. ApplyConfig may come before or after Initialize: before, it just
 * stores the groups; after, it also triggers a new selection.
 */
using Drayline.Config;
using Velmora.Services;

namespace Drayline.Visuals;

/// <summary>Picks the group of settings for this device and publishes it value by value.</summary>
public sealed class QualityManager : IQualityManager
{
    /// <summary>Where no graphics card draws, the processor needs this group, however strong the computer is.</summary>
    const string GroupWithoutGraphicsCard = "Low";

    static readonly ILogger _logger = LoggingService.GetLogger<QualityManager>();

    /// <summary>
    /// Holds an instance from the start, so that Select can read it before a configuration has
    /// arrived.
    /// </summary>
    readonly Value<QualitySettingsGroupsInfo> _qualitySettingsGroupsInfo = new(new());
    readonly Func<bool> _hasGraphicsCard;
    DisposableBag _compositeDisposable;
    /// <summary>
    /// Null until Initialize. The service sits in an observable so that one registered later leads
    /// to a new selection.
    /// </summary>
    Value<ISystemInfoService?>? _systemInfo;

    public QualityManager() : this(static () => !Platform.Device.IsGraphicsSoftware) { }

    /// <param name="hasGraphicsCard">Asked at each selection.</param>
    public QualityManager(Func<bool> hasGraphicsCard) => this._hasGraphicsCard = hasGraphicsCard;

    /// <summary>The registered one; none where a component is shown alone.</summary>
    public static IQualityManager? Current => ServiceContainer.Default?.TryResolve<IQualityManager>();

    /// <summary>
    /// Steps along the list of groups, a positive number towards its end. Initialize ties it to the
    /// stored player preference.
    /// </summary>
    public Value<int> QualitySettingsGroupInfoBias { get; } = new(0);
    /// <summary>
    /// Comes straight from the hardware configuration, so a new selection leaves it alone.
    /// </summary>
    public Value<uint> OnLowMemoryPreviewTexturesStorageSize { get; } = new(0);
    public Value<string> QualitySettingsGroupInfoName { get; } = new("Unknown");
    public Value<ShaderQualityLevelEnum> ShaderQualityLevel { get; } = new(ShaderQualityLevelEnum.High);
    public Value<int> QualityLevel { get; } = new(3);
    public Value<int> TargetFrameRate { get; } = new(-1);
    public Value<float> ParticlesRateOverTimeMultiplier { get; } = new(1);
    public Value<bool> RaceVideoEnabled { get; } = new(true);
    public Value<int> PlanarReflectionResolutionMultiplierBias { get; } = new(0);
    public Value<bool> FogEnabled { get; } = new(true);
    public Value<bool> HDR_Enabled { get; } = new(true);
    public Value<float> RenderScale { get; } = new(1);
    public Value<MsaaQualityEnum> MsaaQuality { get; } = new(MsaaQualityEnum._4x);
    public Value<bool> BloomEnabled { get; } = new(true);
    public Value<bool> VignetteEnabled { get; } = new(true);
    public Value<bool> HorizontalMotionBlurEnabled { get; } = new(true);
    public Value<bool> ColorGradingEnabled { get; } = new(true);
    public Value<bool> ChromaticAberrationEnabled { get; } = new(true);
    public Value<bool> DepthOfFieldEnabled { get; } = new(true);
    public Value<bool> BackgroundBlurEnabled { get; } = new(false);
    public Value<bool> DynamicTargetFPS { get; } = new(true);
    public Value<uint> PreviewTexturesStorageSize { get; } = new(uint.MaxValue);
    public Value<bool> PreviewTexturesStorageCacheEnabled { get; } = new(true);
    public Value<uint> CharactersLODLevel { get; } = new(0);

    public void ApplyConfig(HardwareConfig hardwareConfig)
    {
        // Written before the groups, so whoever reacts to the selection they trigger already sees
        // the new size.
        OnLowMemoryPreviewTexturesStorageSize.Value = hardwareConfig.OnLowMemoryPreviewTexturesStorageSize;
        _qualitySettingsGroupsInfo.Value = hardwareConfig.QualitySettingsGroupsInfo.Clone();
    }

    /// <summary>
    /// Meant to run once: a second call would add a second set of subscriptions to the same bag.
    /// </summary>
    public void Initialize()
    {
        _systemInfo = new(Services.SystemInfoService);
        _compositeDisposable.Add(_systemInfo);
        // Skip(1) drops the current value that arrives on subscribing. Without it Select would run
        // during the setup, before the stored bias is in place.
        _compositeDisposable.Add(_qualitySettingsGroupsInfo.Skip(1).Subscribe(_ => Select()));
        if (ServiceContainer.Default is { } container)
        {
            container.ServiceRegistered += FollowSystemInfo;
            // The container is passed along as state, so the handler is removed from the very
            // container it was added to.
            _compositeDisposable.Add(Disposable.Create(container, c => c.ServiceRegistered -= FollowSystemInfo));
        }
        _compositeDisposable.Add(_systemInfo.Skip(1).Subscribe(_ => Select()));
        // The second of the two wins at the start.
        _compositeDisposable.Add(PlayerPreferencesSingleton.TwoWayBinding(
            QualitySettingsGroupInfoBias, PlayerPreferencesSingleton.Instance.QualitySettingsGroupInfoBias));
        // Subscribed after the binding, so taking over the stored bias does not cause a selection
        // of its own; the call below covers it.
        _compositeDisposable.Add(QualitySettingsGroupInfoBias.Skip(1).Subscribe(_ => Select()));
        Select();
    }

    public void Dispose() => _compositeDisposable.Dispose();

    void FollowSystemInfo(IService service)
    {
        // The event reports services of other kinds too, and those must not cause a selection.
        if (service is ISystemInfoService && _systemInfo != null)
            _systemInfo.Value = Services.SystemInfoService;
    }

    /// <summary>
    /// Reads all three inputs afresh, so it does not matter which of them changed.
    /// </summary>
    void Select() => ApplyQualitySettingsGroupInfo(
        _GetQualitySettingsGroupInfo(_systemInfo?.Value, _qualitySettingsGroupsInfo.Value.QualitySettingsGroups, QualitySettingsGroupInfoBias.Value));

    /// <summary>The group to apply, as a copy of its own.</summary>
    public QualitySettingsGroupInfo _GetQualitySettingsGroupInfo(
        ISystemInfoService? service, IReadOnlyList<QualitySettingsGroupInfo>? groups, int bias)
    {
        if (service != null && groups is { Count: > 0 })
        {
            if (service.CurrentPlatform == PlatformTypeEnum.Standalone)
            {
                // IndexOf gives -1 where no group has that name, and Max turns this into the first
                // group.
                var first = _hasGraphicsCard() ? 0 : Math.Max(0, IndexOf(groups, group => group.Name == GroupWithoutGraphicsCard));
                // A bias that leads past an end stops there: with 4 groups, 0 - 2 becomes 0 and 3
                // + 2 becomes 3.
                var desktop = groups[Math.Clamp(first + bias, 0, groups.Count - 1)];
                _logger.LogForced($"Select {service.CurrentPlatform} {desktop.Name} quality group");
                // Cloned, so that a receiver who changes the group does not change the stored
                // configuration.
                return desktop.Clone();
            }
            var id = service.DeviceProductID;
            // The first group that lists the ID wins, and a group without a list counts as no
            // match.
            var index = IndexOf(groups, group => group.DeviceProductIDs?.Contains(id) == true);
            if (index >= 0)
            {
                var device = groups[Math.Clamp(index + bias, 0, groups.Count - 1)];
                _logger.LogForced($"Select {service.CurrentPlatform} {device.Name} quality group[DeviceProductID: {id} Bias: {bias}]");
                return device.Clone();
            }
            _logger.LogForced("DeviceProductID: " + id + " not found");
            Analytics.DeviceProductIdNotFound(id);
        }
        // Reached without a service, without groups, or with an unlisted device. The bias has no
        // effect on this group.
        _logger.LogForced("Set default QualitySettingsGroupInfo");
        return new();
    }

    static int IndexOf(IReadOnlyList<QualitySettingsGroupInfo> groups, Func<QualitySettingsGroupInfo, bool> test)
    {
        for (var i = 0; i < groups.Count; i++)
            if (test(groups[i]))
                return i;
        return -1;
    }

    /// <summary>
    /// Values go out one by one, so a subscriber to an early one may still read the previous
    /// group's later ones. Called directly, it lasts until the next selection.
    /// </summary>
    public void ApplyQualitySettingsGroupInfo(QualitySettingsGroupInfo group)
    {
        var (pipeline, effects) = (group.PipelineQualitySettings, group.PostProcessQualitySettings);
        QualitySettingsGroupInfoName.Value = group.Name;
        ShaderQualityLevel.Value = group.ShaderQualityLevel;
        QualityLevel.Value = group.QualityLevel;
        TargetFrameRate.Value = group.TargetFrameRate;
        ParticlesRateOverTimeMultiplier.Value = group.ParticlesRateOverTimeMultiplier;
        RaceVideoEnabled.Value = group.RaceVideoEnabled;
        PlanarReflectionResolutionMultiplierBias.Value = group.PlanarReflectionResolutionMultiplierBias;
        FogEnabled.Value = group.FogEnabled;
        HDR_Enabled.Value = pipeline.HDR_Enabled;
        RenderScale.Value = pipeline.RenderScale;
        MsaaQuality.Value = pipeline.MsaaQuality;
        BloomEnabled.Value = effects.BloomEnabled;
        VignetteEnabled.Value = effects.VignetteEnabled;
        HorizontalMotionBlurEnabled.Value = effects.HorizontalMotionBlurEnabled;
        ColorGradingEnabled.Value = effects.ColorGradingEnabled;
        ChromaticAberrationEnabled.Value = effects.ChromaticAberrationEnabled;
        DepthOfFieldEnabled.Value = effects.DepthOfFieldEnabled;
        BackgroundBlurEnabled.Value = effects.BackgroundBlurEnabled;
        DynamicTargetFPS.Value = group.DynamicTargetFPS;
        PreviewTexturesStorageSize.Value = group.PreviewTexturesStorageSize;
        PreviewTexturesStorageCacheEnabled.Value = group.PreviewTexturesStorageCacheEnabled;
        CharactersLODLevel.Value = group.CharacterLODLevel;
    }
}
