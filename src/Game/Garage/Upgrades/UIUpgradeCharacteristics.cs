using System.Globalization;
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Physics;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>What makes a truck fast, as four bars.</summary>
public sealed class UIUpgradeCharacteristics : Component
{
    UIUpgradeCharacteristic _power = null!, _grip = null!, _shiftTime = null!, _weight = null!;

    /// <summary>The truck now, and what another level of a component would change.</summary>
    public void ShowPotentialCharacteristics(CarUpgradeSetup setup, CarComponentTypeEnum component, int potentialLevel)
    {
        _SetScales();
        var calculator = CarStatsCalculator.Instance;
        calculator.CalculateStatsForUpgradeScreen(setup, component, setup.UpgradeStatus[component], potentialLevel);
        var figures = calculator.PlayerCarUpgradeScreenSetup!;
        _power.SetPotentialValue(figures.PriorToUpgradeHP, figures.NewPeakHP);
        _grip.SetPotentialValue(figures.PriorToUpgradeGrip, figures.NewGrip);
        _shiftTime.SetPotentialValue(figures.PriorToUpgradeGearShiftTime * 1000, figures.NewGearShiftTime * 1000);
        _weight.SetPotentialValue(figures.PriorToUpgradeWeight, figures.NewWeight);
    }

    /// <summary>A truck as it leaves the factory.</summary>
    public void ShowStockCarCharacteristics(string configKey)
    {
        _SetScales();
        var calculator = CarStatsCalculator.Instance;
        calculator.CalculateStatsForStockCar(configKey);
        var figures = calculator.StockCarPhysicsSetup!;
        _power.SetCurrentValue(figures.PriorToUpgradeHP);
        _grip.SetCurrentValue(figures.PriorToUpgradeGrip);
        _shiftTime.SetCurrentValue(figures.PriorToUpgradeGearShiftTime * 1000);
        _weight.SetCurrentValue(figures.PriorToUpgradeWeight);
    }

    void _SetScales()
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

/// <summary>One figure of a truck: its value, a bar on a fixed scale, and in green or red by how much it would change.</summary>
public sealed class UIUpgradeCharacteristic : Component
{
    static readonly Colour better = Colour.Parse("good"), worse = Colour.Parse("bad");

    Text _value = null!, _difference = null!;
    Bar _bar = null!;
    bool greaterValueIsPositive = true;
    float minimum, maximum = 1;

    /// <summary>Less is better.</summary>
    public bool InvertedComparison { set => greaterValueIsPositive = !value; }

    /// <summary>Term of a text around the value; empty for the bare number.</summary>
    public string UnitTerm { get; set; } = "";

    public void SetScale(UpgradeRange range) => (minimum, maximum) = (range.minimum, range.maximum);

    public void SetCurrentValue(float value) => SetPotentialValue(value, value);

    public void SetPotentialValue(float current, float potential)
    {
        var number = current.ToString("#;-#;0", CultureInfo.InvariantCulture);
        _value.Text = UnitTerm.Length > 0 ? Translation.Text(UnitTerm, number) : number;
        var difference = (potential - current).ToString("+#;-#;''", CultureInfo.InvariantCulture);
        var isBetter = potential > current == greaterValueIsPositive;
        _difference.Text = difference;
        _difference.Colour = isBetter ? better : worse;
        _difference.Object.ActiveSelf = difference.Length > 0;
        _bar.Value = _Position(current);
        _bar.Change = difference.Length > 0 ? _Position(potential) - _bar.Value : 0;
        _bar.ChangeColour = isBetter ? "good" : "bad";
    }

    float _Position(float amount) => Math.Clamp((amount - minimum) / (maximum - minimum), 0, 1);
}
