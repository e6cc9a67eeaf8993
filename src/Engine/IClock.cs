namespace Velmora.Engine;

/// <summary>All the time there is. Game code never reads the computer's clock.</summary>
public interface IClock
{
    /// <summary>Factor of game time; 0 stops physics and game time, while frames and real time go on.</summary>
    float TimeScale { get; set; }

    /// <summary>Length of one physics step in seconds of game time. Not tied to the time scale.</summary>
    float PhysicsStep { get; set; }

    /// <summary>How far the frame has come from the last physics step to the next, 0 to 1: for showing steps without a stutter.</summary>
    float StepProgress { get; }

    /// <summary>Scaled seconds since the last frame; inside a physics step the length of that step.</summary>
    float DeltaTime { get; }

    /// <summary>Real seconds since the last frame.</summary>
    float UnscaledDeltaTime { get; }

    /// <summary>Game time since the start, in seconds.</summary>
    float Time { get; }

    /// <summary>Real time since the start, in seconds.</summary>
    float UnscaledTime { get; }

    int FrameCount { get; }

    /// <summary>The local date and time; tests set it.</summary>
    DateTimeOffset Now { get; }

    /// <summary>Clocks for timers: real time is never slowed, game time follows the scale, physics time counts steps.</summary>
    TimeProvider RealTime { get; }
    TimeProvider GameTime { get; }
    TimeProvider PhysicsTime { get; }

    /// <summary>Frames a second to aim for; 0 leaves it to the display.</summary>
    int TargetFrameRate { get; set; }
    bool VerticalSync { get; set; }

    /// <summary>Every how many frames a picture is drawn. A desktop draws each one whatever stands here.</summary>
    int DrawInterval { get; set; }
    bool IsFrameDrawn { get; }
}
