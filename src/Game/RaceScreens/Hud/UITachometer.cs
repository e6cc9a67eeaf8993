using System.Numerics;
using Drayline.MVVM.Models;
using Drayline.Physics;
using Velmora.Engine.Animation;
using Velmora.Engine.UI;
using Region = Drayline.Physics.RPMRegion;

namespace Drayline.UI;

/// <summary>
/// The engine's speed on a half circle, with coloured arcs where a shift is good and perfect, and the gear and speed in its middle.
/// It also names each rating and coaches beginners.
/// </summary>
public sealed class UITachometer : Component
{
    public const float RPM_SCALE = 1000;
    public const float RPM_VALUE_SCALE = 100;
    public const float RPM_ROUND_VALUE = 250;

    // Degrees: the scale begins at the left and runs with the clock.
    public const float TACHOMETER_START_ANGLE = 180;
    public const float TACHOMETER_AMOUNT_ANGLE = -180;
    public const float RED_ZONE_CIRCLE_END_AMOUNT_ANGLE = -90;

    // Seconds that the hint outlives its cause, as the needle trembles at the red line.
    const float GripHintTimeout = 0.2f;

    // A plate has the colour of the zone that the needle is in.
    static readonly Dictionary<Region, (string Term, UINotification.Type Type, UINotification.Style Style)> _regions = new()
    {
        [Region.Ready] = ("Race/RPMRegion/Ready", UINotification.Type.Hint, UINotification.Style.Neutral),
        [Region.Now] = ("Race/RPMRegion/Now", UINotification.Type.Hint, UINotification.Style.Positive),
        [Region.Late] = ("Race/RPMRegion/Late", UINotification.Type.Urgent, UINotification.Style.Negative),
        [Region.LaunchSlow] = ("Race/RPMRegion/LaunchSlow", UINotification.Type.Hint, UINotification.Style.Negative),
        [Region.LaunchGood] = ("Race/RPMRegion/LaunchGood", UINotification.Type.Hint, UINotification.Style.Neutral),
        [Region.LaunchPerfect] = ("Race/RPMRegion/LaunchPerfect", UINotification.Type.Hint, UINotification.Style.Positive),
        [Region.LaunchWheelspin] = ("Race/RPMRegion/LaunchWheelspin", UINotification.Type.Hint, UINotification.Style.Negative),
    };

    static readonly string[] _ratingTerms = [.. Enum.GetNames<GearChangeRating>().Select(static name => "Race/GearChangeRating/" + name)];

    Animator _animator => field ??= Get<Animator>()!;

    Transform _arrow = null!;
    UICroppedCircle _arrowCircle = null!, _greenZoneCircle = null!, _orangeZoneCircle = null!, _redZoneCircle = null!;
    readonly List<UICroppedCircle> _greenZoneMarks = [];
    UIDial _dial = null!;
    Text _speedMPHValueText = null!, _currentGearValueText = null!;
    UINotification _notification = null!;
    Localized _speedLabelText = null!;

    readonly SerialDisposable _unitBinding = new();
    float _redZoneStartValue, _rpmValue, _rpmMaxValue = 1;
    Region _region = Region.NotSet;
    Vector2 _orangeZoneRange, _greenZoneRange;
    int _shownSpeed = -1, _shownGear = -1;

    public UINotification Notification => _notification;

    /// <summary>In top gear nothing is left to shift to, and no hint asks for it.</summary>
    public bool HasGearLeft { get; set; } = true;

    public TachometerDisplayStateEnum TachometerDisplayState
    {
        get => (TachometerDisplayStateEnum)_animator.GetInteger("DisplayState");
        set => _animator.SetInteger("DisplayState", (int)value);
    }

    /// <summary>The middle of the green arc, from 0 at the left edge of the gauge to 1 at the right one.</summary>
    public float GreenZoneOffset
    {
        get
        {
            var from = AngleOf(_greenZoneRange.X);
            var middle = TACHOMETER_START_ANGLE + from + (AngleOf(_greenZoneRange.Y) - from) / 2;
            return 0.5f + 0.5f * MathF.Cos(middle * MathF.PI / 180);
        }
    }

    protected override void OnEnable() => _unitBinding.Disposable = PlayerPreferencesSingleton.Instance.IsImperialSystem.Subscribe(isImperial =>
    {
        _speedLabelText.Term = isImperial ? "Race/SpeedUnitMPH" : "Race/SpeedUnitKPH";
        _shownSpeed = _shownGear = -1;
    });

    protected override void OnDisable() => _unitBinding.Disposable = null;

    /// <summary>Spinning wheels hold the needle in the red long before the moment to shift, which would look like a call for it.</summary>
    public void SetIsWheelSpin(bool isWheelSpin)
    {
        _animator.SetBool("IsWheelSpin", isWheelSpin);
        if (isWheelSpin && HasGearLeft && _region is (Region.NotReady or Region.NearlyReady) && _rpmValue >= _redZoneStartValue)
            _notification.Set(Translation.Text("Race/WaitForGrip"), UINotification.Type.Hint, UINotification.Style.Negative, GripHintTimeout);
    }

    public void SetGearChangeZoneState(GearChangeZoneStateEnum state) => _animator.SetInteger("ArrowZoneState", (int)state);

    public void SetSpeed(float speedMPH, float speedKPH)
    {
        var speed = (int)(PlayerPreferencesSingleton.Instance.IsImperialSystem.Value ? speedMPH : speedKPH);
        if (speed == _shownSpeed)
            return;
        _shownSpeed = speed;
        _speedMPHValueText.Text = NumberTexts.Of(speed);
    }

    public void SetCurrentGear(int gear)
    {
        if (gear == _shownGear)
            return;
        _shownGear = gear;
        _currentGearValueText.Text = gear == 0 ? "N" : $"{gear}<size=48>{Translation.Text(OrdinalTerm(gear))}</size>";
    }

    public void SetValueRPM(float rpm)
    {
        _rpmValue = rpm;
        DrawArrow();
    }

    /// <summary>Fixes the end of the scale, and draws all that stands on it.</summary>
    public void SetTrueRedLineRPM(float maxValue)
    {
        _rpmMaxValue = RPM_ROUND_VALUE + RPM_ROUND_VALUE * MathF.Floor(maxValue / RPM_ROUND_VALUE);
        _dial.SetContent(maxValue, RPM_SCALE, RPM_VALUE_SCALE, TACHOMETER_START_ANGLE, TACHOMETER_AMOUNT_ANGLE * maxValue / _rpmMaxValue);
        DrawArrow();
        DrawRedZone();
        DrawOrangeZone();
        DrawGreenZone();
    }

    public void SetRedLineRPM(float rpm)
    {
        _redZoneStartValue = rpm;
        DrawRedZone();
    }

    /// <summary>The zones are drawn with the next <see cref="SetTrueRedLineRPM"/>.</summary>
    public void SetRPMOrangeZone(float from, float to) => _orangeZoneRange = new(from, to);

    /// <inheritdoc cref="SetRPMOrangeZone"/>
    public void SetRPMGreenZone(float from, float to) => _greenZoneRange = new(from, to);

    // One border alone, seen at once.
    /// <summary>Nothing in the game uses it today.</summary>
    public void SetEarlyGearStartRPM(float rpm)
    {
        _orangeZoneRange.X = rpm;
        DrawOrangeZone();
    }

    /// <summary>Nothing in the game uses it today.</summary>
    public void SetLateGearStartRPM(float rpm)
    {
        _orangeZoneRange.Y = rpm;
        DrawOrangeZone();
    }

    /// <summary>Nothing in the game uses it today.</summary>
    public void SetPerfectGearStartRPM(float rpm)
    {
        _greenZoneRange.X = rpm;
        DrawGreenZone();
    }

    /// <summary>Nothing in the game uses it today.</summary>
    public void SetPerfectGearEndRPM(float rpm)
    {
        _greenZoneRange.Y = rpm;
        DrawGreenZone();
    }

    public void GearChangedUp(GearChangeRating rating)
    {
        _animator.SetTrigger("GearChangeUpTrigger");
        _animator.SetInteger("GearChangeUpState", (int)rating);
        var style = rating switch
        {
            GearChangeRating.GoodLaunch or GearChangeRating.PerfectLaunch or GearChangeRating.Good or GearChangeRating.Perfect =>
                UINotification.Style.Positive,
            GearChangeRating.OkayLaunch => UINotification.Style.Neutral,
            _ => UINotification.Style.Negative,
        };
        if (rating is >= GearChangeRating.SlowLaunch and < GearChangeRating.NotSet)
            _notification.Set(Translation.Text(TermOf(rating)), UINotification.Type.Alert, style);
    }

    public void RPMRegionEntered(Region region, bool isRacing)
    {
        _region = isRacing ? region : Region.NotSet;
        if (!isRacing && !RaceLinks.Tutorial.IsStepActive(TutorialGlobalStepsEnum.RaceInitial)
            && Managers.Player?.SelectedLevelModel.Value?.IsTutorialGearChangeHelpNeeded != true)
            return;
        if (HasGearLeft && _regions.TryGetValue(region, out var hint))
            _notification.Set(Translation.Text(hint.Term), hint.Type, hint.Style);
    }

    public static string TermOf(GearChangeRating rating) => _ratingTerms[(int)rating];

    static string OrdinalTerm(int gear) => gear switch
    {
        1 => "Race/Gear/FirstSuffix",
        2 => "Race/Gear/SecondSuffix",
        3 => "Race/Gear/ThirdSuffix",
        _ => "Race/Gear/OtherSuffix",
    };

    float AngleOf(float rpm) => TACHOMETER_AMOUNT_ANGLE * Math.Clamp(rpm / _rpmMaxValue, 0, 1);

    void DrawArrow()
    {
        var angle = AngleOf(_rpmValue);
        _arrowCircle.StartAngle = TACHOMETER_START_ANGLE;
        _arrowCircle.AmountAngle = angle;
        _arrow.LocalEuler = new(0, 0, TACHOMETER_START_ANGLE + angle);
    }

    void DrawRedZone()
    {
        var start = TACHOMETER_START_ANGLE + AngleOf(_redZoneStartValue);
        _redZoneCircle.StartAngle = start;
        _redZoneCircle.AmountAngle = RED_ZONE_CIRCLE_END_AMOUNT_ANGLE - start;
    }

    void DrawOrangeZone() => DrawZone(_orangeZoneCircle, _orangeZoneRange);

    void DrawGreenZone()
    {
        DrawZone(_greenZoneCircle, _greenZoneRange);
        foreach (var mark in _greenZoneMarks)
            DrawZone(mark, _greenZoneRange);
    }

    void DrawZone(UICroppedCircle circle, Vector2 zone)
    {
        var from = AngleOf(zone.X);
        circle.StartAngle = TACHOMETER_START_ANGLE + from;
        circle.AmountAngle = AngleOf(zone.Y) - from;
    }
}
