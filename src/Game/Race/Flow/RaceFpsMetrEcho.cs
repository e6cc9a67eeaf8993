/*
 * Collects frame rates in two lists, one for the preview and one for the race. OnUpdate counts
 * drawn frames until an interval is full, then Keep stores their rate. The TryGet methods work out
 * average or deviation from the list when asked, and return false while it is empty.
 */
using System.Diagnostics;

namespace Drayline.Core;

/// <summary>Measures how smoothly a race is drawn, for the report of its result.</summary>
public sealed class RaceFpsMetrEcho : Singleton<RaceFpsMetrEcho>
{
    public const int MAX_BUFFER_LENGTH = 1000;

    /// <summary>Seconds of one sample.</summary>
    public const float READ_INTERVAL = 0.33f;

    /// <summary>
    /// Also reports how long each evaluation took.
    /// </summary>
    static readonly ILogger _logger = LoggingService.GetLogger<RaceFpsMetrEcho>();

    readonly StateData _preview = new();
    readonly StateData _inRace = new();
    int _renderedFrameCount;
    float _renderTime;
    RaceStatusEnum? _lastStatus;

    public override bool EverySceneSingleton => false;

    public bool TryGetAverageFpsPreview(out float result) => TryGet("GetAverageFpsPerState", RaceStatusEnum.Preview, Average, out result);

    public bool TryGetStdDevPreview(out float result) => TryGet("GetStdDevPerState", RaceStatusEnum.Preview, StdDev, out result);

    public bool TryGetAverageFpsInRace(out float result) => TryGet("GetAverageFpsPerState", RaceStatusEnum.InRace, Average, out result);

    public bool TryGetStdDevInRace(out float result) => TryGet("GetStdDevPerState", RaceStatusEnum.InRace, StdDev, out result);

    protected override void OnUpdate()
    {
        if (RaceSceneController.Instance is not { } race)
            return;
        var status = race.RaceStatus.Value;
        if (status != _lastStatus || Platform.Clock.DeltaTime <= 0)
        {
            // A sample never spans two phases, nor a pause or a time in which the player was away.
            _lastStatus = status;
            _renderedFrameCount = 0;
            _renderTime = 0;
            return;
        }

        // Real time, so the slow motion of a close finish does not distort the rate. A frame that
        // was not drawn adds its time but no count, which lowers the result.
        _renderTime += Platform.Clock.UnscaledDeltaTime;
        if (Platform.Clock.IsFrameDrawn)
            _renderedFrameCount++;
        if (_renderTime < READ_INTERVAL)
            return;
        // Divides by the time that really passed, which is a little over the interval: 20 frames
        // in 0.34 s give about 58.8. Samples of other phases are dropped.
        if (status is RaceStatusEnum.Preview or RaceStatusEnum.InRace)
            Keep(status, _renderedFrameCount / _renderTime);
        _renderedFrameCount = 0;
        _renderTime = 0;
    }

    static float Average(List<float> samples) => samples.Average();

    static float StdDev(List<float> samples)
    {
        // A single sample does not deviate.
        if (samples.Count < 2)
            return 0;
        var average = samples.Average();
        // Divides by one less than the count, as for a sample: 50 and 60 have the average 55 and
        // squares that sum to 50, which gives about 7.07.
        return MathF.Sqrt(samples.Sum(value => (value - average) * (value - average)) / (samples.Count - 1));
    }

    /// <summary>
    /// Any status but Preview leads to the race's list, so callers must filter first, as OnUpdate
    /// does.
    /// </summary>
    StateData DataOf(RaceStatusEnum status) => status == RaceStatusEnum.Preview ? _preview : _inRace;

    /// <returns>Whether there is any sample.</returns>
    bool TryGet(string name, RaceStatusEnum status, Func<List<float>, float> compute, out float result)
    {
        result = 0;
        var samples = DataOf(status).ValueList;
        if (samples.Count == 0)
            return false;
        var start = Stopwatch.GetTimestamp();
        result = compute(samples);
        _logger.Log("{0} {1} {2} Result: {3}", name, status, Stopwatch.GetElapsedTime(start).TotalSeconds, result);
        return true;
    }

    void Keep(RaceStatusEnum status, float sample)
    {
        var data = DataOf(status);
        // A full list keeps its earliest samples and drops later ones. 1000 samples cover at least
        // 330 s of a phase.
        if (data.ValueList.Count < MAX_BUFFER_LENGTH)
        {
            data.ValueList.Add(sample);
        }
        else if (!data.OutOfRangeWarningShown)
        {
            // Set so that the warning comes once for each list, not with each further sample.
            data.OutOfRangeWarningShown = true;
            _logger.LogWarning("{0} values list is out of range {1}", status, MAX_BUFFER_LENGTH);
        }
    }

    sealed class StateData
    {
        public readonly List<float> ValueList = new(MAX_BUFFER_LENGTH);
        public bool OutOfRangeWarningShown;
    }
}
