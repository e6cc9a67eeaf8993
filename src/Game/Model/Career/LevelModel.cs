using Drayline.Config;
using Velmora.Helpers;

namespace Drayline.MVVM.Models;

/// <summary>
/// A race that the player can start. Whoever makes it also binds what the screens ask: won already, fuel, tier, lock.
/// </summary>
public sealed class LevelModel(string levelName, LevelInfo levelInfo, CarModel? competitor, CarModel? trailer, LevelTypeEnum levelType)
    : IModel, IDisposable
{
    CarModel? _competitor = competitor;
    Func<CarModel>? _makeCompetitor;
    CarModel? _player;

    public LevelModel(string levelName, LevelTypeEnum levelType)
        : this(levelName, new LevelInfo(), levelType)
    {
    }

    public LevelModel(string levelName, LevelInfo levelInfo, LevelTypeEnum levelType)
        : this(levelName, levelInfo, null, null, levelType)
    {
    }

    public LevelModel(string levelName, LevelInfo levelInfo, CarModel competitor, LevelTypeEnum levelType)
        : this(levelName, levelInfo, competitor, null, levelType)
    {
    }

    public string LevelName { get; set; } = levelName;

    public LevelInfo LevelInfo { get; set; } = levelInfo;

    /// <summary>After this race its boss truck is offered, once.</summary>
    public bool NeedToShowBossOffer { get; set; }

    /// <summary>The player has bought the boss truck and drives it in the rematch.</summary>
    public bool AcceptedBossOffer { get; set; }

    /// <summary>The truck that the race gives to the player, where it is not the player's own.</summary>
    public CarModel Player
    {
        get => _player ??= new CarModel(isNew: false);
        set => _player = value;
    }

    /// <summary>The opponent's truck. It is built when somebody looks: most races are never looked at.</summary>
    public CarModel Competitor
    {
        get => _competitor ??= _makeCompetitor?.Invoke() ?? new CarModel(isNew: false);
        set => _competitor = value;
    }

    public CarModel? Trailer { get; set; } = trailer;

    /// <summary>None for the first race of all and for tests.</summary>
    public RaceConfigServerData? RaceConfigServerData { get; set; }

    public LevelTypeEnum LevelType { get; } = levelType;

    /// <summary>Won at least once.</summary>
    public Value<bool> IsCompleted { get; } = new(false);

    /// <summary>The story race that opens this series race.</summary>
    public LevelModel? StoryLocked { get; set; }

    public ReadOnlyReactiveProperty<bool> IsStoryLocked { get; set; } = new Value<bool>(false);

    public ReadOnlyReactiveProperty<bool> IsEnoughFuel { get; set; } = new Value<bool>(true);

    /// <summary>The selected truck may enter.</summary>
    public ReadOnlyReactiveProperty<bool> IsNeededTier { get; set; } = new Value<bool>(true);

    public ReadOnlyReactiveProperty<bool> CanRestart { get; private set; } = new Value<bool>(true);

    /// <summary>A video may raise the prize.</summary>
    public ReadOnlyReactiveProperty<bool> RewardBonusAvailable { get; private set; } = new Value<bool>(true);

    public bool IsTruckNightLightsOn { get; set; }

    public bool IsTutorialGearChangeHelpNeeded { get; set; }

    public int FailedCount { get; set; }

    public bool IsFailed => FailedCount > 0;

    public bool IsDialogGreetingShowed { get; set; }

    /// <summary>Chooses the next thing that the boss says after a race.</summary>
    public int DialogEndRaceShowedCount { get; set; }

    public string? TournamentId { get; set; }

    public string? TournamentOpponentId { get; set; }

    public string? TournamentOpponentNick { get; set; }

    /// <summary>The name of its track.</summary>
    public string SceneName => (RaceConfigServerData?.SceneName ?? LevelInfo.SceneName) is { Length: > 0 } name ? name : "Festival";

    public RaceDistanceTypeEnum RaceDistanceType => RaceDistanceHelper.Calculate(RaceConfigServerData?.Distance ?? 0);

    /// <summary>Fails when the configuration does not know a truck of the race; the trucks before stay then.</summary>
    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        if (RaceConfigServerData?.Truck is { } truck)
        {
            var car = Find(truck.ConfigKey);
            _competitor = null;
            _makeCompetitor = () => Configured(new CarModel(truck, car, isNew: false));
        }
        else
            _competitor?.ApplyConfig(config, additionalConfig);

        if (RaceConfigServerData?.Trailer is { } trailerTruck)
            Trailer = new CarModel(trailerTruck, Find(trailerTruck.ConfigKey), isNew: false);
        Trailer?.ApplyConfig(config, additionalConfig);

        RewardBonusAvailable.Dispose();
        RewardBonusAvailable = LevelType is LevelTypeEnum.Ladder or LevelTypeEnum.Series
            ? Managers.Player?.IsTutorialFinished.ToReadOnlyReactiveProperty() ?? new Value<bool>(true)
            : new Value<bool>(false);
        CanRestart.Dispose();
        CanRestart = LevelType switch
        {
            LevelTypeEnum.DailyBattle or LevelTypeEnum.Tournament => new Value<bool>(false),
            LevelTypeEnum.Series => new Value<bool>(true),
            LevelTypeEnum.ZorereRadu =>
                IsCompleted.CombineLatest(Managers.Player!.ZorereRadu.CanRace, static (isWon, isOpen) => !isWon && isOpen).ToReadOnlyReactiveProperty(),
            _ when RaceConfigServerData is { } race =>
                IsCompleted.Select(isWon => !isWon && race.Tier != CarTierEnum.TIER_1).ToReadOnlyReactiveProperty(),
            _ => new Value<bool>(true),
        };

        CarInfo Find(string? key) => config.Cars.TryGetValue(key ?? "", out var car) && car is not null
            ? car
            : throw new InvalidDataException($"the given key {key} was not found in config cars database");

        CarModel Configured(CarModel car)
        {
            car.ApplyConfig(config, additionalConfig);
            return car;
        }
    }

    public void Dispose()
    {
        IsEnoughFuel.Dispose();
        RewardBonusAvailable.Dispose();
        CanRestart.Dispose();
    }
}

/// <summary>Something opens to the player once a certain story race is won. Both places count from 0.</summary>
public sealed class UnlockMoment(int tierIndex, int levelIndex)
{
    public int TierIndex { get; } = tierIndex;

    public int LevelIndex { get; } = levelIndex;

    public LevelModel? Level => Managers.Player.Tiers.ElementAtOrDefault(TierIndex)?.CareerLevels.ElementAtOrDefault(LevelIndex);

    public bool IsUnlocked => Level?.IsCompleted.Value ?? false;

    /// <summary>Who has to be beaten.</summary>
    public string RacerNameTerm => ProjectConstants.BossNameTerm(Level?.RaceConfigServerData?.Racer ?? "");
}
