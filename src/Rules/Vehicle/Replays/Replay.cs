using System.Text;
using Newtonsoft.Json;
using Velmora.Utils;

namespace Drayline.Physics;

/// <summary>How a player drove one race: every change of the inputs with the race time at which it took effect.</summary>
public sealed class Replay
{
    /// <summary>A race of ten minutes with a new input in every third step.</summary>
    const int MaxSteps = 10_000;

    /// <summary>The longest step that can be written has about 150.</summary>
    const int MaxBytesOfStep = 200;

    /// <summary>Engine speed just before the start.</summary>
    public float StartRPM;

    public List<ReplayStep> Steps = [];

    /// <summary>Reads a replay that may come from a stranger.</summary>
    /// <exception cref="InvalidDataException">The text is no replay that can be driven.</exception>
    public static Replay CreateFromCompessedBase64(string text, int maxSteps = MaxSteps)
    {
        Replay? replay;
        try
        {
            var json = Compression.DecompressBase64(text, Encoding.UTF8, maxSteps * MaxBytesOfStep);
            // Before any step is built: an empty one costs its sender three letters. A step and its inputs are two objects.
            if (json.AsSpan().Count('{') > 2 * maxSteps + 1)
                throw new InvalidDataException($"The text holds more than {maxSteps} steps");
            replay = Velmora.Json.JsonConverter.ForConfig.DeserializeObject<Replay>(json);
        }
        catch (Exception error) when (error is FormatException or InvalidDataException or JsonException)
        {
            throw new InvalidDataException("The replay cannot be read", error);
        }
        if (replay is null)
            throw new InvalidDataException("The replay is empty");
        replay.MakeDrivable(maxSteps);
        return replay;
    }

    public void Add(DriverInputs inputs, float time) => Steps.Add(new ReplayStep(inputs, time));

    public string ToCompessedBase64() =>
        Compression.CompressBase64(Velmora.Json.JsonConverter.ForConfig.SerializeObjectRaw(this), Encoding.UTF8);

    void MakeDrivable(int maxSteps)
    {
        Steps ??= [];
        if (Steps.Count > maxSteps)
            throw new InvalidDataException($"The replay has {Steps.Count} steps, more than {maxSteps}");
        if (!float.IsFinite(StartRPM))
            throw new InvalidDataException("The replay starts at no engine speed");

        var time = 0f;
        foreach (var step in Steps)
        {
            if (step is null || !(step.Time > time) || !float.IsFinite(step.Time))
                throw new InvalidDataException($"The replay's steps do not follow each other after {time} s");
            time = step.Time;
            step.Inputs.HandBrake = Pedal(step.Inputs.HandBrake);
            step.Inputs.Throttle = Pedal(step.Inputs.Throttle);
        }
    }

    // "Not a number" becomes 0.
    static float Pedal(float value) => value > 0 ? MathF.Min(value, 1) : 0;
}

[Serializable]
[method: JsonConstructor]
public sealed class ReplayStep(DriverInputs inputs, float time)
{
    public DriverInputs Inputs = inputs;

    /// <summary>Seconds since the start.</summary>
    public float Time = time;
}
