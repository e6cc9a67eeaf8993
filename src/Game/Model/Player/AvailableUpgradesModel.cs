using Drayline.Config;

namespace Drayline.MVVM.Models;

/// <summary>
/// Whether upgrades are worth their money now. A player who races without tuning is reminded of an affordable one; each is named once.
/// </summary>
public sealed class AvailableUpgradesModel(IPlayerModelService player)
{
    public const int RequiredRacesWithoutUpgrades = 3;
    public const int RequiredRacesSinceLastAlert = 1;

    readonly Value<CarComponentModel?> _availableUpgrade = new(null);
    readonly Value<bool> _needToShowAvailableUpgrade = new(false);
    readonly Value<bool> _needsTierTwoTruck = new(false);
    CompositeDisposable _compositeDisposable = [];

    public ReadOnlyReactiveProperty<CarComponentModel?> AvailableUpgrade => _availableUpgrade;

    public ReadOnlyReactiveProperty<bool> NeedToShowAvailableUpgrade => _needToShowAvailableUpgrade;

    /// <summary>Tier 2 is open, and no truck of the player may race there: one of those is the better buy.</summary>
    public ReadOnlyReactiveProperty<bool> NeedsTierTwoTruck => _needsTierTwoTruck;

    /// <summary>Races since the upgrades screen was open.</summary>
    public Value<int> CompletedRacesWithoutUpgrades { get; } = new(0);

    public Value<int> CompletedRacesSinceLastAlert { get; } = new(0);

    static ReactiveList<string> Shown => PlayerPreferencesSingleton.Instance.ShownAvailableUpgrades;

    /// <summary>The player races on without an upgrade that would help, whatever the garage has told on the last visit.</summary>
    public bool IsTuningOverdue => FindAvailableUpgrade(player.SelectedCarModel.CurrentValue, player.MaxUnlockedTierModel.CurrentValue,
        haveSeenPopupsInCurrentSession: false, CompletedRacesWithoutUpgrades.Value, CompletedRacesSinceLastAlert.Value) is not null;

    public IDisposable SetupData()
    {
        _compositeDisposable.Dispose();
        var trucks = player.Garages.ObserveCount
            .Select(_ => Observable.Merge(player.Garages.Select(static garage => garage.Cars.ObserveCount))).Switch();
        return _compositeDisposable =
        [
            Observable.CombineLatest(
                    player.SelectedCarModel, player.MaxUnlockedTierModel, player.HaveSeenPopupInCurrentGarageSession,
                    CompletedRacesWithoutUpgrades, CompletedRacesSinceLastAlert, FindAvailableUpgrade)
                .Subscribe(component => _availableUpgrade.Value = component),
            _availableUpgrade.Subscribe(component => _needToShowAvailableUpgrade.Value = component is not null),
            Observable.CombineLatest(player.IsTutorialFinished, player.MaxUnlockedTierModel, trucks, (isTaught, unlockedTier, _) =>
                    isTaught && unlockedTier?.Tier == CarTierEnum.TIER_2 && !TrucksOf(CarTierEnum.TIER_2).Any())
                .Subscribe(needsOne => _needsTierTwoTruck.Value = needsOne),
        ];
    }

    public CarComponentModel? FindAvailableUpgrade(
        CarModel? selectedTruck, ProgressTierModel? unlockedTier, bool haveSeenPopupsInCurrentSession,
        int racesWithoutUpgrades, int racesSinceLastAlert)
    {
        if (selectedTruck is null || haveSeenPopupsInCurrentSession
            || racesWithoutUpgrades < RequiredRacesWithoutUpgrades || racesSinceLastAlert < RequiredRacesSinceLastAlert
            || unlockedTier is null || selectedTruck.TruckConfigServerData?.Tier != unlockedTier.Tier)
            return null;

        // Nobody is told to tune their second best truck.
        var best = TrucksOf(unlockedTier.Tier).Select(LevelSum).DefaultIfEmpty().Max();
        return LevelSum(selectedTruck) >= best ? CheapestAvailableComponentToUpgrade(selectedTruck) : null;
    }

    public static CarComponentModel? CheapestAvailableComponentToUpgrade(CarModel selectedTruck) =>
        selectedTruck.Components.Values
            .Where(component => component.CanUpgradeForSilver.Value && !Shown.Contains(AvailableUpgradeHintKey(selectedTruck, component)))
            .MinBy(static component => component.Silver);

    /// <summary>Names the next level of a component of a kind of truck.</summary>
    public static string AvailableUpgradeHintKey(CarModel truck, CarComponentModel component) =>
        $"{truck.ConfigKey}_{component.ComponentType}_{component.BoughtLevel.Value + 1}";

    IEnumerable<CarModel> TrucksOf(CarTierEnum tier) =>
        player.Garages.SelectMany(static garage => garage.Cars).Where(car => car.TruckConfigServerData?.Tier == tier);

    static int LevelSum(CarModel car) => car.Components.Values.Sum(static component => component.BoughtLevel.Value);
}
