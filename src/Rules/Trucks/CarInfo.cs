using Velmora.Json;

namespace Drayline.Config;

/// <summary>How one truck drives: its five stock parts, its red line and what its upgrades change.</summary>
[Serializable]
public sealed class CarInfo
{
    /// <summary>Scales throttle and drive acceleration. The race keeps it within 0.1 and 2.</summary>
    public float PowerFactor;

    public EngineInfo BaseEngineInfo = new();
    public ChassisInfo BaseChassisInfo = new();
    public GearBoxInfo BaseGearBoxInfo = new();
    public TireInfo BaseTyreDInfo = new();
    public NitrousInfo BaseNitrousInfo = new();

    public int BaseRedlineRPM;

    /// <summary>Engine speed of the best launch, RPM.</summary>
    public int OptimalLaunchRPM;

    /// <summary>Percent of the engine's power that never reaches the wheels.</summary>
    public float TransmissionLoss;

    /// <summary>Horsepower shown for the stock truck.</summary>
    public int FlyWheelPower;

    /// <summary>The truck's key in the configuration.</summary>
    public string? Key;

    /// <summary>Shared by all trucks: <see cref="CarGearChangeLightRangesInfo"/> of the configuration.</summary>
    public CarGearChangeLightRangesInfo? CarGearChangeLightRangesInfo;

    /// <summary>Shared by all trucks: what one fitted part changes.</summary>
    public CarComponentTypeEnumCarItemRarityEnumUpgradeInfoDictionary? Items;

    public CarTierEnum baseCarTier;

    /// <summary>Performance index of the stock truck before <see cref="PowerFactor"/>.</summary>
    public int BasePerformanceIndex;

    public string? ManufacturerLogoName;
    /// <summary>Nothing in the game uses it today.</summary>
    public string? ModelLogoName;
    public string? Brand;
    public string? VisibleName;

    /// <summary>The upgrade levels 1, 2, ... of each component.</summary>
    public StringUpgradeInfoListDictionary Components = new();

    public CarInfo()
    {
        foreach (var component in Enum.GetValues<CarComponentTypeEnum>())
            Components[component] = new UpgradeInfoList();
    }

    /// <summary>A copy with parts of its own; curves, upgrades and the shared tables stay common.</summary>
    public CarInfo Clone()
    {
        var copy = (CarInfo)MemberwiseClone();
        copy.BaseEngineInfo = BaseEngineInfo.Clone();
        copy.BaseChassisInfo = BaseChassisInfo.Clone();
        copy.BaseGearBoxInfo = BaseGearBoxInfo.Clone();
        copy.BaseTyreDInfo = BaseTyreDInfo.Clone();
        copy.BaseNitrousInfo = BaseNitrousInfo.Clone();
        return copy;
    }
}

[Serializable]
public sealed class UpgradeInfoList
{
    public List<UpgradeInfo> List = [];
}

[Serializable]
public sealed class StringCarInfoDictionary : SerializableDictionary<string, CarInfo>;

[Serializable]
public sealed class StringUpgradeInfoListDictionary : SerializableDictionary<CarComponentTypeEnum, UpgradeInfoList>;

[Serializable]
public sealed class CarItemRarityEnumUpgradeInfoDictionary : SerializableDictionary<CarItemRarityEnum, UpgradeInfo>;

[Serializable]
public sealed class CarComponentTypeEnumCarItemRarityEnumUpgradeInfoDictionary
    : SerializableDictionary<CarComponentTypeEnum, CarItemRarityEnumUpgradeInfoDictionary>;
