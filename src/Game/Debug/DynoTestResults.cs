namespace Drayline.Debugging;

/// <summary>
/// What a truck does on a mile. Times are in seconds, -1 for what it never reached; speeds are in miles per hour.
/// </summary>
public sealed record DynoTestResults
{
    public float QuaterTime { get; init; }
    public float HalfTime { get; init; }
    public float MileTime { get; init; }
    public float QuaterSpeed { get; init; }
    public float HalfSpeed { get; init; }
    public float MileSpeed { get; init; }
    public float From0To60MPH { get; init; }
    public float From0To100MPH { get; init; }
    public float From0To150MPH { get; init; }
    public float From0To200MPH { get; init; }
    public float TopSpeed { get; init; }

    // The dyno leaves these at 0.
    public int PowerIndex { get; init; }
    public float EighthTime { get; init; }
    public float EighthSpeed { get; init; }
    public float PeakPower { get; init; }
    public float NitroDuration { get; init; }
}
