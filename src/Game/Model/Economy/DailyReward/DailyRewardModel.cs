using Drayline.Config;
using Drayline.Profiles;
using Drayline.Server;

namespace Drayline.MVVM.Models;

/// <summary>The calendar with a present for each day on which the player comes. The backend keeps it; this mirrors it.</summary>
public sealed class DailyRewardModel(IPlayerBackend backend) : IModel
{
    readonly Value<int> _dayIndex = new(0);
    readonly Value<bool> _available = new(false);
    readonly Value<TimeSpan> _next = new(TimeSpan.Zero);
    readonly Subject<Unit> _daysChanged = new();
    PossibleReward[] _calendar = [];

    /// <summary>From 0. It moves on at the midnight after a claim.</summary>
    public ReadOnlyReactiveProperty<int> DayIndex => _dayIndex;

    public ReadOnlyReactiveProperty<bool> Available => _available;

    /// <summary>Until the next day begins; negative once the moment has passed.</summary>
    public ReadOnlyReactiveProperty<TimeSpan> Next => _next;

    public IReadOnlyList<RewardDay> Days { get; private set; } = [];

    /// <summary>An answer has brought the calendar anew, as it does for a new week.</summary>
    public Observable<Unit> DaysChanged => _daysChanged;

    /// <summary>Set by the tutorial: the question about notifications follows the next claim.</summary>
    public bool JustTookFirstReward { get; set; }

    /// <summary>The home screen has had its one chance to offer the reward.</summary>
    public bool IsHandledAtCurrentSession { get; set; }

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig) { }

    /// <summary>Follows the profile; the result ends that.</summary>
    public IDisposable ApplyProfile(Profile profile)
    {
        var reward = profile.DailyReward;
        var clock = Core.Services.ClientServerTimer;
        var nextDay = new SerialDisposable();
        IsHandledAtCurrentSession = false;
        ApplyProfileChanges(profile);
        return new CompositeDisposable
        {
            reward.DayIndexReactive.Subscribe(day => _dayIndex.Value = day),
            reward.AvailableReactive.Subscribe(isAvailable => _available.Value = isAvailable),
            clock.CountDown(reward.NextReactive, left => _next.Value = left),
            nextDay,

            // At 0 the server has not named a day yet.
            reward.NextReactive.Where(static stamp => stamp != 0).Subscribe(stamp => nextDay.Disposable =
                clock.AskWhenDue(stamp, () => backend.RenewDailyReward().RunLogged())),
        };
    }

    public void ApplyProfileChanges(Profile profile)
    {
        var rewards = profile.DailyReward.List ?? [];
        if (rewards.SequenceEqual(_calendar))
            return;
        _calendar = [.. rewards];
        var old = Days;
        var state = _available.CombineLatest(_dayIndex, static (isAvailable, day) => (isAvailable, day));
        Days = [.. _calendar.Select((reward, day) => new RewardDay(state, reward, day, day == _calendar.Length - 1))];
        _daysChanged.OnNext(Unit.Default);
        foreach (var day in old)
            day.Dispose();
    }

    /// <summary>No answer is no success.</summary>
    public async Task<(bool Success, ProfileAndChestContainsResponse? Response)> TakeDailyReward()
    {
        var (_, response) = await Backend.TakeDailyReward().SuppressThrow();
        return (response is not null, response);
    }
}
