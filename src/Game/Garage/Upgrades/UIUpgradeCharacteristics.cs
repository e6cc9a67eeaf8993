using System.Globalization;
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Physics;
using Velmora.Engine.Maths;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>What makes a truck fast, as four bars.</summary>
public sealed class UIUpgradeCharacteristics : Component
{
    UIUpgradeCharacteristic _power = null!, _grip = null!, _shiftTime = null!, _weight = null!;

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
        Figures Now() => Figures.Before(Calculate(setup, component, setup.UpgradeStatus[component]));
        var fitted = setup.ItemStatus[(component, rarity)];
        var before = Now();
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

/// <summary>One figure of a truck: its value, a bar on a fixed scale, and in green or red by how much it would change.</summary>
public sealed class UIUpgradeCharacteristic : Component
{
    /// <summary>Seconds.</summary>
    const float GlideTime = 0.25f;

    /// <summary>The scales reach up to the strongest truck; a step of a small one gets at least this part of the bar.</summary>
    const float SmallestChange = 0.015f;

    static readonly Colour better = Colour.Parse("good"), worse = Colour.Parse("bad");

    Text _value = null!, _difference = null!;
    Bar _bar = null!;
    Tween? glide;
    bool greaterValueIsPositive = true;
    float minimum, maximum = 1;

    /// <summary>Less is better.</summary>
    public bool InvertedComparison { set => greaterValueIsPositive = !value; }

    /// <summary>Term of a text around the value; empty for the bare number.</summary>
    public string UnitTerm { get; set; } = "";

    public void SetScale(UpgradeRange range) => (minimum, maximum) = (range.minimum, range.maximum);

    public void SetPotentialValue(float current, float potential)
    {
        var number = current.ToString("#;-#;0", CultureInfo.InvariantCulture);
        _value.Text = UnitTerm.Length > 0 ? Translation.Text(UnitTerm, number) : number;
        var difference = (potential - current).ToString("+#;-#;''", CultureInfo.InvariantCulture);
        var isBetter = potential > current == greaterValueIsPositive;
        _difference.Text = difference;
        _difference.Colour = isBetter ? better : worse;
        _difference.Object.ActiveSelf = difference.Length > 0;
        _bar.ChangeColour = isBetter ? "good" : "bad";

        var (value, step) = (Position(current), Position(potential) - Position(current));
        var change = difference.Length > 0 ? MathF.CopySign(MathF.Max(MathF.Abs(step), SmallestChange), potential - current) : 0;
        var (valueBefore, changeBefore) = (_bar.Value, _bar.Change);
        glide?.Kill();
        glide = this.Count(0, 1, GlideTime, part =>
            (_bar.Value, _bar.Change) = (float.Lerp(valueBefore, value, part), float.Lerp(changeBefore, change, part))).InRealTime();
    }

    float Position(float amount) => Math.Clamp((amount - minimum) / (maximum - minimum), 0, 1);
}
