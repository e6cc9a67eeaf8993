/*
 * Lends the player a truck for one daily race and shows it with the row of rewards. A change of
 * day or availability runs ShowRace, which disposes the old level, builds a new one with
 * GetDailyRaceLevelModel and adjusts what ShowLevel displayed. The truck comes from BossTrucks or,
 * if that gives none, from FreeTruck. The window owns the built level until _StartRaceAction hands
 * it to the race.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.Utils.Extensions;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The race of the day: the same truck for everybody, another prize each day, and a boss on the sixth.</summary>
public sealed class StartDailyRaceWindow : StartRaceWindow
{
    RectTransform _rewards = null!;
    Portrait _racer = null!;
    Image _teamLogo = null!;
    SceneObject _buttonRaceUnavailable = null!, _bossDay = null!;
    UITimerValue _timerRaceUnavailable = null!;
    /// <summary>
    /// ShowRace and OnDestroy dispose it as long as it is here; null after the hand-over or when no
    /// race could be built.
    /// </summary>
    LevelModel? _dailyRaceLevelModel;

    public override string LocalizedName => "Windows/StartRace/Daily/Title";
    public override string LocalizationTermRaceIntro => "Windows/StartRace/Daily/Description";

    static DailyRaceModel Daily => Player.DailyRaceModel;

    protected override void OnActivate()
    {
        base.OnActivate();
        _racer.Sprite = TeamPictures.Racer(Tier, ConfigManager.AdditionalConfig.DailyRaceElement?.OpponentRacer ?? "");
        // He drives for no team.
        _teamLogo.Object.ActiveSelf = false;

        // Midnight changes truck and prize also for a player who has not raced.
        Bind(Daily.CurrentDay.CombineLatest(Daily.IsAvailable, static (_, isAvailable) => isAvailable), ShowRace);
        Bind(Daily.SecondsToNext, _timerRaceUnavailable.SetSeconds);
    }

    protected override void OnDestroy()
    {
        _dailyRaceLevelModel?.Dispose();
        base.OnDestroy();
    }

    protected override Task _StartRaceAction()
    {
        if (_dailyRaceLevelModel is { } level)
        {
            // From now on it belongs to the race.
            _dailyRaceLevelModel = null;
            // The field must be empty by now, or OnDestroy would dispose the level while the race
            // uses it.
            Player.SelectedLevelModel.Value = level;
            MainEventsHelper.ToGame(level);
        }
        return Task.CompletedTask;
    }

    /// <summary>Both drive the same truck.</summary>
    protected override Task ShowDifficulty(LevelModel level, CarTierEnum tier)
    {
        // A fixed answer: no competitor points are calculated, and the difficulty field keeps its
        // value.
        _ui.panelDifficulty?.SetDifficulty(Velmora.Helpers.Difficulty.Easy);
        return Task.CompletedTask;
    }

    void ShowRace(bool isAvailable)
    {
        _dailyRaceLevelModel?.Dispose();
        _dailyRaceLevelModel = GetDailyRaceLevelModel();
        ShowLevel(_dailyRaceLevelModel);
        // ShowLevel turns this on for a null level, but a missing daily race isn't a list that was
        // won.
        _ui.allWon?.ActiveSelf = false;
        isAvailable &= _dailyRaceLevelModel is not null;
        // Overrides what ShowLevel set from the truck's tier; here only availability counts, and
        // exactly one of the two buttons shows.
        _ui.buttonStartRace.Object.ActiveSelf = isAvailable;
        _buttonRaceUnavailable.ActiveSelf = !isAvailable;
        _ui.panelReward?.SetReward(Daily.CurrentReward);
        _bossDay.ActiveSelf = Daily.IsLastPeriodDay;
        CollectionInstantiator.Update<UIDailyRaceView, DailyRaceInfo>(
            _rewards, Daily.Rewards.Select(static (reward, day) => new DailyRaceInfo(reward, day, Daily.CurrentRewardIndex)), (view, day) => view.Show(day, isAvailable));
    }

    /// <summary>Today's race; none when the configuration has no truck to lend.</summary>
    public static LevelModel? GetDailyRaceLevelModel()
    {
        var (config, rows) = (ConfigManager.Config, ConfigManager.AdditionalConfig);
        // The test for a configured race comes first, so BossTrucks doesn't touch its list of
        // known bosses when there is no race to build.
        if (rows.DailyRaceElement is not { } race || (BossTrucks(rows) ?? FreeTruck(rows)) is not var (key, ownLook, bossLook, isBoss)
            || !config.Cars.TryGetValue(key, out var info))
            return null;

        var player = new CarModel(key, ownLook, info, isNew: false, stars: race.PlayerStars);
        player.ApplyConfig(config, rows);
        player.ApplyUpgrades(race.PlayerUpgradesData);
        var level = new LevelModel(race.SceneName, new LevelInfo { SceneName = race.SceneName }, LevelTypeEnum.DailyBattle)
        {
            // The lent truck, not the one the player has selected. The opponent below gets the
            // same key, but his own look, stars and upgrades.
            Player = player,
            NeedToShowBossOffer = isBoss,
            RaceConfigServerData = new RaceConfigServerData
            {
                Distance = (int)race.Distance,
                Fuel = Daily.FuelPrice,
                Racer = race.OpponentRacer,
                Reward = Daily.CurrentReward.ToResourceTypes(),
                Tier = Tier,
                SceneName = race.SceneName,
                UID = race.RaceUID,
                Truck = new TruckServerData { ConfigKey = key, PrefabName = bossLook, Stars = race.OpponentStars, Upgrades = race.OpponentUpgradesData },
            },
            IsTruckNightLightsOn = config.IsTruckNightLightsOnLevel(race.SceneName),
        };
        level.ApplyConfig(config, rows);
        // Follows the player's fuel and reads the price at each change; fuel equal to the price is
        // enough.
        level.IsEnoughFuel = Player.Fuel.Select(static fuel => fuel >= Daily.FuelPrice).ToReadOnlyReactiveProperty(false);
        player.RefreshPerformance();
        return level;
    }

    /// <summary>On the last day of a round: a boss whom the player has not met yet, the nearest tier first, and a truck of his brand.</summary>
    static (string Key, string OwnLook, string BossLook, bool IsBoss)? BossTrucks(AdditionalConfig rows)
    {
        var known = PlayerPreferencesSingleton.Instance.ShownHighStakesPaidTrucks;
        var best = Player.MaxUnlockedTierModel.CurrentValue?.Tier ?? CarTierEnum.TIER_1;
        int Distance(TrucksDataConfigServerData truck) => rows.TruckConfigServerDataMap[truck.ConfigKey].Tier - best;
        // Tiers up to the player's best come first, then the higher ones, each part by closeness.
        // With best tier 3, trucks of tiers 5, 2, 4 and 3 come out as 3, 2, 4, 5.
        var bosses = rows.TrucksData
            .Where(truck => Daily.AvailableBossesConfigKeys.Contains(truck.ConfigKey, StringComparer.OrdinalIgnoreCase)
                && rows.TruckConfigServerDataMap.ContainsKey(truck.ConfigKey))
            .OrderBy(truck => Distance(truck) > 0).ThenBy(truck => Math.Abs(Distance(truck))).ToList();
        // Once all available bosses have been met, the list starts over. This runs on ordinary
        // days too, since the day is checked only afterwards.
        if (bosses.TrueForAll(truck => known.Contains(truck.ConfigKey, StringComparer.OrdinalIgnoreCase)))
            known.Clear();
        if (!Daily.IsLastPeriodDay || bosses.Find(truck => !known.Contains(truck.ConfigKey, StringComparer.OrdinalIgnoreCase)) is not { } boss)
            return null;
        var brand = rows.TruckConfigServerDataMap[boss.ConfigKey].Brand;
        // Without a truck of his brand the day is like any other.
        if (rows.ShopTrucks.Find(row => (row.CanBuyForGold || row.CanBuyForSilver) && rows.TruckConfigServerDataMap.TryGetValue(row.ConfigKey, out var truck)
                && string.Equals(truck.Brand, brand, StringComparison.OrdinalIgnoreCase)) is not { } own)
            return null;
        // Reached only with both trucks found, so a boss without a matching shop truck isn't
        // marked as met.
        known.Add(boss.ConfigKey);
        return (boss.ConfigKey, own.PrefabName, boss.PrefabName, true);
    }

    /// <summary>
    /// Both looks come from the same truck here, unlike on a boss day, where the player's look is
    /// that of a shop truck of the boss's brand.
    /// </summary>
    static (string Key, string OwnLook, string BossLook, bool IsBoss)? FreeTruck(AdditionalConfig rows) =>
        DailyRaceTrucks.FreeTruckOf(rows, Daily.CurrentDay.CurrentValue) is { } truck
            ? (truck.ConfigKey, truck.PrefabName, truck.PrefabName, false) : null;
}
