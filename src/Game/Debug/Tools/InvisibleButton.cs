using Velmora.Services;

namespace Drayline.Core;

/// <summary>Three quick clicks at the top of the window open the console. It also tells the log whether remote tests are on.</summary>
public sealed class InvisibleButton : Component
{
    const int Clicks = 3;

    /// <summary>So long without any click, and the counting begins anew.</summary>
    static readonly TimeSpan _pause = TimeSpan.FromMilliseconds(200);

    readonly ILogger _logger = LoggingService.GetLogger<InvisibleButton>();
    readonly CompositeDisposable _subscriptions = [];
    int _clicks;

    /// <summary>The middle fifth of the upper fifth.</summary>
    public static bool IsInInvisibleRect(ScreenPoint press)
    {
        var screen = Platform.Device.ScreenSize;
        return Math.Abs(press.X) / screen.X <= 0.1f && press.Y / screen.Y < 0.2f;
    }

    protected override void OnStart()
    {
        if ((Debug.IsLogsEnabled || Debug.IsDebugMode) && Debug.IsDebugConsoleEnabledForDebugBuilds && GameManager.Instance is { } game)
            game.ClickStream.Do(press => _clicks += IsInInvisibleRect(press) ? 1 : 0).Debounce(_pause, Platform.Clock.RealTime)
                .Subscribe(_ => EndBurst()).AddTo(_subscriptions);

        var device = ServiceContainer.Default?.TryResolve<ISystemInfoService>()?.DeviceProductID;
        PlayerPreferencesSingleton.Instance.RemoteTestEnabled
            .Subscribe(isOn => _logger.LogForced($"RemoteTest: {(isOn ? "enabled" : "disabled")}, DeviceModel: {device}")).AddTo(_subscriptions);
    }

    protected override void OnDestroy() => _subscriptions.Dispose();

    void EndBurst()
    {
        if (_clicks >= Clicks)
            Platform.Console?.IsShown = true;
        _clicks = 0;
    }
}
