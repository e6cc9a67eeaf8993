using Drayline.Physics;

namespace Drayline.Core;

/// <summary>Tells the log when the moment to shift has come, so that a program outside can drive.</summary>
public sealed class GearLogicEcho : Component
{
    static readonly ILogger _logger = LoggingService.GetLogger<GearLogicEcho>();

    GearChangeLogic? _watched;

    // A truck that is set up anew at the line has another logic.
    protected override void OnUpdate() => _Watch(PlayerPreferencesSingleton.Instance.RemoteTestEnabled.Value
        ? RaceSceneController.Instance?.LocalCarController?.CarView.CarPhysics.GearChangeLogic : null);

    protected override void OnDisable() => _Watch(null);

    void _Watch(GearChangeLogic? logic)
    {
        if (logic == _watched)
            return;
        if (_watched != null)
            _watched.FireEnterRPMRegionEvent -= _Tell;
        _watched = logic;
        if (_watched != null)
            _watched.FireEnterRPMRegionEvent += _Tell;
    }

    static void _Tell(RPMRegion region, bool isRacing)
    {
        if (isRacing && region == RPMRegion.Now)
            _logger.LogForced("RPMRegion: " + region);
    }
}
