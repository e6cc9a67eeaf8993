using Drayline.Economy;
using Drayline.Profiles;
using Velmora.Services.ClientServer;

namespace Drayline.MVVM.Models;

/// <summary>
/// The stamps of a profile as count-downs, and what happens by itself when they run out: fuel comes back, new daily quests are
/// asked for, and the quest for played time completes. All of it runs on real time, which no slow motion touches.
/// </summary>
sealed class PlayerTimers(IPlayerBackend backend, IPlayerFrontend frontend)
{
    const double SecondsBetweenReports = 10;

    static readonly TimeSpan oneSecond = TimeSpan.FromSeconds(1);

    readonly Value<int> secondsToNextFuelAdAvailable = new(0);
    readonly Value<int> secondsToNextFuel = new(0);
    readonly Value<int> secondsToMaxFuel = new(0);
    readonly Value<int> secondsToNextFreeChest = new(0);
    readonly Value<int> secondsToNextAdChest = new(0);
    readonly Value<TimeSpan> toNextDailyQuestsReset = new(TimeSpan.Zero);

    public ReadOnlyReactiveProperty<int> SecondsToNextFuelAdAvailable => secondsToNextFuelAdAvailable;
    public ReadOnlyReactiveProperty<int> SecondsToNextFuel => secondsToNextFuel;

    public ReadOnlyReactiveProperty<int> SecondsToMaxFuel => secondsToMaxFuel;

    public ReadOnlyReactiveProperty<int> SecondsToNextFreeChest => secondsToNextFreeChest;

    public ReadOnlyReactiveProperty<int> SecondsToNextAdChest => secondsToNextAdChest;

    public ReadOnlyReactiveProperty<TimeSpan> ToNextDailyQuestsReset => toNextDailyQuestsReset;

    static PlayerPreferencesSingleton Preferences => PlayerPreferencesSingleton.Instance;

    /// <summary>Runs until the result is disposed.</summary>
    public IDisposable Follow(Profile profile, IClientServerTimer clock)
    {
        Refill(profile.Fuel, clock);
        var today = new SerialDisposable();
        return new CompositeDisposable
        {
            profile.Fuel.NextAdAvailableReactive.Subscribe(stamp => secondsToNextFuelAdAvailable.Value = stamp),
            clock.CountDown(profile.Fuel.NextReactive, left =>
            {
                secondsToNextFuel.Value = left.WholeSeconds();
                if (left < TimeSpan.Zero)
                    Refill(profile.Fuel, clock);
            }),
            clock.CountDown(profile.FreeChestNextReactive, left => secondsToNextFreeChest.Value = left.WholeSeconds()),
            clock.CountDown(profile.AdChestNextReactive, left => secondsToNextAdChest.Value = left.WholeSeconds()),
            profile.Fuel.CountReactive
                .CombineLatest(secondsToNextFuel, static (count, seconds) => FuelRefill.SecondsToFull(ConfigManager.FuelConfig, count, seconds))
                .Subscribe(seconds => secondsToMaxFuel.Value = seconds),
            Observable.Interval(oneSecond, Platform.Clock.RealTime)
                .Where(_ => !frontend.IsPaused.CurrentValue)
                .Subscribe(static _ => Preferences.PlayingTime.Value += oneSecond),
            Preferences.NextDayTimeStamp.Skip(1).Subscribe(static _ => BeginDay()),
            clock.CountDown(profile.DailyQuestsNextReactive, left => toNextDailyQuestsReset.Value = left),
            today,
            profile.DailyQuestsNextReactive.Subscribe(stamp =>
            {
                today.Disposable = null;
                Preferences.NextDayTimeStamp.Value = stamp;
                today.Disposable = Disposable.Combine(clock.AskWhenDue(stamp, RenewQuests), FollowPlayTime(profile));
            }),
        };
    }

    // All refills that are due in one go. A moved stamp starts its own count-down.
    static void Refill(FuelServerData tank, IClientServerTimer clock)
    {
        int count = tank.Count, next = tank.Next;
        FuelRefill.CatchUp(ConfigManager.FuelConfig, clock.CalculateAdd(0), ref count, ref next);
        if (count == tank.Count)
            return;
        tank.Count = count;
        if (next != tank.Next)
            tank.Next = next;
    }

    static void BeginDay()
    {
        Preferences.ShownChallengeNotifications.Clear();
        Preferences.PlayingTime.Value = TimeSpan.Zero;
    }

    void RenewQuests() => backend.RenewDailyQuests().RunLogged();

    IDisposable FollowPlayTime(Profile profile) => Preferences.PlayingTime
        .Select(played => (Played: played, Quest: PlayTimeQuest(profile)))
        .Where(now => !profile.IsNew && now.Quest is { Completed: false } quest && now.Played.TotalSeconds >= quest.Goal)
        .SubscribeAwait((now, day) => ReportPlayTime(profile, (long)now.Played.TotalSeconds, day), AwaitOperation.Drop, configureAwait: true);

    /// <summary>The quest counts only once the backend has it: it would refuse the claim otherwise.</summary>
    async ValueTask ReportPlayTime(Profile profile, long seconds, CancellationToken day)
    {
        if (!await backend.ReportPlayTime(seconds).SuppressThrow(caller: nameof(PlayerModelService.ApplyProfile), logEnabled: false))
            await Platform.Loop.Delay(SecondsBetweenReports, Platform.Clock.RealTime, day);
        else if (!day.IsCancellationRequested && PlayTimeQuest(profile) is { } quest)
        {
            (quest.Progress, quest.Completed) = (quest.Goal, true);
            profile.RaiseProfileChanged();
        }
    }

    static DailyQuestServerData? PlayTimeQuest(Profile profile) => profile.DailyQuests?.Find(static quest => quest.Type == DailyQuestType.PlayTime);
}
