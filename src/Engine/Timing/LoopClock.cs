namespace Velmora.Engine.Timing;

/// <summary>The clock that a <see cref="Loop"/> turns.</summary>
public sealed class LoopClock : IClock
{
    /// <summary>Game time that a single frame makes up for at most, in seconds. A longer hitch slows the game instead.</summary>
    public const float LongestCatchUp = 0.25f;

    readonly Func<DateTimeOffset> now;
    double untilStep;
    float frameDelta;
    float? stepDelta;

    public LoopClock(Func<DateTimeOffset> now)
    {
        this.now = now;
        Real = new LoopTime(now);
        Game = new LoopTime(now);
        Physics = new LoopTime(now);
    }

    internal LoopTime Real { get; }
    internal LoopTime Game { get; }
    internal LoopTime Physics { get; }

    public float TimeScale
    {
        get;
        set => field = float.IsFinite(value) && value >= 0
            ? value
            : throw new ArgumentOutOfRangeException(nameof(value), value, "Time cannot run backwards.");
    } = 1;

    public float PhysicsStep
    {
        get;
        set => field = float.IsFinite(value) && value > 0
            ? value
            : throw new ArgumentOutOfRangeException(nameof(value), value, "A physics step needs a length.");
    } = 0.02f;

    public float StepProgress => (float)Math.Min(untilStep / PhysicsStep, 1);
    public float DeltaTime => stepDelta ?? frameDelta;
    public float UnscaledDeltaTime { get; private set; }
    public float Time => (float)Game.Seconds;
    public float UnscaledTime => (float)Real.Seconds;
    public int FrameCount { get; private set; }
    public DateTimeOffset Now => now();
    public TimeProvider RealTime => Real;
    public TimeProvider GameTime => Game;
    public TimeProvider PhysicsTime => Physics;
    public int TargetFrameRate { get; set; } = 60;
    public bool VerticalSync { get; set; } = true;
    public int DrawInterval { get; set; } = 1;
    public bool IsFrameDrawn => true;

    /// <summary>The player is elsewhere: game time stands, real time goes on.</summary>
    internal bool IsHeld { get; set; }

    internal void BeginFrame(double seconds)
    {
        FrameCount++;
        UnscaledDeltaTime = (float)seconds;
        Real.Advance(seconds);
        frameDelta = IsHeld ? 0 : (float)Math.Min(seconds * TimeScale, LongestCatchUp);
        Game.Advance(frameDelta);
        untilStep += frameDelta;
    }

    /// <summary>Begins the next physics step when its time has come.</summary>
    internal bool BeginStep()
    {
        // Sums of frame times fall a hair short of whole steps.
        const double rounding = 1e-6;
        if (untilStep + rounding < PhysicsStep || TimeScale == 0)
            return false;
        stepDelta = PhysicsStep;
        untilStep = Math.Max(0, untilStep - PhysicsStep);
        Physics.Advance(PhysicsStep);
        return true;
    }

    internal void EndStep() => stepDelta = null;
}
