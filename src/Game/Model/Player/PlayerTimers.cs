using Drayline.Config;
using Drayline.Economy;
using Drayline.Profiles;
using Velmora.Services.ClientServer;

namespace Drayline.MVVM.Models;

/// <summary>
/// The stamps of a profile as count-downs, and what happens by itself when they run out: fuel comes back, new daily quests are
/// asked for, and the quest for played time completes. All of it runs on real time, which no slow motion touches.
/// </summary>
sealed class PlayerTimers : IDisposable
{
    static readonly TimeSpan oneSecond = TimeSpan.FromSeconds(1);

    readonly CompositeDisposable subscriptions = [];
    readonly Profile profile;
    readonly IClientServerTimer clock;
    readonly IPlayerBackend backend;
    readonly PlayerPreferencesSingleton preferences = PlayerPreferencesSingleton.Instance;
    readonly Value<int> secondsToNextFuel = new(0);
    readonly Value<int> secondsToMaxFuel = new(0);
    readonly Value<int> secondsToNextFreeChest = new(0);
    readonly Value<int> secondsToNextAdChest = new(0);
    readonly Value<TimeSpan> toNextDailyQuestsReset = new(TimeSpan.Zero);
    readonly SerialDisposable overdueQuests = new();
    readonly SerialDisposable playTimeQuest = new();

    public PlayerTimers(Profile profile, IClientServerTimer clock, IPlayerBackend backend, Func<bool> isPaused)
    {
        this.profile = profile;
        this.clock = clock;
        this.backend = backend;

        Refill();
        CountDown(profile.Fuel.NextReactive, ShowFuel);
        CountDown(profile.FreeChestNextReactive, left => secondsToNextFreeChest.Value = WholeSeconds(left));
        CountDown(profile.AdChestNextReactive, left => secondsToNextAdChest.Value = WholeSeconds(left));
        subscriptions.Add(profile.Fuel.CountReactive.CombineLatest(
                secondsToNextFuel, static (count, seconds) => FuelRefill.SecondsToFull(ConfigManager.FuelConfig, count, seconds))
            .Subscribe(seconds => secondsToMaxFuel.Value = seconds));

        subscriptions.Add(Observable.Interval(oneSecond, Platform.Clock.RealTime)
            .Where(_ => !isPaused())
            .Subscribe(_ => preferences.PlayingTime.Value += oneSecond));
        subscriptions.Add(preferences.NextDayTimeStamp.Skip(1).Subscribe(_ => BeginDay()));
        subscriptions.Add(overdueQuests);
        subscriptions.Add(playTimeQuest);
        CountDown(profile.DailyQuestsNextReactive, left => toNextDailyQuestsReset.Value = left);
        subscriptions.Add(profile.DailyQuestsNextReactive.Subscribe(FollowQuests));
    }

    public ReadOnlyReactiveProperty<int> SecondsToNextFuel => secondsToNextFuel;

    public ReadOnlyReactiveProperty<int> SecondsToMaxFuel => secondsToMaxFuel;

    public ReadOnlyReactiveProperty<int> SecondsToNextFreeChest => secondsToNextFreeChest;

    public ReadOnlyReactiveProperty<int> SecondsToNextAdChest => secondsToNextAdChest;

    public ReadOnlyReactiveProperty<TimeSpan> ToNextDailyQuestsReset => toNextDailyQuestsReset;

    public void Dispose() => subscriptions.Dispose();

    static int WholeSeconds(TimeSpan left) => (int)Math.Clamp(Math.Ceiling(left.TotalSeconds), 0, int.MaxValue);

    // Each stamp from the backend starts a new count-down, also when it is the same as before.
    void CountDown(ReactiveProperty<int> stamps, Action<TimeSpan> show)
    {
        var running = new SerialDisposable();
        subscriptions.Add(running);
        subscriptions.Add(stamps.Subscribe(stamp =>
        {
            var left = clock.GetReactiveDelta(stamp);
            var shown = Disposable.Combine(left, left.Subscribe(show));
            // A refill moves the stamp at once; then the next count-down runs already.
            if (stamps.Value == stamp)
                running.Disposable = shown;
            else
                shown.Dispose();
        }));
    }

    void ShowFuel(TimeSpan left)
    {
        secondsToNextFuel.Value = WholeSeconds(left);
        if (left < TimeSpan.Zero)
            Refill();
    }

    // All refills that are due in one go. A moved stamp starts its own count-down.
    void Refill()
    {
        int count = profile.Fuel.Count, next = profile.Fuel.Next;
        FuelRefill.CatchUp(ConfigManager.FuelConfig, clock.CalculateAdd(0), ref count, ref next);
        if (count == profile.Fuel.Count)
            return;
        profile.Fuel.Count = count;
        if (next != profile.Fuel.Next)
            profile.Fuel.Next = next;
    }

    void BeginDay()
    {
        preferences.ShownChallengeNotifications.Clear();
        preferences.PlayingTime.Value = TimeSpan.Zero;
    }

    void FollowQuests(int stamp)
    {
        preferences.NextDayTimeStamp.Value = stamp;

        var left = clock.GetReactiveDelta(stamp);
        overdueQuests.Disposable = Disposable.Combine(left, left.Pairwise().Subscribe(pair =>
        {
            // At the moment itself, and every ten seconds as long as no new day has come.
            var isMoment = pair.Previous > TimeSpan.Zero || Math.Abs((long)pair.Current.TotalSeconds) % 10 == 9;
            if (isMoment && pair.Current <= TimeSpan.Zero)
                _ = backend.RenewDailyQuests().SuppressThrow(caller: nameof(PlayerModelService.ApplyProfile));
        }));

        playTimeQuest.Disposable = preferences.PlayingTime
            .Select(played => (Played: played, Quest: profile.DailyQuests?.Find(quest => quest.Type == DailyQuestType.PlayTime)))
            .Where(now => !profile.IsNew && now.Quest is { Completed: false } quest && now.Played.TotalSeconds >= quest.Goal)
            .Take(1)
            .Subscribe(now => CompletePlayTime(now.Quest!, (long)now.Played.TotalSeconds));
    }

    async void CompletePlayTime(DailyQuestServerData quest, long seconds)
    {
        var before = quest.Progress;
        quest.Progress = quest.Goal;
        quest.Completed = true;
        if (await backend.ReportPlayTime(seconds).SuppressThrow(caller: nameof(PlayerModelService.ApplyProfile)))
            return;
        quest.Progress = before;
        quest.Completed = false;
    }
}
