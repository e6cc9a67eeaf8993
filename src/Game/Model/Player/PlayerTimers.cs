/*
 * Turns the stamps of a profile into observable count-downs and does the work that falls due.
 * Follow refills the fuel once, then ties its subscriptions to one disposable. The daily quest
 * stamp drives the day: when it changes, the old day's work ends, the local counters are cleared,
 * and renewal and played time are watched anew. Played time lives in the shared preferences, grows
 * by a second per tick while the frontend is not paused, and is reported once it reaches the
 * quest's goal.
 */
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

    static readonly TimeSpan _oneSecond = TimeSpan.FromSeconds(1);

    readonly Value<int> _secondsToNextFuelAdAvailable = new(0);
    readonly Value<int> _secondsToNextFuel = new(0);
    readonly Value<int> _secondsToMaxFuel = new(0);
    readonly Value<int> _secondsToNextFreeChest = new(0);
    readonly Value<int> _secondsToNextAdChest = new(0);
    readonly Value<TimeSpan> _toNextDailyQuestsReset = new(TimeSpan.Zero);

    public ReadOnlyReactiveProperty<int> SecondsToNextFuelAdAvailable => _secondsToNextFuelAdAvailable;
    public ReadOnlyReactiveProperty<int> SecondsToNextFuel => _secondsToNextFuel;

    public ReadOnlyReactiveProperty<int> SecondsToMaxFuel => _secondsToMaxFuel;

    public ReadOnlyReactiveProperty<int> SecondsToNextFreeChest => _secondsToNextFreeChest;

    public ReadOnlyReactiveProperty<int> SecondsToNextAdChest => _secondsToNextAdChest;

    public ReadOnlyReactiveProperty<TimeSpan> ToNextDailyQuestsReset => _toNextDailyQuestsReset;

    static PlayerPreferencesSingleton Preferences => PlayerPreferencesSingleton.Instance;

    /// <summary>Runs until the result is disposed.</summary>
    public IDisposable Follow(Profile profile, IClientServerTimer clock)
    {
        // Catches up on fuel that fell due earlier, so the subscriptions below start from the
        // refilled tank.
        Refill(profile.Fuel, clock);
        // Holds the work of the present quest day. Setting new content disposes the old, and as
        // part of the composite it ends with the rest.
        var today = new SerialDisposable();
        return new CompositeDisposable
        {
            profile.Fuel.NextAdAvailableReactive.Subscribe(stamp => _secondsToNextFuelAdAvailable.Value = stamp),
            clock.CountDown(profile.Fuel.NextReactive, left =>
            {
                _secondsToNextFuel.Value = left.WholeSeconds();
                if (left < TimeSpan.Zero)
                    Refill(profile.Fuel, clock);
            }),
            clock.CountDown(profile.FreeChestNextReactive, left => _secondsToNextFreeChest.Value = left.WholeSeconds()),
            clock.CountDown(profile.AdChestNextReactive, left => _secondsToNextAdChest.Value = left.WholeSeconds()),
            profile.Fuel.CountReactive
                .CombineLatest(_secondsToNextFuel, static (count, seconds) => FuelRefill.SecondsToFull(ConfigManager.FuelConfig, count, seconds))
                .Subscribe(seconds => _secondsToMaxFuel.Value = seconds),
            Observable.Interval(_oneSecond, Platform.Clock.RealTime)
                .Where(_ => !frontend.IsPaused.CurrentValue)
                .Subscribe(static _ => Preferences.PlayingTime.Value += _oneSecond),
            Preferences.NextDayTimeStamp.Skip(1).Subscribe(static _ => BeginDay()),
            clock.CountDown(profile.DailyQuestsNextReactive, left => _toNextDailyQuestsReset.Value = left),
            today,
            profile.DailyQuestsNextReactive.Subscribe(stamp =>
            {
                // The order matters: the old work stops, then storing a new stamp runs BeginDay,
                // which zeroes the played time, and only then is that time watched again. Watching
                // earlier would weigh yesterday's seconds against today's quest.
                today.Disposable = null;
                Preferences.NextDayTimeStamp.Value = stamp;
                today.Disposable = Disposable.Combine(clock.AskWhenDue(stamp, RenewQuests), FollowPlayTime(profile));
            }),
        };
    }

    // All refills that are due in one go. A moved stamp starts its own count-down.
    static void Refill(FuelServerData tank, IClientServerTimer clock)
    {
        // CatchUp changes these copies by reference; the tank is written only if the count has
        // moved.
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

    /// <summary>
    /// Drop ignores ticks while a report is running, its wait included, so reports of one day do
    /// not overlap. With a goal of 600 seconds and a failure at 600, the next try comes at about
    /// 610.
    /// </summary>
    IDisposable FollowPlayTime(Profile profile) => Preferences.PlayingTime
        .Select(played => (Played: played, Quest: PlayTimeQuest(profile)))
        .Where(now => !profile.IsNew && now.Quest is { Completed: false } quest && now.Played.TotalSeconds >= quest.Goal)
        .SubscribeAwait((now, day) => ReportPlayTime(profile, (long)now.Played.TotalSeconds, day), AwaitOperation.Drop, configureAwait: true);

    /// <summary>The quest counts only once the backend has it: it would refuse the claim otherwise.</summary>
    async ValueTask ReportPlayTime(Profile profile, long seconds, CancellationToken day)
    {
        // After a failure this only waits; a later tick tries again, since the quest is still
        // open. After a success the day and the quest are checked anew, because both may have
        // changed during the await.
        if (!await backend.ReportPlayTime(seconds).SuppressThrow(caller: nameof(PlayerModelService.ApplyProfile), logEnabled: false))
            await Platform.Loop.Delay(SecondsBetweenReports, Platform.Clock.RealTime, day);
        else if (!day.IsCancellationRequested && PlayTimeQuest(profile) is { } quest)
        {
            (quest.Progress, quest.Completed) = (quest.Goal, true);
            profile.RaiseProfileChanged();
        }
    }

    /// <summary>
    /// Null without a quest list or a quest of this type; both callers match against that.
    /// </summary>
    static DailyQuestServerData? PlayTimeQuest(Profile profile) => profile.DailyQuests?.Find(static quest => quest.Type == DailyQuestType.PlayTime);
}
