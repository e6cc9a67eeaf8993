/*
 * Collects lifetime numbers in the stored preferences and shows them as reactive values.
 * ApplyProfile must run before playing time is measured: it raises each stored number to the
 * backend's where that is better and loads both stopwatches from the result. Afterwards races,
 * cash and trucks write straight to the store, while playing and tuning time run in a Period and
 * are stored when a stretch ends. Changes of cash, trucks and times cause an upload, limited by a
 * pause.
 */
using Drayline.Config;
using Drayline.Profiles;
using Velmora.Helpers;

namespace Drayline.MVVM.Models;

/// <summary>
/// The player's lifetime in numbers. They live on this computer, take over what the backend knows better, and are sent
/// there now and then.
/// </summary>
public sealed class PlayerStatsModel : IModel
{
    static readonly TimeSpan _uploadPause = TimeSpan.FromMinutes(5);

    readonly IPlayerBackend _backend;
    readonly Period _playing = new();
    readonly Period _tuning = new();
    readonly Value<long> _racesLost = new(0);

    public PlayerStatsModel(IPlayerBackend backend) => this._backend = backend;

    public ReadOnlyReactiveProperty<long> SilverEarned => Stored.SilverEarned;

    /// <summary>The most trucks at once.</summary>
    public ReadOnlyReactiveProperty<long> TrucksOwned => Stored.TrucksOwned;

    public ReadOnlyReactiveProperty<TimeSpan> TotalPlayingTime => _playing.Total;

    public ReadOnlyReactiveProperty<TimeSpan> TuningTime => _tuning.Total;

    public ReadOnlyReactiveProperty<long> RacesStarted => Stored.RacesStarted;

    public ReadOnlyReactiveProperty<long> RacesWon => Stored.RacesWon;

    /// <summary>Every started race that was not won.</summary>
    public ReadOnlyReactiveProperty<long> RacesLost => _racesLost;

    public ReadOnlyReactiveProperty<float> BestTimeEighthMile => Stored.BestTimeEighthMile;

    public ReadOnlyReactiveProperty<float> BestTimeQuarterMile => Stored.BestTimeQuarterMile;

    static PlayerPreferencesSingleton Stored => PlayerPreferencesSingleton.Instance;

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
    }

    public IDisposable ApplyProfile(Profile profile)
    {
        var known = profile.GameStatistics;
        // Started races must cover those won and lost: 10 started with 8 won and 4 lost becomes
        // 12. The backend's sum may then raise it further.
        Raise(Stored.RacesStarted, Stored.RacesWon.Value + Stored.RacesLost.Value);
        // The cast comes before the addition, so that two large int values cannot overflow.
        Raise(Stored.RacesStarted, (long)known.RacesLost + known.RacesWon);
        Raise(Stored.RacesWon, known.RacesWon);
        Stored.BestTimeEighthMile.Value = Better(Stored.BestTimeEighthMile.Value, known.TimeEighthMileMs);
        Stored.BestTimeQuarterMile.Value = Better(Stored.BestTimeQuarterMile.Value, known.TimeQuarterMileMs);
        Raise(Stored.SilverEarned, known.SilverEarned);
        Raise(Stored.TrucksOwned, known.TrucksOwned);
        Raise(Stored.TotalPlayingTime, TimeSpan.FromSeconds(known.TotalPlayingTime));
        Raise(Stored.TuningTime, TimeSpan.FromSeconds(known.TuningTime));
        // The stopwatches go on from the merged totals. Ending a stretch writes its total back to
        // the store, and from a lower start that would undo the merge.
        _playing.Total.Value = Stored.TotalPlayingTime.Value;
        _tuning.Total.Value = Stored.TuningTime.Value;

        // Skip(1) passes over the values that are there on subscribing. The first change is sent
        // at once and those in the following five minutes are not, but Upload reads the present
        // totals: after changes at minutes 0, 2 and 6 the second upload, at 6, includes that of
        // minute 2.
        return Disposable.Combine(
            Stored.RacesStarted.CombineLatest(Stored.RacesWon, static (started, won) => started - won)
                .Subscribe(lost => _racesLost.Value = lost),
            Observable.Merge(
                    Stored.SilverEarned.Skip(1).AsUnitObservable(), Stored.TrucksOwned.Skip(1).AsUnitObservable(),
                    Stored.TotalPlayingTime.Skip(1).AsUnitObservable(), Stored.TuningTime.Skip(1).AsUnitObservable())
                .ThrottleFirst(_uploadPause, Platform.Clock.RealTime)
                .Subscribe(_ => Upload()));
    }

    public void DoSilverSetIfGreater(int amount) => Raise(Stored.SilverEarned, amount);

    public void DoSilverEarned(int amount) => Stored.SilverEarned.Value += amount;

    public void DoTruckSetIfGreater(int amount) => Raise(Stored.TrucksOwned, amount);

    public void LevelStarted(LevelModel level)
    {
        if (level.LevelType != LevelTypeEnum.TutorialInitial)
            Stored.RacesStarted.Value++;
    }

    /// <param name="finishTime">Seconds. A lost race may be the fastest one all the same.</param>
    public void LevelFinished(LevelModel level, bool isWin, float finishTime)
    {
        if (isWin)
            Stored.RacesWon.Value++;
        if (level.LevelType is LevelTypeEnum.DailyBattle or LevelTypeEnum.TutorialInitial or LevelTypeEnum.ZorereRadu)
            return;
        // Other distances keep no record and give null.
        var best = level.RaceDistanceType switch
        {
            RaceDistanceTypeEnum.EighthMile => Stored.BestTimeEighthMile,
            RaceDistanceTypeEnum.QuarterMile => Stored.BestTimeQuarterMile,
            _ => null,
        };
        // Zero means no time yet, so the first finish is taken as it is; later ones must be
        // faster.
        if (best is not null && (best.Value == 0 || finishTime < best.Value))
            best.Value = finishTime;
    }

    public void StartPlayingTime() => _playing.Start();

    /// <summary>
    /// Between start and end the shown total moves each second while the stored one stands still.
    /// Without a running stretch nothing is written.
    /// </summary>
    public void EndPlayingTime()
    {
        if (_playing.End())
            Stored.TotalPlayingTime.Value = _playing.Total.Value;
    }

    public void StartTuningTime() => _tuning.Start();

    public void EndTuningTime()
    {
        if (_tuning.End())
            Stored.TuningTime.Value = _tuning.Total.Value;
    }

    /// <summary>
    /// Moves a value upwards or leaves it. An equal or lower number is not even assigned, so it
    /// wakes no follower and causes no upload.
    /// </summary>
    static void Raise<T>(Value<T> value, T other)
        where T : IComparable<T>
    {
        if (other.CompareTo(value.Value) > 0)
            value.Value = other;
    }

    // The stored time is in seconds, the other in milliseconds; next to nothing stands for none.
    static float Better(float stored, int milliseconds)
    {
        // With nothing stored, 12500 gives 12.5. With 11.9 stored, both 12500 and 0 leave 11.9.
        if (stored < 0.1f)
            return milliseconds / 1000f;
        return milliseconds < 1 ? stored : Math.Min(stored, milliseconds / 1000f);
    }

    /// <summary>
    /// The totals are long and the message takes int, so larger ones are cut to the greatest int
    /// instead of wrapping to a negative number.
    /// </summary>
    void Upload() => _backend.UpdateStatistics(new GameStatistics
    {
        SilverEarned = (int)Math.Min(int.MaxValue, Stored.SilverEarned.Value),
        TrucksOwned = (int)Math.Min(int.MaxValue, Stored.TrucksOwned.Value),
        TotalPlayingTime = (int)Stored.TotalPlayingTime.Value.TotalSeconds,
        TuningTime = (int)Stored.TuningTime.Value.TotalSeconds,
    }).RunLogged();

    /// <summary>Time that adds up over many stretches, on the clock that no slow motion touches.</summary>
    sealed class Period
    {
        /// <summary>
        /// Not null exactly while a stretch is running.
        /// </summary>
        IDisposable? _ticker;
        long _start;
        TimeSpan _before;

        public Value<TimeSpan> Total { get; } = new(TimeSpan.Zero);

        public void Start()
        {
            // Starting twice closes the running stretch first, so its time is kept in Total.
            End();
            _start = Platform.Clock.RealTime.GetTimestamp();
            _before = Total.Value;
            _ticker = Observable.Interval(TimeSpan.FromSeconds(1), Platform.Clock.RealTime).Subscribe(_ => Count());
        }

        /// <summary>False when nothing was running.</summary>
        public bool End()
        {
            if (_ticker is null)
                return false;
            _ticker.Dispose();
            _ticker = null;
            // Adds the part of a second since the last tick.
            Count();
            return true;
        }

        /// <summary>
        /// Measures from the start of the stretch instead of adding a second for each tick, so late
        /// ticks lose nothing: 60 seconds before and 5.4 since the start give 65.4.
        /// </summary>
        void Count() => Total.Value = _before + Platform.Clock.RealTime.GetElapsedTime(_start);
    }
}
