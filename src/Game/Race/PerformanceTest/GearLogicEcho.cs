using Drayline.Physics;

namespace Drayline.Core;

/// <summary>Tells the log when the moment to shift has come, so that a program outside can drive.</summary>
public sealed class GearLogicEcho : Component
{
    static readonly ILogger _logger = LoggingService.GetLogger<GearLogicEcho>();

    GearChangeLogic? _watched;
    int _toldInGear;

    // A truck that is set up anew at the line has another logic.
    protected override void OnUpdate() => Watch(PlayerPreferencesSingleton.Instance.RemoteTestEnabled.Value
        ? RaceSceneController.Instance?.LocalCarController?.CarView.CarPhysics.GearChangeLogic : null);

    protected override void OnDisable() => Watch(null);

    void Watch(GearChangeLogic? logic)
    {
        if (logic == _watched)
            return;
        if (_watched != null)
            _watched.FireEnterRPMRegionEvent -= Tell;
        (_watched, _toldInGear) = (logic, 0);
        if (_watched != null)
            _watched.FireEnterRPMRegionEvent += Tell;
    }

    void Tell(RPMRegion region, bool isRacing)
    {
        // With spinning wheels the needle can fly past the moment between two steps.
        var gear = RaceSceneController.Instance?.LocalCarController?.CarView.CarPhysics.GearBox.CurrentGear ?? 0;
        if (!isRacing || !(region == RPMRegion.Now || region == RPMRegion.Late && gear != _toldInGear))
            return;
        _toldInGear = gear;
        _logger.LogForced("RPMRegion: " + RPMRegion.Now);
    }
}
