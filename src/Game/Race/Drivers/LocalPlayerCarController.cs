using Drayline.Core.Events;
using Drayline.Events;
using Drayline.Physics;

namespace Drayline.Core;

/// <summary>Drives the player's truck with the player's buttons, and writes down how.</summary>
public sealed class LocalPlayerCarController : AbstractRaceCarController, IDisposable
{
    readonly IReplayRecorder _replayRecorder = new ReplayRecorder();
    readonly CompositeDisposable _disposables = [];

    bool _gearChangeUpLongPress;

    // A press lasts until the next step has seen it.
    bool _gearChangeUp;
    bool _gearChangeDown;
    bool _nitrous;
    bool _throttle;

    public LocalPlayerCarController(RaceCarView carView, IRaceLines lines)
        : base(carView, lines)
    {
        On<GearUpButtonLongPressEvent>(_ => _gearChangeUpLongPress = true);
        On<GearUpButtonDownEvent>(_ => _gearChangeUp = true);
        On<GearDownButtonDownEvent>(_ => _gearChangeDown = true);
        On<ThrottleButtonDownEvent>(_ => _throttle = true);
        On<ThrottleButtonUpEvent>(_ => _throttle = false);
        On<NitrousButtonDownEvent>(_ => _nitrous = true);
        // Back in the garage nobody wants the replay any more.
        On<GoToMainMenuGameEvent>(_ => _replayRecorder.Dispose());
    }

    /// <summary>The player has held the gear button for seconds, at any time of this race.</summary>
    public bool IsNeedToGearUpLongPress => _gearChangeUpLongPress;

    public bool IsNeedToGearUp => _gearChangeUp;

    public bool IsNeedToNitrous => _nitrous;

    public Replay? CapturedReplay => _replayRecorder.Replay;

    /// <summary>The player's truck waits for the start: the pedal only revs the engine.</summary>
    public override void UpdateCountDownPreviewPhysics(float deltaTime, int countDown)
    {
        WaitInNeutral(_throttle && CarPhysics.GearBox.CurrentGear <= 0 ? 1 : 0, deltaTime);
        _replayRecorder.UpdateCountDown(CarPhysics.Engine.CurrentRPM);
        ForgetPresses();
    }

    /// <summary>The throttle is always open, and the first gear goes in by itself.</summary>
    public override void UpdateRacePhysics(float deltaTime)
    {
        CarPhysics.DriverInputs = new DriverInputs
        {
            HandBrake = CarPhysics.DriverInputs.HandBrake,
            Throttle = 1,
            GearChangeUp = _gearChangeUp || CarPhysics.GearBox.CurrentGear == 0,
            GearChangeDown = _gearChangeDown,
            Nitrous = _nitrous,
        };
        _replayRecorder.Update(deltaTime, CarPhysics.DriverInputs);
        CarView.RunCarPhysics(deltaTime);
        ForgetPresses();
    }

    public void Dispose()
    {
        _disposables.Dispose();
        _replayRecorder.Dispose();
    }

    void On<T>(Action<T> listener) where T : class, IEvent, new()
    {
        EventSystem<T>.Subscribe(listener);
        _disposables.Add(Disposable.Create(listener, static l => EventSystem<T>.Unsubscribe(l)));
    }

    void ForgetPresses() => _gearChangeUp = _gearChangeDown = _nitrous = false;
}
