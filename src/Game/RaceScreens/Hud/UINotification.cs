/*
 * Shows messages of two sorts, each with its own countdown: alerts go to the large text, hints and
 * urgent hints to the plate. Set stores text, colour and time; OnUpdate shows or hides by the time
 * left and then counts down, in real time, so slow motion does not lengthen a message.
 */
using Velmora.Engine.Maths;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// Names each launch and shift in big letters, and below them coaches the player on a plate. A hint never takes a rating away
/// before it could be read.
/// </summary>
public sealed class UINotification : Component
{
    public enum Type
    {
        Alert,
        Hint,

        /// <summary>Flashes until another kind comes.</summary>
        Urgent,
    }

    public enum Style { Neutral, Positive, Negative }

    Text _notificationText = null!, _hintText = null!;
    Panel _hintPlate = null!;
    bool _isUrgent;

    // Seconds of real time.
    float _alertTimeLeft, _hintTimeLeft, _flashTime;

    public Colour NeutralColour { get; set; } = Colour.White;
    public Colour PositiveColour { get; set; } = Colour.White;
    public Colour NegativeColour { get; set; } = Colour.White;

    public float TimeoutInSeconds { get; set; } = 1.5f;
    public float FlashingTimeInMilliseconds { get; set; } = 200;

    public void Set(string text, Type type, Style style, float? timeout = null)
    {
        var colour = style switch
        {
            Style.Positive => PositiveColour,
            Style.Negative => NegativeColour,
            _ => NeutralColour,
        };
        // An urgent hint that is set again while one is flashing keeps its rhythm; otherwise
        // repeated calls would hold it at full brightness.
        if (!_isUrgent)
            _flashTime = 0;
        _isUrgent = type == Type.Urgent;
        // Infinity less any frame time is still infinity, so an urgent hint does not run out, and
        // a timeout passed with it is ignored.
        var seconds = _isUrgent ? float.PositiveInfinity : timeout ?? TimeoutInSeconds;
        // An alert also ends the hint on the plate, while a hint leaves the alert and its time
        // untouched.
        if (type == Type.Alert)
        {
            (_notificationText.Text, _notificationText.Colour, _alertTimeLeft, _hintTimeLeft) = (text, colour, seconds, 0);
            _notificationText.Get<TweenAnimation>()?.Restart();
        }
        else
            (_hintText.Text, _hintPlate.Colour, _hintTimeLeft) = (text, colour, seconds);
    }

    protected override void OnEnable() => (_alertTimeLeft, _hintTimeLeft, _isUrgent) = (0, 0, false);

    protected override void OnUpdate()
    {
        if (_alertTimeLeft <= 0)
            _notificationText.Text = "";
        _hintPlate.Object.ActiveSelf = _hintTimeLeft > 0;
        var fades = _flashTime * 1000 / FlashingTimeInMilliseconds;
        // The alpha swings evenly between 1 and 0.45. With 200 milliseconds it is 1 at the start,
        // 0.45 after 0.2 seconds, 0.725 after 0.3 and 1 again after 0.4.
        _hintPlate.Get<CanvasGroup>()!.Alpha = _isUrgent ? float.Lerp(0.45f, 1, MathF.Abs(fades % 2 - 1)) : 1;

        var seconds = Platform.Clock.UnscaledDeltaTime;
        // Counted down after the display is set, so even a very short timeout is seen for one
        // frame.
        _alertTimeLeft -= seconds;
        _hintTimeLeft -= seconds;
        _flashTime += seconds;
    }
}
