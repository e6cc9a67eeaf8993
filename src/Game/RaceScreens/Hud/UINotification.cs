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

    Text notificationText = null!, hintText = null!;
    Panel hintPlate = null!;
    bool isUrgent;

    // Seconds of real time.
    float alertTimeLeft, hintTimeLeft, flashTime;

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
        if (!isUrgent)
            flashTime = 0;
        isUrgent = type == Type.Urgent;
        var seconds = isUrgent ? float.PositiveInfinity : timeout ?? TimeoutInSeconds;
        if (type == Type.Alert)
        {
            (notificationText.Text, notificationText.Colour, alertTimeLeft, hintTimeLeft) = (text, colour, seconds, 0);
            notificationText.Get<TweenAnimation>()?.Restart();
        }
        else
            (hintText.Text, hintPlate.Colour, hintTimeLeft) = (text, colour, seconds);
    }

    protected override void OnEnable() => (alertTimeLeft, hintTimeLeft, isUrgent) = (0, 0, false);

    protected override void OnUpdate()
    {
        if (alertTimeLeft <= 0)
            notificationText.Text = "";
        hintPlate.Object.ActiveSelf = hintTimeLeft > 0;
        var fades = flashTime * 1000 / FlashingTimeInMilliseconds;
        hintPlate.Get<CanvasGroup>()!.Alpha = isUrgent ? float.Lerp(0.45f, 1, MathF.Abs(fades % 2 - 1)) : 1;

        var seconds = Platform.Clock.UnscaledDeltaTime;
        alertTimeLeft -= seconds;
        hintTimeLeft -= seconds;
        flashTime += seconds;
    }
}
