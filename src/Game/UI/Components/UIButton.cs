using Drayline.Config;
using Drayline.UI.Windows;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>What the player presses: the toolkit's button with sound, a long press, and listeners that can be taken away for a while.</summary>
public class UIButton : Button
{
    /// <summary>Seconds.</summary>
    public const int LongPressTime = 3;

    TapScaleAnimation? _tapScaleAnimation;
    ButtonEcho? _buttonEcho;
    UIRewardParticles? _particles = null;
    IDisposable? _remoteTest;
    bool _clicked, _tapScaleCompleted, _isDown;
    float _pressedTime;

    public UIButtonClickedEvent OnClick { get; } = new();
    public UIButtonDownedEvent OnDown { get; } = new();
    public UIButtonUpedEvent OnUp { get; } = new();
    public UIButtonLongPressedEvent OnLongPressed { get; } = new();
    public Observable<UIButton> OnClickAsObservable => OnClick.AsObservable();

    /// <summary>For views that keep their own subscriptions; a window has <c>OnClick</c>.</summary>
    public IDisposable WhenClicked(Action action) => OnClickAsObservable.Subscribe(_ => action());

    /// <summary>A press on the button while it is dead tells why.</summary>
    /// <param name="reason">Asked for at the press.</param>
    public IDisposable ExplainWhileDead(Func<string> reason) => IsPressed.Where(isPressed => isPressed && !Interactable)
        .Subscribe(_ => Managers.Windows.GetWindow<HintWindow>().ShowHint(reason(), Transform, new(0, 40, 0)));

    /// <inheritdoc cref="WhenClicked(Action)"/>
    public IDisposable WhenClicked(Func<Task> action) => OnClickAsObservable.Subscribe(_ => action().RunLogged(caller: Object.Name));

    /// <summary>Held with the first pointer, also while the button gives no click.</summary>
    public new Value<bool> IsPressed { get; } = new(false);

    /// <summary>Held, and alive.</summary>
    public bool IsDown
    {
        get => _isDown;
        set
        {
            if (_isDown == value)
                return;
            _isDown = value;
            _pressedTime = 0;
            if (value)
                DoDown();
            else
                DoUp();
        }
    }

    /// <summary>Nothing in the game uses it today.</summary>
    public Localized? LocalizedLabel => Label.Get<Localized>();
    public CanvasGroup? Group => Get<CanvasGroup>();

    protected override void OnWake()
    {
        base.OnWake();
        _tapScaleAnimation = Get<TapScaleAnimation>();
        _remoteTest = PlayerPreferencesSingleton.Instance.RemoteTestEnabled.Subscribe(SetEcho);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Clicked += OnButtonClicked;
        if (_tapScaleAnimation != null)
            _tapScaleAnimation.AnimationEvent += OnTapScaleAnimationCompleted;
    }

    protected override void OnDisable()
    {
        Clicked -= OnButtonClicked;
        if (_tapScaleAnimation != null)
            _tapScaleAnimation.AnimationEvent -= OnTapScaleAnimationCompleted;
        IsPressed.Value = false;
        IsDown = _clicked = false;
        base.OnDisable();
    }

    protected override void OnDestroy() => _remoteTest?.Dispose();

    /// <summary>What glitters about the button says that it can be pressed.</summary>
    protected override void ShowState()
    {
        base.ShowState();
        _particles?.Object.ActiveSelf = Interactable;
    }

    public override void OnPointerDown(PointerData pointer)
    {
        base.OnPointerDown(pointer);
        if (pointer.Button != Velmora.Engine.Input.PointerButton.Left)
            return;
        IsPressed.Value = true;
        UpdateIsDownState();
    }

    public override void OnPointerUp(PointerData pointer)
    {
        base.OnPointerUp(pointer);
        IsPressed.Value = false;
        UpdateIsDownState();
    }

    protected override void OnLateUpdate()
    {
        // Idle buttons, nearly all of them, cost one comparison.
        if (!_isDown && !IsPressed.Value)
            return;
        UpdateIsDownState();
        if (!_isDown)
            return;
        var before = _pressedTime;
        _pressedTime += Platform.Clock.UnscaledDeltaTime;
        if (before < LongPressTime && _pressedTime >= LongPressTime)
            OnLongPressed.Invoke(this);
    }

    protected virtual void DoDown() => OnDown.Invoke(this);
    protected virtual void DoUp() => OnUp.Invoke(this);

    /// <summary>The toolkit reports a click. With a press animation it waits until that has played; a key starts none.</summary>
    protected virtual void OnButtonClicked()
    {
        _clicked = true;
        if (_tapScaleAnimation is not { IsEventComing: true } || _tapScaleCompleted)
            InvokeOnClick();
    }

    void OnTapScaleAnimationCompleted()
    {
        _tapScaleCompleted = true;
        if (_clicked)
            InvokeOnClick();
    }

    void InvokeOnClick()
    {
        _clicked = _tapScaleCompleted = false;
        if (OnClick.Listeners > 0)
            UISounds.Play(SoundsEnum.Click);
        OnClick.Invoke(this);
    }

    void UpdateIsDownState() => IsDown = IsPressed.Value && IsInteractable;

    void SetEcho(bool isOn)
    {
        if (isOn && !_buttonEcho.Alive())
            _buttonEcho = ButtonEcho.Create(this);
        else if (!isOn && _buttonEcho.Alive())
            _buttonEcho.Object.Destroy();
    }
}

/// <summary>A button that counts what is new behind it.</summary>
public class UIButtonWithNotifications : UIButton
{
    Badge? _uiButtonNotification;

    public Badge NotificationCounter =>
        _uiButtonNotification ??= Object.GetBelow<Badge>(alsoInactive: true)
            ?? new SceneObject("notifications", Transform, transform: new RectTransform()).Add<Badge>();
}

/// <summary>It also tells which kinds of parts have a free place.</summary>
public class UIButtonWithNotificationsAndSockets : UIButtonWithNotifications
{
    protected UISocketNotification _sockets = null!;
}
