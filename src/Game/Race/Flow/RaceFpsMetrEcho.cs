namespace Drayline.Core;

/// <summary>Measures how smoothly a race is drawn, for the report of its result.</summary>
public sealed class RaceFpsMetrEcho : Singleton<RaceFpsMetrEcho>
{
    public const int MAX_BUFFER_LENGTH = 1000;

    /// <summary>Seconds of one sample.</summary>
    public const float READ_INTERVAL = 0.33f;

    static readonly ILogger _logger = LoggingService.GetLogger<RaceFpsMetrEcho>();

    readonly StateData _preview = new();
    readonly StateData _inRace = new();
    int _renderedFrameCount;
    float _renderTime;
    RaceStatusEnum? _lastStatus;

    public override bool EverySceneSingleton => false;

    public bool TryGetAverageFpsPreview(out float result) => TryGetAverage(_preview, out result);

    public bool TryGetStdDevPreview(out float result) => TryGetStdDev(_preview, out result);

    public bool TryGetAverageFpsInRace(out float result) => TryGetAverage(_inRace, out result);

    public bool TryGetStdDevInRace(out float result) => TryGetStdDev(_inRace, out result);

    protected override void OnUpdate()
    {
        if (RaceSceneController.Instance is not { } race)
            return;
        var status = race.RaceStatus.Value;
        if (status != _lastStatus)
        {
            // A sample never spans two phases.
            _lastStatus = status;
            _renderedFrameCount = 0;
            _renderTime = 0;
            return;
        }

        _renderTime += Platform.Clock.UnscaledDeltaTime;
        if (Platform.Clock.IsFrameDrawn)
            _renderedFrameCount++;
        if (_renderTime < READ_INTERVAL)
            return;
        if (status is RaceStatusEnum.Preview or RaceStatusEnum.InRace)
            Keep(status, _renderedFrameCount / _renderTime);
        _renderedFrameCount = 0;
        _renderTime = 0;
    }

    static bool TryGetAverage(StateData data, out float result)
    {
        result = data.ValueList.Count == 0 ? 0 : data.ValueList.Average();
        return data.ValueList.Count > 0;
    }

    static bool TryGetStdDev(StateData data, out float result)
    {
        result = 0;
        if (!TryGetAverage(data, out var average))
            return false;
        // A single sample does not deviate.
        if (data.ValueList.Count > 1)
            result = MathF.Sqrt(data.ValueList.Sum(value => (value - average) * (value - average)) / (data.ValueList.Count - 1));
        return true;
    }

    void Keep(RaceStatusEnum status, float sample)
    {
        var data = status == RaceStatusEnum.Preview ? _preview : _inRace;
        if (data.ValueList.Count < MAX_BUFFER_LENGTH)
        {
            data.ValueList.Add(sample);
        }
        else if (!data.OutOfRangeWarningShown)
        {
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
