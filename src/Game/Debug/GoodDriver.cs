/*
 * Plays the local truck's race by raising the same control events for throttle, gears and nitrous,
 * chosen from the race status. Nothing happens while there is no race or no truck physics.
 */
using Drayline.Core.Events;
using Drayline.MVVM;
using Drayline.Physics;

namespace Drayline.Debugging;

/// <summary>Presses the buttons of a race as a good player does.</summary>
public static class GoodDriver
{
    /// <summary>Once a frame.</summary>
    public static void Drive()
    {
        if (RaceSceneController.Instance is not { LocalCarController.CarView.CarPhysics: { } truck } race)
            return;
        switch (race.RaceStatus.Value)
        {
            case RaceStatusEnum.PreCountDown or RaceStatusEnum.CountDown:
                // Pressing below the optimal launch RPM and releasing at or above it keeps the
                // engine near that speed until the start.
                if (truck.Engine.CurrentRPM < truck.OptimalLaunchRPM)
                    ControlsEventsHelper.Throttle();
                else
                    ControlsEventsHelper.ThrottleStop();
                break;
            case RaceStatusEnum.InRace:
                // With NumGears at 6, the last shift is made from gear 4. Late counts too, so a
                // missed perfect moment still leads to a shift.
                if (truck.GearBox.CurrentGear < truck.GearBox.NumGears - 1
                    && truck.GearChangeLogic.CurrentChangeGearRating() is GearChangeRating.Perfect or GearChangeRating.Late)
                    ControlsEventsHelper.GearUp();
                if (truck is { NitrousAvailable: true, HasUsedNitrous: false }
                    && truck.SpeedMPH > PhysicsConstants.NITROUS_USE_MPH_FROM_PEAK_POWER(truck.Engine.PeakHorsePower))
                    ControlsEventsHelper.Nitrous();
                break;
        }
    }
}
