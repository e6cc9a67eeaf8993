/*
 * Looks for the cheapest upgrade worth a reminder whenever the selected truck, the unlocked tier,
 * the garage session or one of the two race counters changes. SetupData wires these inputs to
 * FindAvailableUpgrade, whose result fills AvailableUpgrade and, from there,
 * NeedToShowAvailableUpgrade. IsTuningOverdue asks the same question on demand. Hints already
 * given are read from the player's preferences.
 */
namespace Drayline.MVVM.Models;

/// <summary>Reminds a player who races without tuning of an affordable upgrade. Each one is named once.</summary>
public sealed class AvailableUpgradesModel(IPlayerModelService player)
{
    public const int RequiredRacesWithoutUpgrades = 3;
    public const int RequiredRacesSinceLastAlert = 1;

    readonly Value<CarComponentModel?> _availableUpgrade = new(null);
    readonly Value<bool> _needToShowAvailableUpgrade = new(false);
    CompositeDisposable _compositeDisposable = [];

    public ReadOnlyReactiveProperty<CarComponentModel?> AvailableUpgrade => _availableUpgrade;

    public ReadOnlyReactiveProperty<bool> NeedToShowAvailableUpgrade => _needToShowAvailableUpgrade;

    /// <summary>Races since the upgrades screen was open.</summary>
    public Value<int> CompletedRacesWithoutUpgrades { get; } = new(0);

    public Value<int> CompletedRacesSinceLastAlert { get; } = new(0);

    static ReactiveList<string> Shown => PlayerPreferencesSingleton.Instance.ShownAvailableUpgrades;

    /// <summary>The player races on without an upgrade that would help, whatever the garage has told on the last visit.</summary>
    public bool IsTuningOverdue => FindAvailableUpgrade(player.SelectedCarModel.CurrentValue, player.MaxUnlockedTierModel.CurrentValue,
        haveSeenPopupsInCurrentSession: false, CompletedRacesWithoutUpgrades.Value, CompletedRacesSinceLastAlert.Value) is not null;

    public IDisposable SetupData()
    {
        // A second call drops the subscriptions of the first, so that two sets never write the
        // same values.
        _compositeDisposable.Dispose();
        return _compositeDisposable =
        [
            Observable.CombineLatest(
                    player.SelectedCarModel, player.MaxUnlockedTierModel, player.HaveSeenPopupInCurrentGarageSession,
                    CompletedRacesWithoutUpgrades, CompletedRacesSinceLastAlert, FindAvailableUpgrade)
                .Subscribe(component => _availableUpgrade.Value = component),
            _availableUpgrade.Subscribe(component => _needToShowAvailableUpgrade.Value = component is not null),
        ];
    }

    public CarComponentModel? FindAvailableUpgrade(
        CarModel? selectedTruck, ProgressTierModel? unlockedTier, bool haveSeenPopupsInCurrentSession,
        int racesWithoutUpgrades, int racesSinceLastAlert)
    {
        // The races must reach both limits, and the truck must belong to the unlocked tier; one
        // without server data has no tier and fails the comparison.
        if (selectedTruck is null || haveSeenPopupsInCurrentSession
            || racesWithoutUpgrades < RequiredRacesWithoutUpgrades || racesSinceLastAlert < RequiredRacesSinceLastAlert
            || unlockedTier is null || selectedTruck.TruckConfigServerData?.Tier != unlockedTier.Tier)
            return null;

        // Nobody is told to tune their second best truck.
        var best = player.Trucks.Where(car => car.TruckConfigServerData?.Tier == unlockedTier.Tier)
            .Select(LevelSum).DefaultIfEmpty().Max();
        // A tie with the best is enough: with level sums of 12, 12 and 9 in the tier, either 12
        // gets a hint and the 9 gets none. DefaultIfEmpty makes the best 0 when no truck matches,
        // where Max would throw.
        return LevelSum(selectedTruck) >= best ? CheapestAvailableComponentToUpgrade(selectedTruck) : null;
    }

    /// <summary>
    /// Null when no component can be paid for in silver or all of those have been named before; a
    /// dearer one gets its turn once the cheaper is in Shown.
    /// </summary>
    public static CarComponentModel? CheapestAvailableComponentToUpgrade(CarModel selectedTruck) =>
        selectedTruck.Components.Values
            .Where(component => component.CanUpgradeForSilver.Value && !Shown.Contains(AvailableUpgradeHintKey(selectedTruck, component)))
            .MinBy(static component => component.Silver);

    /// <summary>Names the next level of a component of a kind of truck.</summary>
    public static string AvailableUpgradeHintKey(CarModel truck, CarComponentModel component) =>
        $"{truck.ConfigKey}_{component.ComponentType}_{component.BoughtLevel.Value + 1}";

    /// <summary>
    /// Bought levels stand for how far a truck is tuned, whichever components they went into:
    /// levels 3, 2 and 0 make 5.
    /// </summary>
    static int LevelSum(CarModel car) => car.Components.Values.Sum(static component => component.BoughtLevel.Value);
}
