using Drayline.Config;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;
using Velmora.UI;

namespace Drayline.UI;

/// <summary>
/// Base of every screen, dialog, overlay and bar. A window is made from the template of its type's name and shown and hidden
/// only through the window manager.
/// </summary>
public abstract class Window : Component, IInputManagerListener
{
    protected IWindowManager _manager = null!;
    IDisposable? _multiTouchDisposable;
    WindowPriority _windowPriority;

    /// <summary>Survives a clearing of the stack and is never unloaded.</summary>
    public bool IsUndestroyable { get; set; }

    /// <summary>Off: the windows below this one are not drawn.</summary>
    public bool IsTransparent { get; set; } = true;

    /// <summary>On a canvas of its own, among the things of a place: the stack leaves it there.</summary>
    public virtual bool StandsInWorld => false;

    public virtual WindowPriority Priority { get => _windowPriority; set => _windowPriority = value; }

    /// <summary>Term of the title, for the top bar.</summary>
    public virtual string LocalizedName => "-";
    public virtual SoundsEnum ShowSound =>
        Priority == WindowPriority.Dialogs ? SoundsEnum.UiWindowShowDialog : SoundsEnum.WindowOpen;
    public virtual SoundsEnum HideSound => SoundsEnum.WindowClose;

    /// <summary>While such a window is shown, two fingers cannot press two buttons at once.</summary>
    public virtual bool DisableMultiTouchOnShow => true;

    public string Name => Object.Name;
    public bool IsShowing => Object.ActiveSelf;

    /// <summary>Still to be seen, but its hide is under way.</summary>
    public bool IsLeaving => Leaving != null;

    /// <summary>Stands for the hide that is under way. A show takes it away, and that hide then does nothing more.</summary>
    internal object? Leaving { get; private set; }

    public CanvasGroup? CanvasGroup => Get<CanvasGroup>();

    /// <summary>What the transitions play and wait for: the animations of this window whose objects are switched on.</summary>
    public List<WindowAnimation> WindowAnimations =>
        AllAnimations().FindAll(static animation => animation.IsAwaited && animation.Object.IsActive);

    protected ILogger Logger => LoggingService.GetLoggerExplicitly(GetType());

    /// <summary>What is bound while the window is shown. It is emptied at the next hide.</summary>
    protected CompositeDisposable ActivateDisposables { get; } = [];

    /// <summary>The same, for helpers that bind a part of this window.</summary>
    internal ICollection<IDisposable> WhileShown => ActivateDisposables;

    /// <summary>Called each time the window manager hands the window out.</summary>
    public void Setup(IWindowManager manager)
    {
        _manager = manager;
        foreach (var animation in AllAnimations())
            animation.IsUnscaled = true;
    }

    /// <summary>For the transitions; the game shows a window through the window manager.</summary>
    public void Show()
    {
        Stay();
        if (DisableMultiTouchOnShow)
        {
            _multiTouchDisposable?.Dispose();
            _multiTouchDisposable = GlobalMultiTouchCounter.GetDisableToken();
        }
        Object.ActiveSelf = true;
        OnActivate();
        UISounds.Play(ShowSound);
    }

    /// <inheritdoc cref="Show"/>
    public void Hide()
    {
        Stay();
        UISounds.Stop(ShowSound);
        Object.ActiveSelf = false;
        OnDeactivate();
        UISounds.Play(HideSound);
        _multiTouchDisposable?.Dispose();
    }

    /// <summary>For transitions that take their time.</summary>
    internal object BeginLeaving() => Leaving = new();

    void Stay()
    {
        if (!IsLeaving)
            return;
        Leaving = null;
        if (CanvasGroup is not { } group)
            return;
        Tween.KillAllOf(group);
        group.Alpha = 1;
    }

    public void SetParent(Transform parent) => Transform.SetParent(parent);
    public void SetAsFirstSibling() => Transform.SiblingIndex = 0;

    /// <summary>The window is shown: <see cref="Bind"/> what it shows, and say what its buttons do.</summary>
    protected virtual void OnActivate() => ActivateDisposables.Clear();

    protected virtual void OnDeactivate() => ActivateDisposables.Clear();

    /// <summary>Answers the button until the window hides. A button that this window's template lacks is passed over.</summary>
    protected void OnClick(UIButton? button, Action action) => button?.WhenClicked(action).AddTo(ActivateDisposables);

    /// <summary>As above, for an answer that takes its time; its failure is logged.</summary>
    protected void OnClick(UIButton? button, Func<Task> action) => button?.WhenClicked(action).AddTo(ActivateDisposables);

    /// <summary>Shows every value of the source until the window hides.</summary>
    protected void Bind<T>(Observable<T> source, Action<T> show) => source.Subscribe(show).AddTo(ActivateDisposables);

    /// <summary>True: the key is used up. False lets it go on to the window below.</summary>
    public virtual bool OnBackKey() => true;

    protected override void OnDestroy()
    {
        ActivateDisposables.Dispose();
        _multiTouchDisposable?.Dispose();
    }

    List<WindowAnimation> AllAnimations() => Object.GetAllBelow<WindowAnimation>(alsoInactive: true);
}
