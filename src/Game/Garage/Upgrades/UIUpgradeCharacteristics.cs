/*
 * Compares power, grip, shift time and weight before and after a change, and gives each pair to
 * its bar. The public methods let the shared CarStatsCalculator work out a truck, copy its results
 * into Figures and pass two of these to Show. Show sets the scales before the values, because a
 * bar's position is worked out from its scale.
 */
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Physics;

namespace Drayline.UI;

/// <summary>What makes a truck fast, as four bars.</summary>
public sealed class UIUpgradeCharacteristics : Component
{
    UIUpgradeCharacteristic _power = null!, _grip = null!, _shiftTime = null!, _weight = null!;

    /// <summary>
    /// A copy by value: the calculator's results are read from a shared property, and the figures
    /// of one calculation must outlast the next.
    /// </summary>
    readonly record struct Figures(float Power, float Grip, float ShiftSeconds, float Weight)
    {
        public static Figures Before(CarPhysicsSetupCreator truck) =>
            new(truck.PriorToUpgradeHP, truck.PriorToUpgradeGrip, truck.PriorToUpgradeGearShiftTime, truck.PriorToUpgradeWeight);

        public static Figures After(CarPhysicsSetupCreator truck) => new(truck.NewPeakHP, truck.NewGrip, truck.NewGearShiftTime, truck.NewWeight);
    }

    /// <summary>The truck now, and what another level of a component would change.</summary>
    public void ShowPotentialCharacteristics(CarUpgradeSetup setup, CarComponentTypeEnum component, int potentialLevel)
    {
        var truck = Calculate(setup, component, potentialLevel);
        Show(Figures.Before(truck), Figures.After(truck));
    }

    /// <summary>The truck now, and with so many parts more, or fewer.</summary>
    public void ShowPartCharacteristics(CarUpgradeSetup setup, CarComponentTypeEnum component, CarItemRarityEnum rarity, int parts)
    {
        // The present level is passed as the potential one too, so the two calls differ by the
        // number of parts alone.
        Figures Now() => Figures.Before(Calculate(setup, component, setup.UpgradeStatus[component]));
        var fitted = setup.ItemStatus[(component, rarity)];
        var before = Now();
        // The setup belongs to the caller, so its count is changed just for the second calculation
        // and then put back. With 2 fitted and parts at -1, the figures are taken at 2 and at 1,
        // and the count ends at 2 again.
        fitted.Count += parts;
        var after = Now();
        fitted.Count -= parts;
        Show(before, after);
    }

    /// <summary>A truck as it leaves the factory.</summary>
    public void ShowStockCarCharacteristics(string configKey)
    {
        CarStatsCalculator.Instance.CalculateStatsForStockCar(configKey);
        var stock = Figures.Before(CarStatsCalculator.Instance.StockCarPhysicsSetup!);
        Show(stock, stock);
    }

    static CarPhysicsSetupCreator Calculate(CarUpgradeSetup setup, CarComponentTypeEnum component, int level)
    {
        CarStatsCalculator.Instance.CalculateStatsForUpgradeScreen(setup, component, setup.UpgradeStatus[component], level);
        return CarStatsCalculator.Instance.PlayerCarUpgradeScreenSetup!;
    }

    void Show(Figures now, Figures then)
    {
        SetScales();
        _power.SetPotentialValue(now.Power, then.Power);
        _grip.SetPotentialValue(now.Grip, then.Grip);
        // Seconds become milliseconds, as the bar prints whole numbers: 0.25 is shown as 250. The
        // configured range for shift time has to be in milliseconds as well.
        _shiftTime.SetPotentialValue(now.ShiftSeconds * 1000, then.ShiftSeconds * 1000);
        _weight.SetPotentialValue(now.Weight, then.Weight);
    }

    void SetScales()
    {
        if (ConfigManager.Config.UpgradesVisibleRanges is not { } ranges)
            return;
        _power.SetScale(ranges.Power);
        _grip.SetScale(ranges.Grip);
        _shiftTime.SetScale(ranges.ShiftTime);
        _weight.SetScale(ranges.Weight);
        _shiftTime.InvertedComparison = _weight.InvertedComparison = true;
    }
}
