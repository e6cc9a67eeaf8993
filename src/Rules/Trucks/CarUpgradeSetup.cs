using Drayline.Config;
using Drayline.Core.PerformanceIndex;

namespace Drayline.Physics;

/// <summary>
/// A state of upgrades that a truck may not be in: a level for each component, and how many parts are fitted.
/// </summary>
public sealed class CarUpgradeSetup
{
    public string CarDBKey = "";

    /// <summary>Percent of torque, and grip, that a mechanic's work adds.</summary>
    public float FettleEnginePercent;

    public int FettleTyreAdd;
    public float EngConsumableEnginePercent;
    public int EngConsumableTyreAdd;
    public float TyreConsumableEnginePercent;
    public int TyreConsumableTyreAdd;

    /// <summary>Kilograms taken off while nitrous burns.</summary>
    public float NitConsumableBodyAdd;

    public bool IsFettled;
    public bool EngineConsumableActive;
    public bool TyreConsumableActive;
    public bool NitrousConsumableActive;

    /// <summary>Replaces the chassis mass when above 0, kg.</summary>
    public float ModifiedCarMass;

    /// <summary>Bought level by component, 0 for stock.</summary>
    public Dictionary<CarComponentTypeEnum, int> UpgradeStatus = [];

    public Dictionary<(CarComponentTypeEnum Component, CarItemRarityEnum Rarity), CarItemStatus> ItemStatus = [];

    /// <summary>A stock truck.</summary>
    public CarUpgradeSetup()
    {
        foreach (var component in CarUpgrades.ValidUpgrades)
        {
            UpgradeStatus[component] = 0;
            foreach (var rarity in CarUpgrades.ValidRarities)
                ItemStatus[(component, rarity)] = new CarItemStatus();
        }
    }

    public static CarUpgradeSetup NullCarSetup => new();

    /// <summary>Nothing in the game uses it today.</summary>
    public bool IsFullyUpgraded => UpgradeStatus.Values.All(level => level >= UpgradeInfo.NUM_UPGRADE_LEVELS);

    public override string ToString() => FormattableString.Invariant(
        $"CarDBKey : {CarDBKey}\nIsFettled: {IsFettled}\nFettleTyreAdd: {FettleTyreAdd}\nFettleEnginePercent: {FettleEnginePercent}\nModifiedCarMass: {ModifiedCarMass}\n");
}
