using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.Physics;

namespace Drayline.Core.PerformanceIndex;

/// <summary>Figures of trucks for the screens of garage and shop: what a truck has, and what an upgrade or a part would change.</summary>
public sealed class CarStatsCalculator
{
    const int StepsInFrame = 60;

    public static CarStatsCalculator Instance { get; } = new();

    /// <summary>The truck before and after the upgrade that was asked for last.</summary>
    public CarPhysicsSetupCreator? PlayerCarUpgradeScreenSetup { get; private set; }

    /// <summary>The truck of the shop that was asked for last, as it leaves the factory.</summary>
    public CarPhysicsSetupCreator? StockCarPhysicsSetup { get; private set; }

    /// <summary>The run that was begun last.</summary>
    public CarPerformanceIndexCalculator? PiCalculator { get; private set; }

    public bool IsCalculatingPerformance { get; private set; }

    public static CarUpgradeSetup GetUpgradeSetupForCar(CarModel garageCar) => garageCar.GetUpgradeSetup();

    public static CarUpgradeSetup GetUpgradeSetupForCar(TruckStoreConfigServerData storeConfigCar) => new() { CarDBKey = storeConfigCar.ConfigKey };

    /// <summary>Tells the truck how fast it is with its present levels and parts.</summary>
    public static void UpdateCurrentPhysicsSetup(CarModel? carModel) => carModel?.RefreshPerformance();

    /// <summary>The same for the selected truck, after something was bought or fitted.</summary>
    public static void CalculateUpgradeScreenPerformanceIndex() => Managers.Player.SelectedCarModel.CurrentValue?.RefreshPerformance();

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
