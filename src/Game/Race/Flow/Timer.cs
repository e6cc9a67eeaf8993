namespace Drayline.Core;

/// <summary>The race's stopwatch. It stands while nobody updates it.</summary>
public sealed class Timer
{
    /// <summary>Seconds, whatever the name says.</summary>
    public float TimeMs { get; set; }

    public void Start() => TimeMs = 0;

    public void Update(float deltaTime) => TimeMs += deltaTime;
}
