namespace Velmora.Engine.Cameras;

/// <summary>A value that the player turns, such as the angle of an orbit.</summary>
public sealed class CameraAxis(string name, float min, float max, bool wraps)
{
    /// <summary>
    /// Where all axes read the player's movement, by name. A camera may put its own reader here while it is enabled, and must
    /// give the old one back.
    /// </summary>
    public static Func<string, float> Read { get; set; } = static _ => 0;

    public string Name { get; set; } = name;
    public float Min { get; set; } = min;
    public float Max { get; set; } = max;

    /// <summary>Units a second for an input of 1.</summary>
    public float Speed { get; set; } = 1;

    public float Value { get; set => field = Fit(value); }

    /// <summary>What was read in the last frame.</summary>
    public float InputValue { get; private set; }

    internal void Update(float deltaTime)
    {
        InputValue = Read(Name);
        if (deltaTime > 0)
            Value += InputValue * Speed * deltaTime;
    }

    float Fit(float value)
    {
        if (!wraps)
            return Math.Clamp(value, Min, Max);
        var range = Max - Min;
        return value - MathF.Floor((value - Min) / range) * range;
    }
}
