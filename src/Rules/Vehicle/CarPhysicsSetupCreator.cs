/*
 * Copies a truck's base records into a CarPhysics and then adds upgrade differences to that model
 * in place. Levels, fitted parts and single deltas all end in the same step, which adds a
 * difference or, negated, takes it back. The figures for the screens are snapshots: take one set
 * before an upgrade and the other after it, as neither follows the model by itself. The
 * performance index is apart from both and changes only when a run or a cached value supplies it.
 */
using System.Runtime.CompilerServices;
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.MVVM;

namespace Drayline.Physics;

/// <summary>
/// Makes a vehicle model of a truck and its upgrades, and keeps the figures from before and after for the screens.
/// Call <see cref="InitialiseCarPhysics"/> first; upgrades add up until it is called again.
/// </summary>
public sealed class CarPhysicsSetupCreator(CarInfo carInfo, CarPhysics carPhysics)
{
    // Every truck of the game reads the same few hundred upgrade curves; each is sampled once.
    static readonly ConditionalWeakTable<Velmora.Maths.Curve, TorqueCurve> torqueDifferences = [];
    /// <summary>
    /// Shared by all creators, so ApplyHelps must only read it.
    /// </summary>
    static readonly CarUpgradeSetup noHelps = CarUpgradeSetup.NullCarSetup;

    public CarInfo CarInfo => carInfo;

    public CarPhysics CarPhysics => carPhysics;

    /// <summary>
    /// In shown horsepower, not the model's. Like the other figures from before an upgrade, it is 0
    /// until SetStatsPriorToUpgrade runs, and InitialiseCarPhysics does not clear it.
    /// </summary>
    public int PriorToUpgradeHP { get; private set; }

    /// <summary>
    /// Filled by SetStatsAfterUpgrade from the model as it stands at that call; later upgrades do
    /// not move it.
    /// </summary>
    public int NewPeakHP { get; private set; }

    /// <summary>Kilograms.</summary>
    public float PriorToUpgradeWeight { get; private set; }

    public float NewWeight { get; private set; }

    public float PriorToUpgradeGrip { get; private set; }

    public float NewGrip { get; private set; }

    public float PriorToUpgradeEngineRevRate { get; private set; }

    public float NewEngineRevRate { get; private set; }

    public float PriorToUpgradeAeroCoeff { get; private set; }

    public float NewAeroCoeff { get; private set; }

    /// <summary>Seconds.</summary>
    public float PriorToUpgradeGearShiftTime { get; private set; }

    public float NewGearShiftTime { get; private set; }

    public float PriorToUpgradeNitrousDuration { get; private set; }

    public float NewNitrousDuration { get; private set; }

    public float PriorToUpgradeNitrousHPBoost { get; private set; }

    public float NewNitrousHPBoost { get; private set; }

    public int BasePerformanceIndex { get; private set; }

    public CarTierEnum BaseCarTierEnum { get; private set; }

    /// <summary>
    /// The base index from InitialiseCarPhysics; SetStatsPriorToUpgrade leaves it alone.
    /// </summary>
    public int PriorToUpgradePerformanceIndex { get; private set; }

    public int NewPerformanceIndex { get; private set; }

    /// <summary>
    /// Follows red line, top gear and wheel size, not power or drag. InitialiseCarPhysics does not
    /// set it, and the delta methods leave it as it was; call RecalculateTheoreticalTopSpeedMPH
    /// after them when it is needed.
    /// </summary>
    public int TheoreticalTopSpeedMPH { get; private set; }

    public bool HaveAnyUpgradesBeenFitted { get; private set; }

    public bool HasAnyNitrousUpgradeBeenFitted { get; private set; }

    public bool HasAnyTurboUpgradeBeenFitted { get; private set; }

    public bool HasAnyTyreUpgradeBeenFitted { get; private set; }

    /// <summary>A mechanic's work is in it.</summary>
    public bool isMechanicFettled { get; private set; }

    /// <summary>A new truck with the levels and parts of a setup, and its best shift speeds.</summary>
    public static CarPhysicsSetupCreator ReadyToDrive(CarInfo info, CarUpgradeSetup upgrades)
    {
        var setup = new CarPhysicsSetupCreator(info, new CarPhysics());
        setup.InitialiseCarPhysics();
        setup.ApplyCarUpgrades(upgrades);
        // Comes last so that the shift speeds are worked out for the engine with its upgrades, and
        // replace the configured ones that InitialiseCarPhysics put in.
        new OptimalGearChangeSpeedCalculator(setup.CarPhysics).CalculateGearChangeSpeeds();
        return setup;
    }

    /// <summary>The truck as it left the factory.</summary>
    /// <param name="helps">Its mass, its mechanic's work and its consumables count; its levels and parts are not applied here.</param>
    public void InitialiseCarPhysics(CarUpgradeSetup? helps = null)
    {
        carPhysics.CarGearChangeLightRangesInfo = carInfo.CarGearChangeLightRangesInfo ?? new CarGearChangeLightRangesInfo();
        // Upgrades change these objects in place. The clones keep the base records of CarInfo out
        // of that, and let a second call start again from the factory figures.
        carPhysics.GearBoxInfo = carInfo.BaseGearBoxInfo.Clone();
        carPhysics.EngineInfo = carInfo.BaseEngineInfo.Clone();
        carPhysics.TireInfo = carInfo.BaseTyreDInfo.Clone();
        carPhysics.ChassisInfo = carInfo.BaseChassisInfo.Clone();
        carPhysics.NitrousInfo = carInfo.BaseNitrousInfo.Clone();
        // A zero means that no mass for show is given. It is filled before ApplyHelps can replace
        // Mass: with 9000 kg in the record and a ModifiedCarMass of 8500, the truck drives at 8500
        // and shows 9000.
        if (carPhysics.ChassisInfo.CosmeticMass == 0)
            carPhysics.ChassisInfo.CosmeticMass = carPhysics.ChassisInfo.Mass;

        BaseCarTierEnum = carInfo.baseCarTier;
        // Uses the power factor as configured, while the model gets it clamped to 0.1 to 2 further
        // down. A half rounds to the even number, so 226.5 becomes 226.
        BasePerformanceIndex = (int)MathF.Round(carInfo.PowerFactor * carInfo.BasePerformanceIndex);
        PriorToUpgradePerformanceIndex = BasePerformanceIndex;
        NewPerformanceIndex = BasePerformanceIndex;
        HaveAnyUpgradesBeenFitted = false;
        HasAnyNitrousUpgradeBeenFitted = false;
        HasAnyTurboUpgradeBeenFitted = false;
        HasAnyTyreUpgradeBeenFitted = false;

        // Has to stand between the clones and Initialise: it writes the mass into the cloned
        // chassis, and Initialise hands the mechanic's factors on to engine and wheels.
        ApplyHelps(helps ?? noHelps);
        carPhysics.CarTierEnum = carInfo.baseCarTier;
        carPhysics.PowerFactor = Math.Clamp(carInfo.PowerFactor, 0.1f, 2);
        carPhysics.Initialise();

        carPhysics.TransmissionPowerLossMultiplier = (100 - carInfo.TransmissionLoss) / 100;
        carPhysics.RedLineRPM = carInfo.BaseRedlineRPM;
        carPhysics.OptimalLaunchRPM = carInfo.OptimalLaunchRPM;
        carPhysics.GearBox.SetOptimalGearChangeMPHArray(ShiftSpeeds());
        // Taken before any upgrade and then kept, so upgrades show in proportion. If the record
        // says 600 and the model peaks at 500, the ratio is 1.2, and 50 more in the model show as
        // 60.
        carPhysics.HorsePowerDisplayRatio = (float)carInfo.FlyWheelPower / carPhysics.Engine.TruePeakHorsePower();
    }

    /// <summary>Adds the levels and parts of a setup.</summary>
    public void ApplyCarUpgrades(CarUpgradeSetup upgradeSetup)
    {
        foreach (var component in CarUpgrades.ValidUpgrades)
        {
            // Level 0 makes an empty run, so a component without upgrades changes nothing and
            // raises no flag.
            ProcessUpgrades(component, 1, upgradeSetup.UpgradeStatus[component], false);
            foreach (var rarity in CarUpgrades.ValidRarities)
            {
                var count = upgradeSetup.ItemStatus[(component, rarity)].Count;
                // Each fitted part adds the same table entry once more, so three parts bring three
                // times its difference. GetItem is reached only for a count above zero; a truck
                // without a table of parts therefore works as long as the setup holds none.
                for (var i = 0; i < count; i++)
                    ProcessUpgrade(GetItem(component, rarity), false);
            }
        }
    }

    /// <summary>What one fitted part of a kind adds.</summary>
    public UpgradeInfo GetItem(CarComponentTypeEnum component, CarItemRarityEnum rarity) =>
        (carInfo.Items ?? throw new InvalidOperationException($"The truck \"{carInfo.Key}\" has no table of parts."))[component][rarity];

    /// <summary>
    /// The component must have an entry in the truck's table; GetCarUpgrade is the lookup that
    /// copes with a missing one.
    /// </summary>
    public void ProcessUpgrades(CarComponentTypeEnum upgradeType, int fromLevel, int toLevel, bool negateDifference) =>
        ProcessUpgrades(carInfo.Components[upgradeType].List, fromLevel, toLevel, negateDifference);

    /// <summary>Adds a run of levels. The list may start with the stock truck or with level 1.</summary>
    public void ProcessUpgrades(IReadOnlyList<UpgradeInfo> upgrades, int fromLevel, int toLevel, bool negateDifference)
    {
        // The level that sits at index 0. Levels 1 to 3 are the indexes 1 to 3 behind a stock
        // entry, and 0 to 2 without one. In a list that starts with level 1, fromLevel must
        // therefore be at least 1, or the index turns negative.
        var firstLevel = upgrades.Count > 0 && !upgrades[0].IsStock ? 1 : 0;
        // Both ends are included. A toLevel past the list stops at its last entry, and an empty
        // list gives -1, so the loop does not run.
        var end = Math.Min(toLevel - firstLevel, upgrades.Count - 1);
        for (var i = fromLevel - firstLevel; i <= end; i++)
            DoProcessUpgrade(upgrades[i], negateDifference);
        RecalculateTheoreticalTopSpeedMPH();
    }

    public void ProcessUpgrade(UpgradeInfo upgrade, bool negateDifference)
    {
        DoProcessUpgrade(upgrade, negateDifference);
        RecalculateTheoreticalTopSpeedMPH();
    }

    /// <summary>
    /// Raises the flags also when a difference is taken back; only InitialiseCarPhysics lowers
    /// them. The top speed is left to the caller, which lets ProcessUpgrades work it out once for a
    /// whole run of levels.
    /// </summary>
    public void DoProcessUpgrade(UpgradeInfo upgrade, bool negateDifference)
    {
        ApplyToCarPhysics(upgrade, negateDifference);
        HaveAnyUpgradesBeenFitted = true;
        HasAnyTurboUpgradeBeenFitted |= upgrade.UpgradeType == CarComponentTypeEnum.TURBO;
        HasAnyNitrousUpgradeBeenFitted |= upgrade.UpgradeType == CarComponentTypeEnum.NITROUS;
        HasAnyTyreUpgradeBeenFitted |= upgrade.UpgradeType == CarComponentTypeEnum.TYRES;
    }

    /// <summary>Adds what one level of a component brings; nothing when there is no such level.</summary>
    public void ApplyDeltaCarUpgrade(CarComponentTypeEnum upgradeType, int level) => ApplyLevel(upgradeType, level, false);

    public void ApplyNegativeDeltaCarUpgrade(CarComponentTypeEnum upgradeType, int level) => ApplyLevel(upgradeType, level, true);

    /// <summary>
    /// From the next reset on the super nitrous takes the place of the common one; 1 is its whole strength.
    /// Nothing in the game uses it today.
    /// </summary>
    public void ApplySuperNitrous(float superNitrousFraction)
    {
        // Zero leaves the model as it is, and so does not switch off a super nitrous set by an
        // earlier call.
        if (superNitrousFraction == 0)
            return;
        carPhysics.Engine.SuperNitrousAvailable = carPhysics.Wheels.SuperNitrousExtraGripAvailable = true;
        carPhysics.Engine.SuperNitrousFactor = superNitrousFraction;
    }

    /// <summary>
    /// Searches by UpgradeLevel and not by position, so a stock entry in front does not shift the
    /// result. Null when the truck lacks the component or the level.
    /// </summary>
    public UpgradeInfo? GetCarUpgrade(CarComponentTypeEnum type, int level) =>
        carInfo.Components.TryGetValue(type, out var levels)
            ? levels.List.Find(upgrade => upgrade.UpgradeLevel == level)
            : null;

    /// <summary>
    /// Call it before the upgrade is applied, since it reads the live model. Weight is the mass for
    /// show, which can differ from the one that drives.
    /// </summary>
    public void SetStatsPriorToUpgrade()
    {
        PriorToUpgradeWeight = carPhysics.ChassisInfo.CosmeticMass;
        PriorToUpgradeGrip = carPhysics.TireInfo.TireTorqueGripMax;
        PriorToUpgradeEngineRevRate = carPhysics.EngineInfo.EngineRevRate;
        PriorToUpgradeAeroCoeff = carPhysics.ChassisInfo.DragCoefficient;
        // The clutch delay is kept in milliseconds and shown in seconds: 250 becomes 0.25.
        PriorToUpgradeGearShiftTime = carPhysics.GearBoxInfo.ClutchDelay / 1000;
        PriorToUpgradeNitrousDuration = carPhysics.NitrousInfo.Duration;
        PriorToUpgradeNitrousHPBoost = carPhysics.NitrousInfo.HorsePowerIncrease;
        PriorToUpgradeHP = ShownPeakHorsePower();
    }

    /// <summary>
    /// Reads the same sources in the same units as SetStatsPriorToUpgrade. A change to one must be
    /// made in the other, or the screens compare unlike figures.
    /// </summary>
    public void SetStatsAfterUpgrade()
    {
        NewWeight = carPhysics.ChassisInfo.CosmeticMass;
        NewGrip = carPhysics.TireInfo.TireTorqueGripMax;
        NewEngineRevRate = carPhysics.EngineInfo.EngineRevRate;
        NewAeroCoeff = carPhysics.ChassisInfo.DragCoefficient;
        NewGearShiftTime = carPhysics.GearBoxInfo.ClutchDelay / 1000;
        NewNitrousDuration = carPhysics.NitrousInfo.Duration;
        NewNitrousHPBoost = carPhysics.NitrousInfo.HorsePowerIncrease;
        NewPeakHP = ShownPeakHorsePower();
    }

    /// <summary>Drives the quarter mile with the model as it is now.</summary>
    public CarPerformanceIndexCalculator CalculatePerformanceIndex()
    {
        var calculator = new CarPerformanceIndexCalculator(ignoreTier: true);
        calculator.SetupCalculation(carPhysics, -1, 0);
        calculator.DoInstantCalculation(BaseRunCarPhysicsInTightLoop.MAX_NUM_FRAMES);
        SetPerformancePotentialStats(calculator);
        return calculator;
    }

    /// <summary>Takes the index from a run that has ended.</summary>
    public void SetPerformancePotentialStats(CarPerformanceIndexCalculator calculator)
    {
        calculator.CalculatePerformanceIndex();
        NewPerformanceIndex = calculator.PerformanceIndex;
        // Puts the truck's own tier back, so an index raised by upgrades does not carry it into
        // another tier.
        carPhysics.CarTierEnum = BaseCarTierEnum;
    }

    /// <summary>Takes an index that is known from an earlier run.</summary>
    public void SetCachedPerformancePotentialStats(int performanceIndex)
    {
        NewPerformanceIndex = performanceIndex;
        carPhysics.CarTierEnum = BaseCarTierEnum;
    }

    /// <summary>
    /// Speed at the red line in the highest gear, rounded up. A red line of 2500, a combined ratio
    /// of 3 and a radius of 0.5 m give 43.6 m/s, or 97.6 mph, kept as 98.
    /// </summary>
    public void RecalculateTheoreticalTopSpeedMPH()
    {
        var gearBox = carPhysics.GearBox;
        var topRatio = gearBox.GearRatioFinal * gearBox.GearRatio(gearBox.NumGears);
        TheoreticalTopSpeedMPH = (int)MathF.Ceiling(PhysicsConstants.METRES_SEC_TO_MPH
            * CarPhysicsCalculations.CalculateTheoreticalTopSpeedForThisGear(
                carPhysics.RedLineRPM, topRatio, carPhysics.TireInfo.WheelRadius));
    }

    static TorqueCurve SampleTorqueDifference(Velmora.Maths.Curve difference)
    {
        var samples = new TorqueCurve();
        samples.SetFromAnimationCurve(difference, 1);
        return samples;
    }

    /// <summary>
    /// Assigns each factor even when its help is inactive, so nothing stays behind from an earlier
    /// call. A ModifiedCarMass of zero or less keeps the factory mass.
    /// </summary>
    void ApplyHelps(CarUpgradeSetup helps)
    {
        isMechanicFettled = helps.IsFettled;
        if (helps.ModifiedCarMass > 0)
            carPhysics.ChassisInfo.Mass = helps.ModifiedCarMass;
        // The percentages are summed before they become one factor: 2 from the mechanic and 3 from
        // a consumable make 5, not two factors multiplied.
        var percent = (helps.IsFettled ? helps.FettleEnginePercent : 0)
            + (helps.EngineConsumableActive ? helps.EngConsumableEnginePercent : 0)
            + (helps.TyreConsumableActive ? helps.TyreConsumableEnginePercent : 0);
        carPhysics.FettledEngineFactor = 1 + percent / 100;
        carPhysics.FettledTyreFactor = helps.IsFettled ? helps.FettleTyreAdd : 0;
        carPhysics.ConsumableTyreFactor = (helps.EngineConsumableActive ? helps.EngConsumableTyreAdd : 0)
            + (helps.TyreConsumableActive ? helps.TyreConsumableTyreAdd : 0);
        carPhysics.ConsumableNitrousBodyFactor = helps.NitrousConsumableActive ? helps.NitConsumableBodyAdd : 0;
    }

    // One speed a gear, also when the record holds fewer.
    float[] ShiftSpeeds()
    {
        // Six ratios with four configured speeds leave the last two at 0; surplus speeds are
        // dropped. The new array also keeps the gearbox from holding the record's own.
        var speeds = new float[carInfo.BaseGearBoxInfo.GearRatios.Length];
        var configured = carInfo.BaseGearBoxInfo.DebugChangeGearAtMPH;
        Array.Copy(configured, speeds, Math.Min(configured.Length, speeds.Length));
        return speeds;
    }

    void ApplyLevel(CarComponentTypeEnum upgradeType, int level, bool negateDifference)
    {
        // An unknown component or level is passed over without raising a flag.
        if (GetCarUpgrade(upgradeType, level) is { } upgrade)
            DoProcessUpgrade(upgrade, negateDifference);
    }

    /// <summary>
    /// ResetPhysics works out rolling friction and air drag from mass and drag coefficient and
    /// keeps them, so a change made here reaches those two forces only with the next reset. A null
    /// torque curve leaves the engine's torque alone.
    /// </summary>
    void ApplyToCarPhysics(UpgradeInfo upgrade, bool negateDifference)
    {
        var sign = negateDifference ? -1 : 1;
        if (upgrade.TorqueCurveDifference is { } difference)
        {
            // Curves are told apart by reference, so one that is changed in place after its first
            // use keeps its old samples. The samples serve every truck that has the curve and must
            // not be written to.
            var samples = torqueDifferences.GetValue(difference, SampleTorqueDifference);
            if (negateDifference)
                carPhysics.Engine.TorqueCurve.TakeAwayTorqueCurve(samples);
            else
                carPhysics.Engine.TorqueCurve.AddTorqueCurve(samples);
        }
        carPhysics.ChassisInfo.Mass += sign * upgrade.WeightDifference;
        // Both masses move by the same amount, which keeps the gap that a ModifiedCarMass opened
        // between them.
        carPhysics.ChassisInfo.CosmeticMass += sign * upgrade.WeightDifference;
        carPhysics.TireInfo.TireTorqueGripMax += sign * upgrade.GripDifference;
        carPhysics.EngineInfo.EngineRevRate += sign * upgrade.EngineRevRateDifference;
        carPhysics.ChassisInfo.DragCoefficient += sign * upgrade.DragCoeffDifference;
        carPhysics.NitrousInfo.Duration += sign * upgrade.NitrousTime;
        carPhysics.NitrousInfo.HorsePowerIncrease += sign * upgrade.NitrousHPBoost;
        carPhysics.GearBoxInfo.ClutchDelay += sign * upgrade.GearShiftTimeDifference;
        carPhysics.RedLineRPM += sign * upgrade.ExtraRPMAvailable;
        // Assigned and not added, so the entry applied last decides it.
        carPhysics.NitrousInfo.IsContinuous = upgrade.IsNitrousContinuous;
    }

    /// <summary>
    /// Scales the current peak of the model: with a ratio of 1.2, a peak of 550 shows as 660.
    /// </summary>
    int ShownPeakHorsePower() =>
        (int)MathF.Round(carPhysics.HorsePowerDisplayRatio * carPhysics.Engine.CalculatePeakHorsePower());
}
