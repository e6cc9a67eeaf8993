using Velmora.Maths;

namespace Drayline.Config;

/// <summary>What one upgrade level or one fitted part adds to a truck.</summary>
[Serializable]
public sealed class UpgradeInfo
{
    /// <summary>Levels of a component that is fully upgraded.</summary>
    public const byte NUM_UPGRADE_LEVELS = 5;

    static readonly Curve noTorque = Curve.Constant(0, 1, 0);

    public Curve? TorqueCurveDifference = noTorque;

    /// <summary>Kilograms.</summary>
    public float WeightDifference;

    public float GripDifference;
    public float EngineRevRateDifference;
    public float DragCoeffDifference;

    /// <summary>Seconds.</summary>
    public float NitrousTime;

    public float NitrousHPBoost;

    /// <summary>Milliseconds; a better gearbox has a negative one.</summary>
    public float GearShiftTimeDifference;

    /// <summary>Raises the red line.</summary>
    public float ExtraRPMAvailable;

    public bool IsNitrousContinuous;
    public CarComponentTypeEnum UpgradeType;
    public byte UpgradeLevel;

    /// <summary>Marks the entry for the truck as it left the factory, which stands in front of level 1.</summary>
    public bool IsStock;

    public UpgradeInfo Clone() => (UpgradeInfo)MemberwiseClone();

    public void AssignFrom(UpgradeInfo other)
    {
        TorqueCurveDifference = other.TorqueCurveDifference;
        WeightDifference = other.WeightDifference;
        GripDifference = other.GripDifference;
        EngineRevRateDifference = other.EngineRevRateDifference;
        DragCoeffDifference = other.DragCoeffDifference;
        NitrousTime = other.NitrousTime;
        NitrousHPBoost = other.NitrousHPBoost;
        GearShiftTimeDifference = other.GearShiftTimeDifference;
        ExtraRPMAvailable = other.ExtraRPMAvailable;
        IsNitrousContinuous = other.IsNitrousContinuous;
        UpgradeType = other.UpgradeType;
        UpgradeLevel = other.UpgradeLevel;
    }

    /// <summary>Takes back every difference but the red line and the kind of nitrous.</summary>
    public void Reset()
    {
        TorqueCurveDifference = noTorque;
        WeightDifference = 0;
        GripDifference = 0;
        EngineRevRateDifference = 0;
        DragCoeffDifference = 0;
        NitrousTime = 0;
        NitrousHPBoost = 0;
        GearShiftTimeDifference = 0;
        UpgradeType = CarComponentTypeEnum.INVALID;
        UpgradeLevel = 0;
    }
}
