using System.Numerics;
using Velmora.Services;

namespace Velmora.Debugging;

/// <summary>What a developer can switch. Debug builds take it from the command line; release builds keep these defaults, but for the lines of remote tests.</summary>
public sealed class DebugConfig
{
    public bool IsLogsEnabled = true;

    /// <summary>The race's countdown begins without waiting for the player.</summary>
    public bool IsImmediateStart;

    /// <summary>Seconds of the race's countdown; below zero the normal ones.</summary>
    public int CountDown = -1;

    /// <summary>The game's own database in place of the server's.</summary>
    public bool UseLocalConfig;

    /// <summary>Every purchase in the local shop fails like this, such as PaymentDeclined.</summary>
    public Engine.Device.StoreFailure? StoreFailure;

    /// <summary>The local shop answers so many seconds late, as when a parent must agree.</summary>
    public int StoreApprovalSeconds;

    /// <summary>Tries a screen with a camera hole.</summary>
    public DebugSafeArea DebugSafeArea;

    /// <summary>The frame-rate display.</summary>
    public bool ShowDebugWidnow = true;

    /// <summary>Writes into the log where every button is and which state runs, so that a program outside can play.</summary>
    public bool SupportRemoteTest;

    /// <summary>Races drive themselves, again and again.</summary>
    public PerformanceTestEnum PerformanceTest;

    /// <summary>Pretends to be this device when set.</summary>
    public DebugSystemInfoService? DebugSystemInfoService;

    /// <summary>The device's own area; only a screen without holes gets the tried ones.</summary>
    public Vector4 SafeArea => Platform.Device.SafeArea is { X: > 0 } or { Y: > 0 }
        ? Platform.Device.SafeArea
        : DebugSafeArea.CutFrom(Platform.Device.SafeArea);
}
