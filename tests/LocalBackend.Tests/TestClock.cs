/*
 * Gives tests a clock that stands still until told otherwise. Pass moves date and elapsed time
 * together, while setting Now moves only the date.
 */
namespace Drayline.LocalBackend.Tests;

sealed class TestClock : TimeProvider
{
    TimeSpan passed;

    public DateTimeOffset Now { get; set; } = new(2027, 3, 5, 7, 8, 9, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => Now;

    /// <summary>
    /// Timestamps count in ticks, so elapsed times equal what Pass added.
    /// </summary>
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => passed.Ticks;

    /// <summary>Setting <see cref="Now"/> instead is somebody who sets the clock.</summary>
    public void Pass(TimeSpan time) => (Now, passed) = (Now + time, passed + time);

    public void Pass(double seconds) => Pass(TimeSpan.FromSeconds(seconds));
}
