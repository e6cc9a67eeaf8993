using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.MVVM.Models;

/// <summary>One race a day in a truck that is lent. The prizes follow a round of six days; on the last one a boss drives.</summary>
public sealed class DailyRaceModel(IPlayerModelService player, IPlayerBackend backend) : IModel
{
    public const int DAILY_RACE_SERIES_PERIOD = 6;

    readonly Value<bool> _isUnlocked = new(false), _isAvailable = new(false);
    readonly Value<int> _secondsToNext = new(0), _currentDay = new(0);
    CompositeDisposable _bindings = [];

    public ReadOnlyReactiveProperty<bool> IsUnlocked => _isUnlocked;

    /// <summary>Today's race is still to be driven.</summary>
    public ReadOnlyReactiveProperty<bool> IsAvailable => _isAvailable;
    public ReadOnlyReactiveProperty<int> SecondsToNext => _secondsToNext;
    public ReadOnlyReactiveProperty<int> CurrentDay => _currentDay;

    /// <summary>The player has seen its mark on the map appear.</summary>
    public ReadOnlyReactiveProperty<bool> ShownNewMarkNotification => PlayerPreferencesSingleton.Instance.ShownNewDailyRaceMarkNotification;

    public DailyRaceServerData ServerData { get; private set; } = new();
    public int FuelPrice { get; private set; }

    /// <summary>The second story race opens it.</summary>
    public UnlockMoment DailyRaceUnlockMoment { get; } = new(0, 1);

    public string UnlockRacerNameTerm => DailyRaceUnlockMoment.RacerNameTerm;

    public List<ChestContains> Rewards => ServerData.List;
    public List<string> AvailableBossesConfigKeys => ServerData.AvailableBossesConfigKeys;
    public int CurrentRewardIndex => RewardIndex(_currentDay.Value);
    public bool IsLastPeriodDay => CurrentRewardIndex == DAILY_RACE_SERIES_PERIOD - 1;

    /// <summary>A round that lacks days pays nothing on them.</summary>
    public ChestContains CurrentReward => Rewards.ElementAtOrDefault(CurrentRewardIndex) ?? new ChestContains();

    public static int RewardIndex(int day) => day % DAILY_RACE_SERIES_PERIOD;

    public void MarkNewMarkNotificationShown() => PlayerPreferencesSingleton.Instance.ShownNewDailyRaceMarkNotification.Value = true;

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig) => FuelPrice = additionalConfig.Globals.HighStakesFuel;

    /// <summary>Follows the profile; the result ends that.</summary>
    public IDisposable ApplyProfile(Profile profile)
    {
        _bindings.Dispose();
        _bindings = [];
        ServerData = profile.HighStakes;
        if (DailyRaceUnlockMoment.Level is { } level)
            _bindings.Add(level.IsCompleted.CombineLatest(player.IsTutorialFinished, static (isWon, isTaught) => isWon && isTaught)
                .Subscribe(isOpen => _isUnlocked.Value = isOpen));
        _bindings.Add(ServerData.AvailableReactive.Subscribe(value => _isAvailable.Value = value));
        _bindings.Add(ServerData.DayReactive.Subscribe(value => _currentDay.Value = value));
        var clock = Core.Services.ClientServerTimer;
        _bindings.Add(clock.CountDown(ServerData.NextTimeStamp, left => _secondsToNext.Value = left.WholeSeconds()));
        var nextDay = new SerialDisposable().AddTo(_bindings);
        // At 0 the server has not named a day yet.
        _bindings.Add(ServerData.NextTimeStamp.Where(static stamp => stamp != 0).Subscribe(stamp => nextDay.Disposable =
            clock.AskWhenDue(stamp, () => backend.RenewDailyRace().RunLogged())));
        return _bindings;
    }
}
