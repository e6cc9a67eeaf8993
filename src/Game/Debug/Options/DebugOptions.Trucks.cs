/*
 * Changes the look of the selected truck and computes its figures and times for the console. Each
 * action starts from Truck, which is null without a signed-in player, and answers _noTruck when
 * the part it needs is missing. StockRun and QuarterMileByStage work from the truck's CarInfo
 * alone, while TruckFigures and PerformanceIndex also take its upgrade setup. The look works
 * differently: it is entered in a replacement table and the game is restarted.
 */
using System.ComponentModel;
using Drayline.Core.PerformanceIndex;
using Drayline.Core.States;
using Drayline.MVVM.Models;
using Drayline.Physics;
using Drayline.Visuals;
using Velmora.Engine.Device;
using static System.FormattableString;

namespace Drayline.Debugging;

// The look and the figures of the selected truck.
public sealed partial class DebugOptions
{
    public const string ChangePlayerPrefabCategory = "Truck Prefab Change";

    const string TrucksCategory = "Trucks";

    public static IEnumerable<string> CarPrefabNames => TruckTemplates.Names;

    static CarModel? Truck => IsSignedIn ? Managers.Player.SelectedCarModel.CurrentValue : null;

    /// <summary>
    /// The first name is fetched at the first read and not when the options object is made, so the
    /// templates are not needed before then.
    /// </summary>
    [Category(ChangePlayerPrefabCategory), Sort(19), Choices(nameof(CarPrefabNames))]
    public string NewCarPrefabName { get => field ??= CarPrefabNames.First(); set; }

    /// <summary>Every truck of that look changes, until the program ends.</summary>
    [Category(ChangePlayerPrefabCategory), DisplayName("Apply"), Sort(19)]
    public ConsoleAnswer ApplyNewCarPrefabName()
    {
        if (Truck?.PrefabName is not { Length: > 0 } look)
            return _noTruck;
        // The key is the truck's own look, not the truck, and a second choice for the same look
        // overwrites the first. The entry has to be there before the restart.
        ResourceManager.CarNameReplacementDictionary[look] = NewCarPrefabName;
        RestartGame();
        return $"{look} looks like {NewCarPrefabName}";
    }

    [Category(TrucksCategory)]
    public ConsoleAnswer DynoTest() => Truck is null ? _noTruck : Open(DebugDynoTestWindow.Open);

    /// <summary>With what the next level of the component would change that was last looked at in the garage.</summary>
    [Category(TrucksCategory)]
    public ConsoleAnswer TruckFigures()
    {
        if (Truck is not { CarInfo: not null } truck)
            return _noTruck;
        var figures = CarStatsCalculator.Instance;
        figures.CalculateStatsForHumanCarWithUpgradeSetup(truck.GetUpgradeSetup(), isHumanCar: true);
        figures.SetOutStats(CarStatsEnum.PLAYER_SETUP_CAR);
        // The component last looked at may be absent from this truck; then its first one is taken.
        var component = truck.Components.GetValueOrDefault(DraylineBlackboard.SelectedCarComponent) ?? truck.Components.Values.First();
        // Asks for one level above the bought one: with level 2 bought, the differences are those
        // of level 3.
        var next = figures.GetUpgradeScreenStats(truck, component.ComponentType, component.BoughtLevel.Value + 1);
        return Invariant($"{figures.HorsePower} hp, {figures.Weight} lb, grip {figures.TyreGrip}, {figures.GearShiftTime} ms; ")
            + Invariant($"{component.ComponentType} adds {next.DeltaHP} hp, {next.DeltaWeight} lb, {next.DeltaGrip}, {next.DeltaGearShiftTime} ms");
    }

    [Category(TrucksCategory)]
    public ConsoleAnswer StockRun()
    {
        if (Truck?.CarInfo is not { } info)
            return _noTruck;
        var run = new TightLoopRun(info);
        // The values in the string are evaluated from left to right, so StartRun has driven the
        // truck before the half mile, top speed and power are read. Keep it first.
        return Invariant($"{run.StartRun():0.00} s a quarter, {run.HalfMileTime:0.00} s a half, {run.TopSpeed} mph, {run.MaxHP} hp");
    }

    [Category(TrucksCategory)]
    public ConsoleAnswer QuarterMileByStage()
    {
        if (Truck?.CarInfo is not { } info)
            return _noTruck;
        var sets = new CalculateUpgradeSetsTimes();
        // Only this truck is added, so its times are in Results[0]. They are joined by commas, and
        // the invariant format keeps the decimal point apart from them: "12.10, 11.85 s".
        sets.Add(info);
        return string.Join(", ", sets.Results[0].Times.Select(static set => Invariant($"{set.QmTime:0.00}"))) + " s";
    }

    /// <summary>Driven anew, whatever the garage remembers; with that of the opponent in the race that was chosen last.</summary>
    [Category(TrucksCategory)]
    public async Task<ConsoleAnswer> PerformanceIndex()
    {
        if (Truck is not { CarInfo: { } info } truck)
            return _noTruck;
        var physics = CarPhysicsSetupCreator.ReadyToDrive(info, truck.GetUpgradeSetup()).CarPhysics;
        // A null result means that this run gave no figures, and the tester is told so instead of
        // seeing old ones.
        if (await CarStatsCalculator.Instance.CalculateNewPerformanceIndex(block: false, physics, 0, ignoreTierChange: true) is not { } run)
            return ConsoleAnswer.Failure("another run took its place");
        var own = Invariant($"{run.PerformanceIndex} ({run.QuarterMileTime:0.00} s)");
        // The opponent is only calculated when a race has been chosen; otherwise the answer is the
        // truck's own index and time.
        return Managers.Player.SelectedLevelModel.Value is { } race
            ? $"{own} against {await CompetitorPerformanceIndexCalculator.Calculate(race.Competitor, CancellationToken.None)} in {race.LevelName}"
            : own;
    }
}
