namespace Drayline.Physics;

/// <summary>Writes down how a race is driven.</summary>
public interface IReplayRecorder : IDisposable
{
    /// <summary>None once the recorder is disposed.</summary>
    Replay? Replay { get; }

    /// <summary>Keeps the engine speed after the last step before the start.</summary>
    void UpdateCountDown(float rpm);

    void Update(float deltaTime, DriverInputs inputs);
}

public sealed class ReplayRecorder : IReplayRecorder
{
    DriverInputs lastInputs;
    float time;

    public Replay? Replay { get; private set; } = new();

    public void UpdateCountDown(float rpm)
    {
        if (Replay is { } replay)
            replay.StartRPM = rpm;
    }

    public void Update(float deltaTime, DriverInputs inputs)
    {
        time += deltaTime;
        if (inputs == lastInputs)
            return;
        Replay?.Add(inputs, time);
        lastInputs = inputs;
    }

    public void Dispose() => Replay = null;
}
