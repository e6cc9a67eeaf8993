/*
 * Writes the game's state, scene and frame count to the log while the RemoteTestEnabled preference
 * is on. The subscription made in OnEnable drives Switch, and OnUpdate does nothing until that has
 * set _isActive.
 */
using Velmora.Engine.States;

namespace Drayline.Core;

/// <summary>Tells the log once a second in which state the game is, for a program outside that plays it.</summary>
public sealed class FpsMetrEcho : Component
{
    readonly ILogger _logger = LoggingService.GetLogger<FpsMetrEcho>();
    IDisposable? _subscription;
    bool _isActive;
    int _renderedFrames, _lastSecond;

    protected override void OnEnable() => _subscription = PlayerPreferencesSingleton.Instance.RemoteTestEnabled.Subscribe(Switch);

    protected override void OnDisable()
    {
        _subscription?.Dispose();
        // Disposing alone would leave _isActive set; this also logs the deactivation if it was on.
        Switch(false);
    }

    protected override void OnUpdate()
    {
        if (!_isActive)
            return;
        if (Platform.Clock.IsFrameDrawn)
            _renderedFrames++;
        // The cast drops the fraction, so a line is due when 12.9 becomes 13.0. The frame count is
        // never reset: the difference between two lines gives the frames drawn between them.
        var second = (int)Platform.Clock.UnscaledTime;
        if (second == _lastSecond)
            return;
        _lastSecond = second;
        var state = GameManager.Instance?.MainStateMachine.Current;
        var inner = (state as NestedState)?.Inner?.Current?.Name;
        _logger.LogForced($"state:{state?.Name}/{inner},scene:{Platform.World.SceneForNewObjects?.Name},frame:{_renderedFrames}");
    }

    void Switch(bool isOn)
    {
        if (isOn == _isActive)
            return;
        _isActive = isOn;
        _logger.LogForced(isOn ? "FpsMetrActivate" : "FpsMetrDeactivate");
    }
}
