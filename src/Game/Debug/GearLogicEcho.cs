using Drayline.Physics;

namespace Drayline.Core;

/// <summary>Tells the log when the moment to shift has come, so that a program outside can drive.</summary>
public sealed class GearLogicEcho : Component
{
    static readonly ILogger _logger = LoggingService.GetLogger<GearLogicEcho>();

    IDisposable? _subscription;
    GearChangeLogic? _watched;

    protected override void OnStart() => _subscription = PlayerPreferencesSingleton.Instance.RemoteTestEnabled.Subscribe(_Switch);

    protected override void OnDestroy()
    {
        _subscription?.Dispose();
        _Switch(false);
    }

    void _Switch(bool isOn)
    {
        if (_watched != null)
            _watched.FireEnterRPMRegionEvent -= _Tell;
        _watched = isOn ? RaceSceneController.Instance?.LocalCarController?.CarView.CarPhysics.GearChangeLogic : null;
        if (_watched != null)
            _watched.FireEnterRPMRegionEvent += _Tell;
    }

    static void _Tell(RPMRegion region, bool isRacing)
    {
        if (isRacing && region == RPMRegion.Now)
            _logger.LogForced("RPMRegion: " + region);
    }
}
