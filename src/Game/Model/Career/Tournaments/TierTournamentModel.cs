using Drayline.Config;
using Drayline.Profiles;
using Drayline.Server;
using Newtonsoft.Json;

namespace Drayline.MVVM.Models;

/// <summary>
/// The tournament of one tier: the one that the player has entered, until its reward is taken, else the one that is open. It is raced,
/// then counted, then its reward waits for a while.
/// </summary>
public sealed class TierTournamentModel(CarTierEnum tier, DailyTournamentsModel tournaments, IPlayerModelService player) : IModel
{
    /// <summary>Seconds by which racing closes early, so that a race that is loading still gets its start.</summary>
    public const int LoadingTime = 30;

    readonly Value<int> _serverTimerFinish = new(0), _serverCooldownTimerFinish = new(0), _serverTimerExpireFinish = new(0);
    readonly Value<bool> _isCooldown = new(false);
    readonly Subject<Unit> _isUpdated = new();
    SerialDisposable _countDowns = new();
    CompositeDisposable _compositeDisposable = [];
    DailyTournamentInfoServerData _serverConfigData;
    DailyTournamentServerData _registeredServerData;
    List<DailyTournamentPlayer> _playersOrder = [];
    LevelModel _levelModel = null!;
    Config.Config _config = null!;
    AdditionalConfig _additionalConfig = null!;

    public CarTierEnum Tier { get; } = tier;

    /// <summary>Each row is for the places from the row before up to, and without, its own position.</summary>
    public IReadOnlyList<DailyTournamentsReward> Rewards { get; private set; } = [];

    /// <summary>What one race costs.</summary>
    public int Fuel { get; private set; }

    /// <summary>Racing is closed.</summary>
    public ReadOnlyReactiveProperty<bool> IsCooldown => _isCooldown;

    /// <summary>Seconds until racing closes.</summary>
    public ReadOnlyReactiveProperty<int> ServerCooldownTimerFinish => _serverCooldownTimerFinish;

    /// <summary>Seconds until the results are final.</summary>
    public ReadOnlyReactiveProperty<int> ServerTimerFinish => _serverTimerFinish;

    /// <summary>Seconds until the reward is lost.</summary>
    public ReadOnlyReactiveProperty<int> ServerTimerExpireFinish => _serverTimerExpireFinish;

    /// <summary>Another tournament has come, or the player's entry has changed.</summary>
    public Observable<Unit> IsUpdated => _isUpdated;

    public bool IsRegisteredInTournament => _registeredServerData != default;
    public bool IsFinished => _serverTimerFinish.Value < 1;
    public bool IsAlreadyRewarded => _registeredServerData.Rewarded;
    public bool IsRewardWaiting => IsFinished && Id is not null && Time > 0 && !IsAlreadyRewarded && _serverTimerExpireFinish.Value > 0;

    /// <summary>The open tournament's prize was taken while the device's clock was ahead. It stays closed to the player.</summary>
    public bool IsPrizeTaken { get; private set; }

    /// <summary>Results of different versions cannot be compared, so a tournament is raced with the one that entered it.</summary>
    public bool IsMatchVersion => _registeredServerData.Version == GameVersion.Number;

    public string? Id => _registeredServerData.ID;

    /// <summary>The player's best time in milliseconds; 0 for none.</summary>
    public int Time => _registeredServerData.Time;

    /// <summary>In lower case.</summary>
    public List<string> Brands => Lower(Effective.Brand);

    /// <summary>In lower case. Where there are any, they count in place of the brands.</summary>
    public List<string> TrucksKeys => Lower(Effective.ConfigKey);

    public List<string> Trailers => [.. Effective.TrailerPrefabName ?? []];
    public string? SceneName => Effective.SceneName;
    public int Distance => Effective.Distance;

    /// <summary>Everybody with a result, the best first.</summary>
    public IReadOnlyList<DailyTournamentPlayer> PlayersOrdered => _playersOrder;

    public bool HasPlayers => _playersOrder.Count > 0;

    DailyTournamentInfoServerData Effective => _registeredServerData is var own && IsRegisteredInTournament
        ? new()
        {
            Brand = own.Brand,
            ConfigKey = own.ConfigKey,
            TrailerPrefabName = own.TrailerPrefabName,
            Distance = own.Distance,
            StartTime = own.StartTime,
            CooldownTime = own.CooldownTime,
            FinishTime = own.FinishTime,
            SceneName = own.SceneName,
            Tier = own.Tier,
        }
        : _serverConfigData;

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        (_config, _additionalConfig) = (config, additionalConfig);
        Rewards = additionalConfig.DailyTournamentsRewards.FindAll(row => row.Tier == Tier);
        Fuel = additionalConfig.Globals.DailyTournamentFuel;
    }

    /// <summary>Follows the profile; the result ends that.</summary>
    public IDisposable ApplyProfile(Profile profile)
    {
        _compositeDisposable.Dispose();
        (_serverConfigData, _registeredServerData, _playersOrder) = (default, default, []);
        _levelModel = new LevelModel("", LevelTypeEnum.Tournament)
        {
            RaceConfigServerData = new RaceConfigServerData { Fuel = Fuel, Tier = Tier },
            IsEnoughFuel = profile.Fuel.CountReactive.Select(count => count >= Fuel).ToReadOnlyReactiveProperty(),
        };
        _compositeDisposable = [_countDowns = new(), _levelModel];
        StartCountDowns();
        return _compositeDisposable;
    }

    public void ApplyProfileChanges(Profile profile)
    {
        var announced = PlayerPreferencesSingleton.Instance.ShownFinishedTournamentNotifications;
        foreach (var gone in announced.Where(id => !profile.DailyTournaments.Exists(own => own.ID == id)).ToArray())
            announced.Remove(gone);
        var open = profile.DailyTournamentsInfoCurrent.Find(info => info.Tier == (int)Tier);
        IsPrizeTaken = profile.DailyTournaments.Exists(own => own.Tier == (int)Tier && own.Rewarded && own.StartTime == open.StartTime);
        UpdateInfo(
            open,
            profile.DailyTournaments.Find(own => own.Tier == (int)Tier && !own.Rewarded));
    }

    public void UpdateInfo(DailyTournamentInfoServerData info, DailyTournamentServerData registration)
    {
        if (IsSame(info, _serverConfigData) && IsSame(registration, _registeredServerData))
            return;
        if (registration.ID != Id)
            _playersOrder = [];
        (_serverConfigData, _registeredServerData) = (info, registration);
        StartCountDowns();
        _isUpdated.OnNext(Unit.Default);
    }

    /// <summary>The backend has sorted them.</summary>
    public void SetPlayers(IEnumerable<DailyTournamentPlayer> players) => _playersOrder = [.. players.Where(static one => one is { Time: > 0 })];

    /// <summary>From 0; none for somebody without a result.</summary>
    public int? PlaceOf(string? userId) => _playersOrder.FindIndex(one => one.UserID == userId) is >= 0 and var place ? place : null;

    /// <summary>Whoever stands one place higher; for the leader, the leader's own best race.</summary>
    public DailyTournamentPlayer? GetOpponent(string? userId) => PlaceOf(userId) is { } place ? _playersOrder[Math.Max(0, place - 1)] : null;

    public bool Admits(CarInfo truck) => TournamentEntry.Admits(truck, Tier, Brands, TrucksKeys);

    /// <summary>The next race. Its opponent is a recorded one, or the computer where there is none that can be raced.</summary>
    public LevelModel GetLevelModel()
    {
        var opponent = GetOpponent(Managers.Profiles.Current?.ID);
        var recorded = opponent?.ReadTruck();
        var race = _levelModel.RaceConfigServerData!;
        (race.Distance, race.SceneName, race.Truck) = (Distance, SceneName ?? "", recorded ?? Substitute());
        _levelModel.LevelName = race.SceneName;
        _levelModel.LevelInfo = _config.Levels.Find(level => level.SceneName == SceneName) ?? new LevelInfo { SceneName = race.SceneName };
        _levelModel.IsTruckNightLightsOn = _levelModel.LevelInfo.IsTruckNightLightsOn;
        _levelModel.TournamentId = Id;
        _levelModel.TournamentOpponentId = recorded is null ? "" : opponent!.UserID;
        _levelModel.TournamentOpponentNick = recorded is null ? "" : opponent!.Nickname;
        _levelModel.Trailer = CreateTrailer();
        _levelModel.ApplyConfig(_config, _additionalConfig);
        _levelModel.Competitor.RefreshPerformance();
        return _levelModel;
    }

    /// <summary>None on a day without one, and for one that the configuration does not know.</summary>
    public CarModel? CreateTrailer()
    {
        if (Trailers is not [{ } key, ..] || _config.Cars.GetValueOrDefault(key) is not { } info)
            return null;
        var trailer = new CarModel(key, key, info, isNew: false, stars: 1);
        trailer.ApplyConfig(_config, _additionalConfig);
        return trailer;
    }

    public override string ToString() =>
        $"configData: {(_serverConfigData == default ? "default" : JsonConvert.SerializeObject(_serverConfigData))}, "
        + $"registeredData: {(IsRegisteredInTournament ? JsonConvert.SerializeObject(_registeredServerData) : "default")}";

    /// <summary>The player's own kind of truck, as strong as that of the tier's second series race.</summary>
    TruckServerData Substitute()
    {
        var own = player.SelectedCarModel.CurrentValue ?? throw new InvalidOperationException("A tournament race needs a selected truck.");
        var series = player.SelectedTierModel.Value?.SeriesLevels.ElementAtOrDefault(1)?.RaceConfigServerData?.Truck;
        return new TruckServerData { ConfigKey = own.ConfigKey, PrefabName = own.PrefabName, Stars = 1, Upgrades = new(series?.Upgrades ?? []) };
    }

    void StartCountDowns()
    {
        var (clock, times) = (Core.Services.ClientServerTimer, Effective);
        var expiry = Time > 0 ? _registeredServerData.ExpireTime : times.FinishTime;
        var running = new CompositeDisposable();
        _countDowns.Disposable = running;

        // Whoever hears of one count-down may read the others, so all are set before the finish is told.
        running.Add(IsRegisteredInTournament ? clock.CountDown(expiry, left => _serverTimerExpireFinish.Value = left.WholeSeconds()) : NeverExpire());
        running.Add(clock.CountDown(times.FinishTime, left => _serverTimerFinish.Value = left.WholeSeconds()));
        running.Add(clock.CountDown(times.CooldownTime - LoadingTime, left =>
        {
            _serverCooldownTimerFinish.Value = left.WholeSeconds();
            _isCooldown.Value = left.WholeSeconds() < 1;
        }));

        running.Add(clock.AskWhenDue(_serverConfigData.FinishTime, () => tournaments.RefreshNewTournamentsInfo().RunLogged()));
        if (!IsRegisteredInTournament)
            return;
        running.Add(clock.AskWhenDue(expiry, () => tournaments.RefreshNewTournamentsRegistered().RunLogged()));

        // An entry that has won nothing ends with its tournament.
        running.Add(_serverTimerFinish.Pairwise().Where(static left => left.Current == 0)
            .Subscribe(_ => tournaments.RefreshNewTournamentsRegistered().RunLogged()));
    }

    IDisposable NeverExpire()
    {
        _serverTimerExpireFinish.Value = (int)TimeSpan.FromDays(365).TotalSeconds;
        return Disposable.Empty;
    }

    // The records' own comparison takes two lists with the same entries for different.
    static bool IsSame<T>(T one, T other) where T : struct, IEquatable<T> =>
        one.Equals(other) || JsonConvert.SerializeObject(one) == JsonConvert.SerializeObject(other);

    static List<string> Lower(List<string>? names) => [.. (names ?? []).OfType<string>().Select(static name => name.ToLowerInvariant())];
}
