namespace Drayline.Physics;

/// <summary>Gives back the inputs of a recorded race, step by step. After the last one they stay as they are.</summary>
public sealed class ReplayPlayback(Replay replay)
{
    int next;
    float time;

    public float StartRPM => replay.StartRPM;

    public DriverInputs Inputs { get; private set; }

    /// <summary>At most one recorded change a step, so changes of following steps stay in following steps.</summary>
    public void Advance(float deltaTime)
    {
        time += deltaTime;
        if (next < replay.Steps.Count && time >= replay.Steps[next].Time)
            Inputs = replay.Steps[next++].Inputs;
    }
}
