using Drayline.Config;
using Drayline.MVVM;
using Drayline.MVVM.Models;
using Drayline.Physics;

namespace Drayline.Core.PerformanceIndex;

/// <summary>Figures of trucks for the screens of garage and shop: what a truck has, and what an upgrade or a part would change.</summary>
public sealed class CarStatsCalculator
{
    const int StepsInFrame = 60;

    static readonly PerHost<CarStatsCalculator> _instance = new(static () => new());

    readonly Dictionary<CarStatKey, UpgradeScreenCarStats> _statsDict = [];
    CarModel? _statsTruck;

    public static CarStatsCalculator Instance => _instance.Value;

    /// <summary>The truck that was driven last, with all that it has, and before that as a stock truck.</summary>
    public CarPhysicsSetupCreator? PlayerCarPhysicsSetup { get; private set; }

    /// <summary>The truck before and after the upgrade that was asked for last.</summary>
    public CarPhysicsSetupCreator? PlayerCarUpgradeScreenSetup { get; private set; }

    /// <summary>The truck of the shop that was asked for last, as it leaves the factory.</summary>
    public CarPhysicsSetupCreator? StockCarPhysicsSetup { get; private set; }

    /// <summary>The run that was begun last.</summary>
    public CarPerformanceIndexCalculator? PiCalculator { get; private set; }

    public bool IsCalculatingPerformance { get; private set; }

    /// <summary>Figures taken over by <see cref="SetOutStats"/>, rounded up.</summary>
    public int HorsePower { get; private set; }

    /// <summary>Pounds.</summary>
    public int Weight { get; private set; }

    public int TyreGrip { get; private set; }

    /// <summary>Milliseconds.</summary>
    public int GearShiftTime { get; private set; }

    public static CarUpgradeSetup GetUpgradeSetupForCar(CarModel garageCar) => garageCar.GetUpgradeSetup();

    public static CarUpgradeSetup GetUpgradeSetupForCar(TruckStoreConfigServerData storeConfigCar) => new() { CarDBKey = storeConfigCar.ConfigKey };

    /// <summary>Tells the truck how fast it is with its present levels and parts. Nothing in the game uses it today.</summary>
    public static void UpdateCurrentPhysicsSetup(CarModel? carModel) => carModel?.RefreshPerformance();

    /// <summary>The same for the selected truck, after something was bought or fitted.</summary>
    public static void CalculateUpgradeScreenPerformanceIndex()
    {
        Instance.ResetStatCache();
        Managers.Player.SelectedCarModel.CurrentValue?.RefreshPerformance();
    }

    /// <summary>Sets a truck up and drives it over the quarter mile at once. It ends a run that is under way.</summary>
    /// <param name="isHumanCar">It is the selected truck, which shall know the result.</param>
    public void CalculateStatsForHumanCarWithUpgradeSetup(CarUpgradeSetup carSetup, bool isHumanCar)
    {
        Stop();
        var figures = Create(carSetup.CarDBKey);
        figures.SetStatsPriorToUpgrade();
        figures.ApplyCarUpgrades(carSetup);
        figures.SetStatsAfterUpgrade();
        new OptimalGearChangeSpeedCalculator(figures.CarPhysics).CalculateGearChangeSpeeds();
        var run = PiCalculator = figures.CalculatePerformanceIndex();
        PlayerCarPhysicsSetup = figures;
        if (isHumanCar && Managers.Player.SelectedCarModel.CurrentValue is { } selected)
            (selected.TightLoopQuarterMileTime.Value, selected.CurrentPPIndex.Value) = (run.QuarterMileTime, run.PerformanceIndex);
    }

    /// <summary>Takes over the last figures of one kind; before there are any, nothing changes.</summary>
    public void SetOutStats(CarStatsEnum truck)
    {
        var figures = truck switch
        {
            CarStatsEnum.PLAYER_SETUP_CAR => PlayerCarPhysicsSetup,
            CarStatsEnum.PLAYER_NEXT_UPGRADE_CAR => PlayerCarUpgradeScreenSetup,
            CarStatsEnum.STOCK_CAR => StockCarPhysicsSetup,
            _ => null,
        };
        if (figures is null)
            return;
        HorsePower = figures.NewPeakHP;
        Weight = (int)MathF.Ceiling(figures.NewWeight * PhysicsConstants.KGS_TO_POUNDS);
        TyreGrip = (int)MathF.Ceiling(figures.NewGrip);
        GearShiftTime = (int)MathF.Ceiling(figures.NewGearShiftTime * 1000);
    }

    /// <summary>What another level would change. It is worked out once, until a part is fitted or another truck is asked about.</summary>
    public UpgradeScreenCarStats GetUpgradeScreenStats(CarModel truck, CarComponentTypeEnum component, int toLevel)
    {
        if (_statsTruck != truck)
            ResetStatCache();
        _statsTruck = truck;
        var setup = truck.GetUpgradeSetup();
        var key = CarStatKey.Of(setup, component, toLevel);
        if (!_statsDict.ContainsKey(key))
        {
            CalculateStatsForUpgradeScreen(setup, component, setup.UpgradeStatus[component], toLevel);
            UpdateUIAndStoreInCache(key);
        }
        return _statsDict[key];
    }

    /// <summary>Keeps the last comparison of <see cref="CalculateStatsForUpgradeScreen"/> under a key that is not known yet.</summary>
    public void UpdateUIAndStoreInCache(CarStatKey key)
    {
        var figures = PlayerCarUpgradeScreenSetup ?? throw new InvalidOperationException("Compare a truck before keeping the result.");
        var (power, grip) = (figures.PriorToUpgradeHP, Whole(figures.PriorToUpgradeGrip));
        _statsDict.Add(key, new(
            power, Whole(figures.PriorToUpgradeWeight * PhysicsConstants.KGS_TO_POUNDS), grip, Whole(figures.PriorToUpgradeGearShiftTime * 1000),
            figures.NewPeakHP - power,
            Whole((figures.NewWeight - figures.PriorToUpgradeWeight) * PhysicsConstants.KGS_TO_POUNDS),
            Whole(figures.NewGrip) - grip,
            Whole((figures.NewGearShiftTime - figures.PriorToUpgradeGearShiftTime) * 1000)));

        static int Whole(float value) => (int)MathF.Round(value);
    }

    public void ResetStatCache() => _statsDict.Clear();

    /// <summary>The truck of the last comparison becomes the player's. Nothing in the game uses it today.</summary>
    public void ApplyUpgradeSetup() => PlayerCarPhysicsSetup = PlayerCarUpgradeScreenSetup;

    /// <summary>Compares the truck with one that has another level of a component, higher or lower.</summary>
    public void CalculateStatsForUpgradeScreen(CarUpgradeSetup setup, CarComponentTypeEnum component, int currentLevel, int targetLevel)
    {
        var figures = Create(setup.CarDBKey);
        figures.ApplyCarUpgrades(setup);
        figures.SetStatsPriorToUpgrade();
        for (var level = currentLevel + 1; level <= targetLevel; level++)
            figures.ApplyDeltaCarUpgrade(component, level);
        for (var level = currentLevel; level > targetLevel; level--)
            figures.ApplyNegativeDeltaCarUpgrade(component, level);
        figures.SetStatsAfterUpgrade();
        PlayerCarUpgradeScreenSetup = figures;
    }

    /// <summary>How the performance index changes when one more part is fitted, or one less.</summary>
    public static int PerformCalculateStatsForPartsScreen(
        CarUpgradeSetup setup, CarComponentTypeEnum component, CarItemRarityEnum rarity, bool addPart)
    {
        var truck = ConfigManager.Config.Cars[setup.CarDBKey];
        var parts = setup.ItemStatus[(component, rarity)];
        var before = TruckPerformance.Of(truck, setup).Index;
        var count = parts.Count;
        parts.Count += addPart ? 1 : -1;
        var after = TruckPerformance.Of(truck, setup).Index;
        parts.Count = count;
        return after - before;
    }

    public void CalculateStatsForStockCar(string carKey)
    {
        var figures = Create(carKey);
        figures.SetStatsPriorToUpgrade();
        figures.SetStatsAfterUpgrade();
        figures.SetCachedPerformancePotentialStats(TruckPerformance.Of(figures.CarInfo, CarUpgradeSetup.NullCarSetup).Index);
        StockCarPhysicsSetup = figures;
    }

    /// <summary>Drives a truck that is set up over the quarter mile, a little in each frame. It ends the run before.</summary>
    /// <param name="block">All at once.</param>
    /// <returns>The run with its results; none when it was stopped.</returns>
    public async Task<CarPerformanceIndexCalculator?> CalculateNewPerformanceIndex(
        bool block, CarPhysics carPhysics, float launchVariation, bool ignoreTierChange)
    {
        Stop();
        var run = PiCalculator = new CarPerformanceIndexCalculator(ignoreTierChange);
        var steps = block ? BaseRunCarPhysicsInTightLoop.MAX_NUM_FRAMES : StepsInFrame;
        run.SetupCalculation(carPhysics, steps, launchVariation);
        IsCalculatingPerformance = true;
        // A truck that never arrives must not be driven for ever.
        for (var left = BaseRunCarPhysicsInTightLoop.MAX_NUM_FRAMES - steps; ; left -= steps)
        {
            var state = run.ContinueCalculation();
            if (state == CarPerformanceIndexCalculator.StateEnum.CANCELLED)
                return null;
            if (state == CarPerformanceIndexCalculator.StateEnum.FINISHED || left <= 0)
                break;
            await Platform.Loop.NextFrame();
        }
        IsCalculatingPerformance = false;
        run.CalculatePerformanceIndex();
        return run;
    }

    public void Stop()
    {
        PiCalculator?.Stop();
        IsCalculatingPerformance = false;
    }

    static CarPhysicsSetupCreator Create(string carKey)
    {
        var figures = new CarPhysicsSetupCreator(ConfigManager.Config.Cars[carKey], new CarPhysics());
        figures.InitialiseCarPhysics();
        return figures;
    }
}
