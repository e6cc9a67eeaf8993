using Drayline.Physics;

namespace Drayline.Core;

public sealed class LocalPlayerRaceCarView : RaceCarView
{
    // Seconds in which the engine is heard to take the throttle, and to let go of it.
    const float _ToMaxThrottleTime = 0.17f;
    const float _ToMinThrottleTime = 0.55f;

    float _throttleImitation;

    protected override float _GetLoadUnloadEngineSoundsMixingNormalizedValue(float deltaTime)
    {
        switch (RaceStatus)
        {
            case RaceStatusEnum.Preview:
                return 0;
            case RaceStatusEnum.InRace:
                return CarPhysics.GearBox.Clutch;
        }
        var change = CarPhysics.DriverInputs.Throttle > 0 ? deltaTime / _ToMaxThrottleTime : -deltaTime / _ToMinThrottleTime;
        return _throttleImitation = Math.Clamp(_throttleImitation + change, 0, 1);
    }
}
