/*
 * Feeds a recorded race to the truck step by step. SetReplay must come before the countdown, or an
 * empty replay is played.
 */
using Drayline.Physics;

namespace Drayline.Core;

/// <summary>Drives as another player did.</summary>
public sealed class ReplayCarController(RaceCarView carView, IRaceLines lines) : AbstractRaceCarController(carView, lines)
{
    ReplayPlayback _playback = new(new Replay());

    public void SetReplay(Replay replay) => _playback = new ReplayPlayback(replay);

    public override void UpdateCountDownPreviewPhysics(float deltaTime, int countDown)
    {
        // The recorded revs become a throttle as a share of the red line.
        CarPhysics.DriverInputs = _playback.Inputs with { Throttle = _playback.StartRPM / CarPhysics.Engine.RedLineRPM };
        CarView.RunCarPhysics(deltaTime);
    }

    public override void UpdateRacePhysics(float deltaTime)
    {
        // Until the launch, each step sets the engine back to the recorded revs, so the start does
        // not depend on how it revved here.
        if (!CarPhysics.HasLaunched)
            CarPhysics.Engine.SetRevs(_playback.StartRPM);
        _playback.Advance(deltaTime);
        CarPhysics.DriverInputs = _playback.Inputs;
        CarView.RunCarPhysics(deltaTime);
    }
}
