/*
 * Connects the controls and gauges of a race to the local player's driver. While the window is
 * active, button listeners turn presses into helper events, and gear presses must first pass a
 * debounce. OnUpdate reads the truck's physics and hands the values to the tachometer, the texts
 * and the nitrous button. Gear change ratings come by another path: they are events of the truck's
 * GearChangeLogic, subscribed when the HUD is made visible and dropped when it is hidden or the
 * window is destroyed.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Physics;
using Velmora.Engine.Animation;
using Velmora.Engine.Input;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// The dials and buttons of a race. A press becomes an event that the driver hears; the dials are fed once a frame from the truck
/// of the player.
/// </summary>
public sealed class GameWindow : Window, IGameWindow
{
    /// <summary>A gear button counts again after so many real seconds, so that one nervous press is one gear.</summary>
    const float GearDebounce = 0.3f;

    static readonly (GameWindowButtonEnum Button, string Parameter)[] _buttonDictionary =
    [
        (GameWindowButtonEnum.Throttle, "IsThrottleButtonVisible"),
        (GameWindowButtonEnum.GearDown, "IsGearDownButtonVisible"),
        (GameWindowButtonEnum.GearUp, "IsGearUpButtonVisible"),
        (GameWindowButtonEnum.Nitrous, "IsNitrousButtonVisible"),
    ];

    Animator _animator = null!;
    UIButton _pauseButton = null!, _gearUpButton = null!, _gearDownButton = null!, _throttleButton = null!;
    UINitrousButton _nitrousButton = null!;
    Text _rpmValueText = null!, _timeText = null!;
    UITachometer _tachometerView = null!;
    UIVersusPanel _versusPanel = null!;
    UIRush _rush = null!;
    SceneObject _startCall = null!;

    /// <summary>
    /// The object that was subscribed to is kept, so that the handlers are taken off that same one
    /// even if the race has since got another truck or is gone.
    /// </summary>
    GearChangeLogic? _localCarGearChangeLogic;
    float _lastGearUpTime, _lastGearDownTime;
    /// <summary>
    /// No number shown is ever -1 at the start, so the first value is written even when it is 0.
    /// </summary>
    int _shownRpm = -1, _shownTime = -1;

    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;
    public override bool DisableMultiTouchOnShow => false;

    public UINitrousButton NitrousButton => _nitrousButton;
    public UIButton GearUpButton => _gearUpButton;
    public UIButton ThrottleButton => _throttleButton;
    public UITachometer Tachometer => _tachometerView;

    /// <summary>From a change of <see cref="IsHUD_Visible"/> until its movement has ended.</summary>
    public bool IsHUDShowHideAnimating { get; private set; }

    public bool IsHUD_Visible
    {
        get => _animator.GetBool("IsHUD_Visible");
        set
        {
            // Setting the same value again must stop here: it would subscribe the gear handlers a
            // second time and raise IsHUDShowHideAnimating with no change of the animator to end
            // it.
            if (IsHUD_Visible == value)
                return;
            _animator.SetBool("IsHUD_Visible", value);
            IsHUDShowHideAnimating = true;
            // Subscribing takes the truck that the race has at this moment, so the local car
            // should exist before the HUD is shown.
            if (value)
                SubscribeOnGearChange();
            else
                UnsubscribeOnGearChange();
        }
    }

    static bool _IsFirstRace => RaceLinks.Tutorial.IsStepActive(TutorialGlobalStepsEnum.RaceInitial);

    protected override void OnActivate()
    {
        base.OnActivate();
        // Hiding the button in the first race also turns off pausing by the back key, since
        // OnBackKey asks whether the button is active.
        _pauseButton.Object.ActiveSelf = !_IsFirstRace;
        _throttleButton.OnUp.AddListener(OnThrottleButtonUp);
        _pauseButton.OnClick.AddListener(OnPauseButtonDowned);
        _gearUpButton.OnLongPressed.AddListener(OnGearUpLongPressed);
        _gearUpButton.OnDown.AddListener(OnGearUpButtonDowned);
        _gearDownButton.OnDown.AddListener(OnGearDownButtonDowned);
        _throttleButton.OnDown.AddListener(OnThrottleButtonDown);
        _nitrousButton.OnDown.AddListener(OnNitrousButtonDown);
    }

    protected override void OnDeactivate()
    {
        // Takes off exactly what OnActivate added. A listener left behind would be added again at
        // the next activation, and one press would then send its event twice.
        _throttleButton.OnUp.RemoveListener(OnThrottleButtonUp);
        _pauseButton.OnClick.RemoveListener(OnPauseButtonDowned);
        _gearUpButton.OnLongPressed.RemoveListener(OnGearUpLongPressed);
        _gearUpButton.OnDown.RemoveListener(OnGearUpButtonDowned);
        _gearDownButton.OnDown.RemoveListener(OnGearDownButtonDowned);
        _throttleButton.OnDown.RemoveListener(OnThrottleButtonDown);
        _nitrousButton.OnDown.RemoveListener(OnNitrousButtonDown);
        base.OnDeactivate();
    }

    protected override void OnDestroy()
    {
        // The window can be destroyed while the HUD is still visible, and the truck's logic would
        // then go on holding its handlers.
        UnsubscribeOnGearChange();
        base.OnDestroy();
    }

    public void SetButtonsVisible(GameWindowButtonEnum visibleButtons)
    {
        // Every parameter in the table is written, so a button whose flag is missing from the
        // argument is hidden, not left as it was.
        foreach (var (button, parameter) in _buttonDictionary)
            _animator.SetBool(parameter, visibleButtons.HasFlag(button));
    }

    public void SetTachometerDisplayState(TachometerDisplayStateEnum state) => _tachometerView.TachometerDisplayState = state;

    public void ShowVersusPanel() => _versusPanel.Show();
    public void HideVersusPanel() => _versusPanel.Hide();

    public override bool OnBackKey()
    {
        // Returning false tells the caller that the key was not used here.
        if (!_pauseButton.Object.IsActive)
            return false;
        OnPauseButtonDowned(_pauseButton);
        return true;
    }

    // The ends of the animations call these two.
    void _DoHUDShowFinished() => IsHUDShowHideAnimating = false;
    void _DoHUDHideFinished() => IsHUDShowHideAnimating = false;

    protected override void OnUpdate()
    {
        // Once the local driver has finished, or while there is no race or no local car, nothing
        // below runs and the dials keep their last values.
        if (RaceSceneController.Instance is not { LocalCarController: { IsFinished: false } driver } race)
            return;
        var status = race.RaceStatus.Value;
        // Skipping works only in the preview, and not in the first race.
        if (status == RaceStatusEnum.Preview && !_IsFirstRace && WantsToSkip(Platform.Input))
            ControlsEventsHelper.Skip();
        _startCall.ActiveSelf = status == RaceStatusEnum.PreCountDown && !RaceLinks.Tutorial.IsTutorialWindowShowing;

        var truck = driver.CarView.CarPhysics;
        var engine = truck.Engine;
        var gearBox = truck.GearBox;
        var shifts = truck.GearChangeLogic;

        ShowNumber(_rpmValueText, ref _shownRpm, (int)engine.GaugeTextVisibleRPM);
        // ShowTime takes this number as seconds, whatever its name says: 12.345 becomes 1234
        // hundredths. Before the start it shows 0.
        ShowTime(race.RaceStarted ? race.Timer.TimeMs : 0);
        _tachometerView.SetIsWheelSpin(truck.Wheels.WheelSpin > 0);
        _rush.IsBurning = truck.IsUsingNitrous;
        _tachometerView.SetRedLineRPM(truck.RedLineRPM);
        // The button wants the part that is used up: with 2 left of 5 it gets 1 - 0.4 = 0.6. A
        // truck that started with none gets 0, which also avoids a division by zero.
        _nitrousButton.SetNitrousAmount(
            engine.NitrousTimeLeftAtStart > 0 ? 1 - MathF.Abs(engine.NitrousTimeLeft / engine.NitrousTimeLeftAtStart) : 0);

        // Gears count from 0 here, so with NumGears at 6 the last is 5 and shifting up is possible
        // up to gear 4. In the last gear both zones below collapse to 0 and the zone state is
        // None.
        var canShiftUp = gearBox.CurrentGear < gearBox.NumGears - 1;
        _tachometerView.HasGearLeft = canShiftUp;
        var green = canShiftUp ? TachometerZonesHelper.GetRPMValue(truck.IdleRPM, truck.RedLineRPM, shifts.PerfectGearZoneRange) : default;
        var orange = canShiftUp ? TachometerZonesHelper.GetRPMValue(truck.IdleRPM, truck.RedLineRPM, shifts.GoodGearZoneRange) : default;
        _tachometerView.SetRPMGreenZone(green.X, green.Y);
        _tachometerView.SetRPMOrangeZone(orange.X, orange.Y);
        // Needle prefers the gliding value but falls back on the rated one when they disagree
        // about the green zone. With green from 6000 to 6500, gliding 5950 and rated 6020 give
        // 6020; gliding 5900 and rated 5950 give 5900.
        _tachometerView.SetValueRPM(Needle(driver.CarView.ShownRPM, engine.GaugeRPM, green));
        _tachometerView.SetTrueRedLineRPM(engine.TrueRedLineRPM);
        _tachometerView.SetGearChangeZoneState(canShiftUp ? shifts.GearChangeZoneState : GearChangeZoneStateEnum.None);
        _tachometerView.SetSpeed(truck.SpeedMPH, truck.SpeedKPH);
        _tachometerView.SetCurrentGear(gearBox.CurrentGear);
    }

    static bool WantsToSkip(IInput input) =>
        input.WasPressed(PointerButton.Left) || input.WasPressed(Key.Escape) || input.WasPressed(Key.Space) || input.WasPressed(Key.Return);

    /// <summary>The needle glides between the steps, and trembles, but it is in the green exactly while a shift would be perfect.</summary>
    static float Needle(float gliding, float rated, Vector2 green) =>
        (gliding >= green.X && gliding <= green.Y) == (rated >= green.X && rated <= green.Y) ? gliding : rated;

    /// <summary>
    /// The caller's field remembers what the label shows, so the text is assigned only when the
    /// number changes.
    /// </summary>
    static void ShowNumber(Text label, ref int shown, int number)
    {
        if (shown == number)
            return;
        shown = number;
        label.Text = NumberTexts.Of(number);
    }

    /// <summary>Hundredths are all that an eye can follow.</summary>
    void ShowTime(float seconds)
    {
        // The cast cuts off and does not round, so the clock never shows a hundredth that has not
        // passed yet.
        var hundredths = (int)(seconds * 100);
        if (hundredths == _shownTime)
            return;
        _shownTime = hundredths;
        _timeText.Text = NumberTexts.OfHundredths(hundredths);
    }

    void OnThrottleButtonDown(UIButton button) => ControlsEventsHelper.Throttle();
    void OnThrottleButtonUp(UIButton button) => ControlsEventsHelper.ThrottleStop();
    void OnNitrousButtonDown(UIButton button) => ControlsEventsHelper.Nitrous();
    void OnGearUpLongPressed(UIButton button) => ControlsEventsHelper.LongGearUp();
    void OnPauseButtonDowned(UIButton button) => RaceEventsHelper.Pause();

    void OnGearUpButtonDowned(UIButton button)
    {
        // Up and down keep separate times, so a shift down straight after a shift up still counts.
        if (IsAccepted(ref _lastGearUpTime))
            ControlsEventsHelper.GearUp();
    }

    void OnGearDownButtonDowned(UIButton button)
    {
        if (IsAccepted(ref _lastGearDownTime))
            ControlsEventsHelper.GearDown();
    }

    static bool IsAccepted(ref float lastTime)
    {
        // Unscaled time keeps the pause between presses the same when the race runs in slow
        // motion.
        var now = Platform.Clock.UnscaledTime;
        // After a press accepted at 10.0, one at 10.2 is refused and one at 10.4 accepted. A
        // refused press leaves lastTime alone, so rapid tapping cannot put off the next gear.
        if (now <= lastTime + GearDebounce)
            return false;
        lastTime = now;
        return true;
    }

    void OnGearChangedUp(GearChangeRating rating)
    {
        _tachometerView.GearChangedUp(rating);
        _rush.Flash(rating);
    }

    void SubscribeOnGearChange()
    {
        // Without a race or a local car the field becomes null, and no ratings arrive until the
        // HUD is hidden and shown again.
        _localCarGearChangeLogic = RaceSceneController.Instance?.LocalCarController?.CarView.CarPhysics.GearChangeLogic;
        if (_localCarGearChangeLogic is null)
            return;
        _localCarGearChangeLogic.FireGearChangeUpEvent += OnGearChangedUp;
        _localCarGearChangeLogic.FireEnterRPMRegionEvent += _tachometerView.RPMRegionEntered;
    }

    void UnsubscribeOnGearChange()
    {
        if (_localCarGearChangeLogic is null)
            return;
        _localCarGearChangeLogic.FireGearChangeUpEvent -= OnGearChangedUp;
        _localCarGearChangeLogic.FireEnterRPMRegionEvent -= _tachometerView.RPMRegionEntered;
        // Clearing the field makes a second call harmless, as when the window is destroyed after
        // the HUD was hidden.
        _localCarGearChangeLogic = null;
    }
}
