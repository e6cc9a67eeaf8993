using System.Numerics;
using Velmora.Engine.Input;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>How a control looks whatever the pointer does.</summary>
public enum StagedLook { None, Hover, Press }

/// <summary>Something to use: it knows whether the pointer is over it or presses it, has the focus, or is dead.</summary>
public abstract class Control : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, ICanvasGroupListener
{
    const float PressDepth = 6, DeadAlpha = 0.38f;
    bool isInteractable = true;

    public RectTransform RectTransform => (RectTransform)Transform;

    /// <summary>The own switch. A dead control gives no click, but its object still hears of presses.</summary>
    public bool Interactable
    {
        get => isInteractable;
        set
        {
            if (isInteractable == value)
                return;
            isInteractable = value;
            Refresh();
        }
    }

    /// <summary>The own switch and those of all canvas groups above.</summary>
    public bool IsInteractable => isInteractable && IsRunning && CanvasGroup.Allows(Transform, static group => group.Interactable);

    public bool IsHovered { get => field || Looks == StagedLook.Hover; private set; }
    public bool IsPressed { get => field || Looks == StagedLook.Press; private set; }

    /// <summary>For pictures of the design.</summary>
    public StagedLook Looks { get; set; }
    public bool HasFocus { get; private set; }

    /// <summary>Off: Tab and the arrows pass it by.</summary>
    public bool TakesFocus { get; set; } = true;

    /// <summary>By the pointer or by the keyboard's focus.</summary>
    protected bool IsLit => IsHovered || ShowsFocus;

    protected bool ShowsFocus => HasFocus && Platform.Ui.Focus.IsShown;

    internal Vector2 DrawShift => SinksWhenPressed && IsPressed && IsInteractable ? new(0, -PressDepth) : default;
    internal float DrawAlpha => isInteractable ? 1 : DeadContentAlpha;
    internal virtual float DeadContentAlpha => DeadAlpha;
    protected virtual bool SinksWhenPressed => true;

    internal Vector2 ScreenCentre
    {
        get
        {
            var centre = RectTransform.ToWorld(new(RectTransform.Rect.Centre, 0));
            return new(centre.X, centre.Y);
        }
    }

    /// <summary>Shows the present state.</summary>
    protected virtual void ShowState() { }

    /// <summary>The keyboard presses it.</summary>
    public virtual void Submit() { }

    /// <summary>An arrow key while it has the focus. True: it used the key itself.</summary>
    protected internal virtual bool Steer(Vector2 side) => false;

    protected internal void Refresh()
    {
        if (Object == null)
            return;
        RectTransform.Canvas?.MarkChanged();
        ShowState();
    }

    internal void FocusChanged(bool hasFocus)
    {
        HasFocus = hasFocus;
        OnFocusChanged();
        Refresh();
    }

    protected virtual void OnFocusChanged() { }

    public virtual void OnPointerEnter(PointerData pointer)
    {
        IsHovered = true;
        Refresh();
    }

    public virtual void OnPointerExit(PointerData pointer)
    {
        IsHovered = false;
        Refresh();
    }

    public virtual void OnPointerDown(PointerData pointer)
    {
        if (pointer.Button != PointerButton.Left)
            return;
        IsPressed = true;
        Refresh();
    }

    public virtual void OnPointerUp(PointerData pointer)
    {
        IsPressed = false;
        Refresh();
    }

    void ICanvasGroupListener.CanvasGroupChanged() => Refresh();

    protected internal override void OnEnable() => Refresh();

    protected internal override void OnDisable()
    {
        (IsHovered, IsPressed) = (false, false);
        if (HasFocus)
            Platform.Ui.Focus.Current = null;
        Refresh();
    }
}
