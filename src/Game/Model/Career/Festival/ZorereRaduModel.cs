/*
 * Runs the festival round: its timing, its chain of races and its prizes. ApplyConfig supplies
 * races and prize rows and has to come before ApplyProfile, which loads the round, starts the
 * countdowns and follows the player's progress. StartRace builds both trucks and hands a level to
 * the frontend; FinishRace reports the result and, for a confirmed win, moves the chain on. The
 * position, the prizes won and the pop-up mark live in the local preferences, while the number of
 * wins is taken from the profile and raised here after each confirmed win.
 */
using Drayline.Config;
using Drayline.Economy;
using Drayline.Profiles;
using Drayline.Rewards;
using Drayline.Server;
using Drayline.Utils.Extensions;
using Velmora.Helpers;

namespace Drayline.MVVM.Models.FestivalEvent;

/// <inheritdoc cref="IZorereRaduModel"/>
public sealed class ZorereRaduModel : IZorereRaduModel
{
    /// <summary>
    /// Both places count from 0, so this is the third career race of the first tier.
    /// </summary>
    static readonly UnlockMoment _unlockMoment = new(0, 2);

    /// <summary>
    /// Each kind needs two looks, because the player drives one and the opponent gets the other.
    /// </summary>
    static readonly Dictionary<CarsType, string[]> _carsToPlay = new()
    {
        [CarsType.Military] = ["T1_Bulwark", "T1_Marshal_Police"],
        [CarsType.Retro] = ["T1_Pellbrook_1949", "T1_Cardale_1948"],
        [CarsType.Cabover] = ["T1_Talvik_Cab", "T1_Fenwick_F-Cab_2018"],
        [CarsType.Firetruck] = ["T1_Pumper_Fire", "T1_Ladder_II_Fire"],
    };

    readonly IPlayerModelService _player;
    readonly IPlayerFrontend _frontend;
    readonly List<GuaranteedPrize> _guaranteedPrizes = [];
    readonly Value<int> _racesWon = new(0);
    readonly Value<TimeSpan> _startAfter = new(TimeSpan.Zero), _finishAfter = new(TimeSpan.Zero);
    readonly Value<bool> _isAvailable = new(false);
    /// <summary>
    /// Replaced with each profile, since a disposed SerialDisposable at once disposes whatever is
    /// assigned to it later.
    /// </summary>
    SerialDisposable _countDowns = new();
    Profile? _profile;
    (string Id, int Start, int Finish) _round;
    List<TutorialConfigServerData> _races = [];
    FestivalPosition _position = new();
    /// <summary>
    /// Remembered from StartRace so that FinishRace switches the truck of the right kind.
    /// </summary>
    CarsType _startedWith;
    LevelModel? _level;
    Config.Config _config = null!;
    AdditionalConfig _additionalConfig = null!;

    public ZorereRaduModel(IPlayerModelService player, IPlayerFrontend frontend)
    {
        (_player, _frontend) = (player, frontend);
        // The finish is tested first. Both times begin at zero, so the state is Finished until a
        // round is applied. With 2 hours to the start and 7 days to the finish it is Comming; once
        // the start reaches zero it is Active.
        State = _startAfter.CombineLatest(_finishAfter, static (start, finish) =>
            finish <= TimeSpan.Zero ? EventState.Finished : start <= TimeSpan.Zero ? EventState.Active : EventState.Comming)
            .ToReadOnlyReactiveProperty();
        // The race list is read whenever the state or the time left changes. The time left must
        // exceed the loading time, not merely equal it.
        CanRace = State.CombineLatest(_finishAfter, (state, left) =>
            state == EventState.Active && left.TotalSeconds > TierTournamentModel.LoadingTime && _races.Count > 0).ToReadOnlyReactiveProperty();
    }

    public ReadOnlyReactiveProperty<EventState> State { get; }
    public ReadOnlyReactiveProperty<bool> IsAvailable => _isAvailable;
    public ReadOnlyReactiveProperty<TimeSpan> StartAfter => _startAfter;
    public ReadOnlyReactiveProperty<TimeSpan> FinishAfter => _finishAfter;
    public ReadOnlyReactiveProperty<bool> CanRace { get; }
    public IReadOnlyList<GuaranteedPrize> GuaranteedPrizes => _guaranteedPrizes;
    public int RaceCashReward { get; private set; }
    public int RaceCost { get; private set; }
    public RaceDistanceTypeEnum RaceDistance => RaceDistanceHelper.Calculate(CurrentRace is { } race ? DistanceOf(race) : 0);
    public string SelectedCarToRace { get; private set; } = "";

    public Difficulty RaceDifficulty
    {
        get
        {
            if (CurrentRace is not { } race)
                return Difficulty.Easy;
            // The kind decides only the looks, so any kind would give the same difficulty.
            var (own, other) = CreateTrucks(race, CarsType.Military);
            return DifficultyHelper.Calculate(_config, own.CurrentPPIndex.Value, other.CurrentPPIndex.Value, other.Tier);
        }
    }

    /// <summary>
    /// The comparison relies on the order of EventState. If Comming was shown and the state is now
    /// Active, the pop-up is due again; if Active was shown, it is not.
    /// </summary>
    public bool NeedToShowPopUp => _isAvailable.Value && State.CurrentValue != EventState.Finished
        && !(Enum.TryParse<EventState>(Preferences.ZorereRaduPopUpShownOnState.Value, out var shown) && shown >= State.CurrentValue);

    TutorialConfigServerData? CurrentRace => _races.ElementAtOrDefault(_position.CurrentRace);

    static PlayerPreferencesSingleton Preferences => PlayerPreferencesSingleton.Instance;

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        (_config, _additionalConfig) = (config, additionalConfig);
        (RaceCost, RaceCashReward) = (additionalConfig.Globals.ZorereRadu2021Fuel, additionalConfig.Globals.RewardSilver);
        // Runs after the assignment above, because it reads the prize rows from _additionalConfig.
        MakePrizes();
        // CreateTrucks looks up both trucks in config.Cars directly and would throw on an unknown
        // key, so such races are dropped. The saved position counts within this filtered list.
        _races = (additionalConfig.ZorereRadu2021Races ?? [])
            .FindAll(race => config.Cars.ContainsKey(race.PlayerTruck) && config.Cars.ContainsKey(race.OpponentTruck));
    }

    /// <summary>Follows the profile; the result ends that.</summary>
    public IDisposable ApplyProfile(Profile profile)
    {
        _countDowns.Dispose();
        (_profile, _countDowns) = (profile, new());
        ApplyRound(profile.Events.ZorereRadu2021);
        var isWon = _unlockMoment.Level?.IsCompleted ?? Observable.Return(false);
        // When the number of garages changes, the truck counts of all garages are merged anew, and
        // Switch drops the previous set. A truck gained in any garage thus leads to MakePrizes.
        var trucks = _player.Garages.ObserveCount
            .Select(_ => Observable.Merge(_player.Garages.Select(static garage => garage.Cars.ObserveCount))).Switch();
        return Disposable.Combine(
            _countDowns,
            isWon.Subscribe(won => _isAvailable.Value = won),
            _player.MaxUnlockedTierModel.AsUnitObservable().Merge(trucks.AsUnitObservable()).Subscribe(_ => MakePrizes()));
    }

    /// <summary>A round may begin while the game runs.</summary>
    public void ApplyProfileChanges(Profile profile)
    {
        var round = profile.Events.ZorereRadu2021;
        // Only the profile being followed counts, and a round with the same id and times is left
        // alone, so its countdowns keep running.
        if (profile == _profile && (round.EventID, round.StartTime, round.FinishTime) != _round)
            ApplyRound(round);
    }

    public void StartRace(CarsType carsType)
    {
        // Does nothing if the festival closed in the meantime or no race is left in the list.
        if (!CanRace.CurrentValue || CurrentRace is not { } race)
            return;
        var (own, other) = CreateTrucks(race, carsType);
        (_startedWith, SelectedCarToRace) = (carsType, own.PrefabName);
        var place = _config.Levels.Find(level => level.SceneName == race.SceneName) ?? new LevelInfo { SceneName = race.SceneName };
        // The level before is released only once a new race really starts, which ends its fuel and
        // restart bindings.
        _level?.Dispose();
        _level = new LevelModel(race.SceneName, place, other, LevelTypeEnum.ZorereRadu)
        {
            Player = own,
            RaceConfigServerData = new RaceConfigServerData
            {
                Fuel = RaceCost,
                Reward = { [ResourceTypeEnum.Silver] = RaceCashReward },
                SceneName = race.SceneName,
                Distance = DistanceOf(race),
            },
            IsTruckNightLightsOn = place.IsTruckNightLightsOn,
            IsEnoughFuel = _player.Fuel.Select(fuel => fuel >= RaceCost).ToReadOnlyReactiveProperty(),
        };
        // Must follow the initializer: LevelModel looks there for a truck to build, finds none and
        // keeps the opponent made above. The call also sets whether the race can be restarted.
        _level.ApplyConfig(_config, _additionalConfig);
        _frontend.StartRace(_level);
    }

    public async Task<(bool Success, RaceFinishWithChestContainsResponse? Response)> FinishRace(
        string truckPrefabName, bool win, IReadOnlyDictionary<EarningType, int> earnings)
    {
        var (averageFps, deviation) = _frontend.RaceFrameRate;
        var hardware = SystemInfoUtils.GetShortHardwareInfoStringJson();
        var (_, response) = await Backend.ZorereRadu2021Finish(truckPrefabName, win, earnings, averageFps, deviation, hardware).SuppressThrow();
        // When the report fails there is no response, so the position, the wins and the prizes
        // stay as they were.
        if (response is not null && win && _races.Count > 0)
        {
            _position.Win(_startedWith, _races.Count);
            Preferences.ZorereRadu2021.Value = _position.ToString();
            // Raised before the prize is stored, as the new total is its key: the fifth win saves
            // under 5, where MakePrizes looks for the prize that falls due at 5 wins.
            _racesWon.Value++;
            if (response.Contains is { } prize && prize.ToCollectibles().Count > 0)
                Preferences.ZorereRadu2021Prizes[_racesWon.Value] = prize;
        }
        return (response is not null, response);
    }

    public void PopUpShown() => Preferences.ZorereRaduPopUpShownOnState.Value = State.CurrentValue.ToString();

    /// <summary>They grow with the highest open tier, and a truck is one that the player lacks. What was won stays what it was.</summary>
    void MakePrizes()
    {
        var tier = _player.MaxUnlockedTierModel.CurrentValue?.Tier ?? CarTierEnum.TIER_1;
        // Passed on only for prizes still ahead. One already reached but not stored is made with
        // an empty list, so the trucks owned now do not alter it.
        string[] garage = [.. _player.Trucks.Select(static truck => truck.ConfigKey)];
        // Each prize subscribes to _racesWon, so the old ones must be disposed before they are
        // dropped.
        _guaranteedPrizes.ForEach(static prize => prize.Dispose());
        _guaranteedPrizes.Clear();
        foreach (var row in _additionalConfig.ZorereRadu2021Rewards ?? [])
        {
            // Goals add up along the rows. With rows of 3 and 5 wins, the second prize falls due
            // at 8, and after 6 wins it stands at 3 of 5.
            var winsBefore = _guaranteedPrizes.Sum(static prize => prize.Goal);
            var wins = winsBefore + row.RacesToWin;
            // Earlier versions kept nothing of what was won, and gave the first truck of the tier to everybody.
            if (!Preferences.ZorereRadu2021Prizes.TryGetValue(wins, out var prize))
                prize = Presents.OfFestival(_additionalConfig, row.Reward, tier, wins > _racesWon.Value ? garage : []);
            _guaranteedPrizes.Add(new GuaranteedPrize(prize.ToCollectibles(), row.RacesToWin, _racesWon, winsBefore));
        }
    }

    void ApplyRound(ZorereRaduEvent2021 round)
    {
        _round = (round.EventID, round.StartTime, round.FinishTime);
        // A new round id clears the saved position, the pop-up mark and the stored prizes. This
        // comes before the position is read, so nothing carries over from the last round.
        if (Preferences.ZorereRadu2021Round.Value != round.EventID)
        {
            Preferences.ZorereRadu2021Round.Value = round.EventID;
            Preferences.ZorereRadu2021.Value = Preferences.ZorereRaduPopUpShownOnState.Value = "";
            Preferences.ZorereRadu2021Prizes.Clear();
        }
        // Read sends a position at or beyond the number of races back to the first race, so the
        // races must already be loaded.
        _position = FestivalPosition.Read(Preferences.ZorereRadu2021.Value, _races.Count);
        // Set before MakePrizes, which compares each prize with this count.
        _racesWon.Value = round.RacesWon;
        MakePrizes();
        var clock = Core.Services.ClientServerTimer;
        // Assigning here disposes the countdowns of the round before, so they no longer write to
        // the two times.
        _countDowns.Disposable = Disposable.Combine(
            clock.CountDown(round.StartTime, left => _startAfter.Value = left),
            clock.CountDown(round.FinishTime, left => _finishAfter.Value = left));
    }

    static int DistanceOf(TutorialConfigServerData race) => (int)MathF.Round(race.Distance);

    /// <summary>The race says how the trucks drive, the kind only how they look.</summary>
    (CarModel Own, CarModel Other) CreateTrucks(TutorialConfigServerData race, CarsType kind)
    {
        // The player gets the look that did not win last, the opponent the other: if index 1 won,
        // the player drives 0 and the opponent 1.
        var (looks, own) = (_carsToPlay[kind], _position.NextTruck(kind));
        return (Create(race.PlayerTruck, looks[own], race.PlayerStars, race.PlayerUpgradesData),
            Create(race.OpponentTruck, looks[1 - own], race.OpponentStars, race.OpponentUpgradesData));

        CarModel Create(string key, string look, int stars, Dictionary<CarComponentTypeEnum, int> upgrades)
        {
            var truck = new CarModel(new TruckServerData { ConfigKey = key, PrefabName = look, Stars = stars, Upgrades = upgrades }, _config.Cars[key], isNew: false)
            {
                CarName = Translation.Text(kind.ToTerm()),
            };
            truck.ApplyConfig(_config, _additionalConfig);
            // Comes after the configuration is applied, and RaceDifficulty reads the performance
            // index of the finished truck.
            truck.RefreshPerformance();
            return truck;
        }
    }
}
