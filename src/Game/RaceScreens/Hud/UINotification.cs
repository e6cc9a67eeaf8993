using Velmora.Engine.Maths;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;
using Velmora.Utils.Extensions;

namespace Drayline.UI;

/// <summary>The line that names each launch and shift and coaches the player before it.</summary>
[Needs(typeof(CanvasGroup))]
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

    CanvasGroup Group => Get<CanvasGroup>()!;
    Text notificationText = null!;
    readonly SerialDisposable pending = new();
    Type? currentType;
    bool isFlashing;
    float defaultVerticalPosition;

    public Colour NeutralColour { get; set; } = Colour.White;
    public Colour PositiveColour { get; set; } = Colour.White;
    public Colour NegativeColour { get; set; } = Colour.White;

    public float TimeoutInSeconds { get; set; } = 1.5f;
    public float FlashingTimeInMilliseconds { get; set; } = 200;

    RectTransform Rect => (RectTransform)Transform;

    protected override void OnWake() => defaultVerticalPosition = Rect.AnchoredPosition.Y;

    protected override void OnEnable()
    {
        notificationText.Text = "";
        Group.Alpha = 1;
        isFlashing = false;
        currentType = null;
    }

    protected override void OnDisable()
    {
        pending.Disposable = null;
        isFlashing = false;
    }

    public void Set(string text, Type type, Style style, float? timeout = null)
    {
        SetText(text);
        SetPosition(type);
        SetStyle(style);
        if (type == Type.Urgent)
        {
            if (currentType != Type.Urgent)
            {
                pending.Disposable = null;
                _ = Flash().SuppressThrow();
            }
        }
        else
        {
            isFlashing = false;
            pending.Disposable = Observable.Timer(TimeSpan.FromSeconds(timeout ?? TimeoutInSeconds), Platform.Clock.RealTime)
                .Subscribe(_ => SetText(""));
            if (type == Type.Alert)
                notificationText.Get<TweenAnimation>()?.Restart();
        }
        currentType = type;
    }

    public void SetText(string text) => notificationText.Text = text;

    public void SetPosition(Type type) => Rect.AnchoredPosition = new(
        Rect.AnchoredPosition.X, defaultVerticalPosition + (type == Type.Alert ? DefaultUIConstants.Offset.Small : 0));

    public void SetStyle(Style style) => notificationText.Colour = style switch
    {
        Style.Positive => PositiveColour,
        Style.Negative => NegativeColour,
        _ => NeutralColour,
    };

    public async Task Flash()
    {
        isFlashing = true;
        while (isFlashing)
        {
            await Group.FadeInAsync(FlashingTimeInMilliseconds, Ease.Linear, DestroyToken);
            await Group.FadeOutAsync(FlashingTimeInMilliseconds, Ease.Linear, DestroyToken);
        }
        Group.Alpha = 1;
    }
}
