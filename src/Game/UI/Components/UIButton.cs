using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// What the player presses. It stands beside the toolkit's own button on one object and turns its click, press and release into
/// events of its own, with sound and movement.
/// </summary>
[Needs(typeof(Button))]
public class UIButton : Component
{
    /// <summary>Seconds.</summary>
    public const int LongPressTime = 3;

    /// <summary>Units that the label sinks while the button is down.</summary>
    public const int LabelPressOffset = -6;

    public UIButtonClickedEvent OnClick { get; } = new();
    public UIButtonDownedEvent OnDown { get; } = new();
    public UIButtonUpedEvent OnUp { get; } = new();
    public UIButtonLongPressedEvent OnLongPressed { get; } = new();
    public Observable<UIButton> OnClickAsObservable => OnClick.AsObservable();

    /// <summary>Held with the first pointer, also while the button gives no click.</summary>
    public Value<bool> IsPressed { get; } = new(false);

    public Text? Label => Object.GetBelow<Text>(alsoInactive: true);
    public Localized? LocalizedLabel => Label?.Get<Localized>();
    public CanvasGroup? Group => Get<CanvasGroup>();
}
