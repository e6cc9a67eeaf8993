using System.Numerics;
using Velmora.Services;

namespace Velmora.Debugging;

public enum PerformanceTestEnum
{
    None = 0,
    PerformanceTestWin = 1,
    PerformanceTestLose = 2,
}

/// <summary>The one place that knows whether this is a debug build and what its developer has switched.</summary>
public static partial class Debug
{
    static readonly DebugConfig _config = DebugConfigDatabase.Instance ?? new DebugConfig();
    static readonly PerHost<PerformanceTestEnum> _performanceTest = new(static () => _config.PerformanceTest);
    static readonly PerHost<Value<DebugSystemInfoService?>> _pretendedDevice = new(static () => new(_config.DebugSystemInfoService));

    static Debug() => LogConsole.Filter = IsLogsEnabled ? LogKinds.All : LogKinds.Exception;

    public static bool IsDebugMode => DebugConfigDatabase.IsDebugBuild;

    /// <summary>Which kind of race the race loader starts.</summary>
    public static PerformanceTestEnum PerformanceTest
    {
        get => IsDebugMode ? _performanceTest.Value : PerformanceTestEnum.None;
        set => _performanceTest.Value = value;
    }

    public static bool UseLocalConfig => _config.UseLocalConfig;
    public static bool FpsWindowEnabled => IsDebugMode && _config.ShowDebugWidnow;
    public static bool IsLogsEnabled => IsDebugMode && _config.IsLogsEnabled;
    public static bool IsImmediateStart => _config.IsImmediateStart;
    public static Engine.Device.StoreFailure? StoreFailure => _config.StoreFailure;
    public static int StoreApprovalSeconds => _config.StoreApprovalSeconds;
    public static int CountDown => _config.CountDown;
    public static bool IsRemoteTestSupported => _config.SupportRemoteTest;

    /// <summary>The device that the game pretends to run on; none: this computer. A tester may change it at any time.</summary>
    public static Value<DebugSystemInfoService?> PretendedDevice => _pretendedDevice.Value;
    /// <summary>Nothing in the game uses it today.</summary>
    public static bool UseDebugSystemInfo => PretendedDevice.Value != null;
    public static bool IsDebugConsoleEnabledForDebugBuilds => true;

    /// <summary>Recording needs an editor, which this build has not. Nothing in the game uses it today.</summary>
    public static bool RecorderModeEnabled => false;
    public static DebugSystemInfoService? DebugSystemInfoService => PretendedDevice.Value;

    /// <summary>Pixels of the screen that nothing covers: left, bottom, width, height.</summary>
    public static Vector4 SafeArea => _config.SafeArea;
}
