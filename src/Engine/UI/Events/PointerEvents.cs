/*
 * Update, meant for every frame, makes one hit test, writes it into the PointerData of each button
 * and then sends hover, press, drag, release and scroll in that order. Press notes who is to hear
 * of the release, the click and the drag; Drag and Release work from these notes and clear them.
 * Handler finds the receiver, and Tell calls its components. Switching IsOn off ends presses and
 * hovering through ReleaseAll, while Rest holds back only the hovering.
 */
using System.Numerics;
using Velmora.Engine.Input;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>
/// Turns the pointer into events. Each goes to the nearest object upwards that handles it, and to no other; all components of that
/// object hear it.
/// </summary>
public sealed class PointerEvents
{
    /// <summary>Pixels a pressed pointer moves before it drags.</summary>
    public const float DragThreshold = 5;

    const float ScrollPerNotch = 0.25f;

    /// <summary>
    /// GetValues sorts by value, and Pointer relies on the left button coming first.
    /// </summary>
    readonly PointerData[] mouse = [.. Enum.GetValues<PointerButton>().Select(button => new PointerData { Button = button })];
    /// <summary>
    /// The first holds who was told of an enter and not yet of an exit; the second is filled anew
    /// by each Hover.
    /// </summary>
    readonly List<SceneObject> entered = [], above = [];

    /// <summary>Where the pointer lay when the keyboard took over.</summary>
    Vector2? restingPlace;

    /// <summary>The state of the mouse with its left button.</summary>
    public PointerData Pointer => mouse[0];

    /// <summary>Switched off, no object hears of the pointer; what was pressed is released.</summary>
    public bool IsOn
    {
        get;
        set
        {
            field = value;
            if (!value)
                ReleaseAll();
        }
    } = true;

    /// <summary>Until it moves again it lights nothing, so that only the keyboard's focus is lit.</summary>
    internal void Rest() => restingPlace = Pointer.Position;

    public void Update(IInput input, float time)
    {
        if (!IsOn)
            return;
        var over = HitTest.At(input.PointerPosition);
        foreach (var pointer in mouse)
        {
            pointer.Delta = input.PointerPosition - pointer.Position;
            pointer.Position = input.PointerPosition;
            pointer.Over = over;
            pointer.Scroll = input.Wheel * ScrollPerNotch;
        }
        // A left press ends the rest too, and does so before Hover, so that an object hears of the
        // enter before the press.
        if (input.PointerPosition != restingPlace || input.WasPressed(PointerButton.Left))
            restingPlace = null;
        Hover(restingPlace is null ? over : null);
        foreach (var pointer in mouse)
        {
            if (input.WasPressed(pointer.Button))
                Press(pointer, time);
            if (pointer.Button == PointerButton.Left && pointer.IsPressed)
                Drag(pointer);
            if (input.WasReleased(pointer.Button))
                Release(pointer);
        }
        if (input.Wheel != Vector2.Zero && Handler<IScroll>(over) is { } scrolled)
            Tell<IScroll>(scrolled, Pointer, static (h, p) => h.OnScroll(p));
    }

    /// <summary>
    /// Unlike the other events, enter and exit go to the whole chain from the hit object up to the
    /// root. When the pointer goes from one button to another in the same panel, the buttons hear
    /// of it and the panel does not.
    /// </summary>
    void Hover(SceneObject? over)
    {
        above.Clear();
        for (var at = over?.Transform; at != null; at = at.Parent)
            above.Add(at.Object);
        for (var i = entered.Count - 1; i >= 0; i--)
        {
            var left = entered[i];
            if (above.Contains(left))
                continue;
            entered.RemoveAt(i);
            Tell<IPointerExit>(left, Pointer, static (h, p) => h.OnPointerExit(p));
        }
        foreach (var target in above)
            if (!entered.Contains(target))
            {
                entered.Add(target);
                Tell<IPointerEnter>(target, Pointer, static (h, p) => h.OnPointerEnter(p));
            }
    }

    static void Press(PointerData pointer, float time)
    {
        pointer.IsPressed = true;
        pointer.IsDragging = false;
        pointer.PressPosition = pointer.Position;
        pointer.PressTime = time;
        pointer.PressedOver = pointer.Over;
        pointer.Clickable = Handler<IPointerClick>(pointer.Over);
        pointer.Dragged = pointer.Button == PointerButton.Left ? Handler<IDrag>(pointer.Over) : null;
        // An object that only handles clicks is noted here as well, so it still hears of the
        // release if it handles that.
        pointer.Pressed = Handler<IPointerDown>(pointer.Over) ?? pointer.Clickable;
        // The focus changes before the object hears of the press, so what OnPointerDown does to
        // the focus stands.
        if (pointer.Button == PointerButton.Left)
            Platform.Ui.Focus.PointerPressed(pointer.Over);
        if (pointer.Pressed != null)
            Tell<IPointerDown>(pointer.Pressed, pointer, static (h, p) => h.OnPointerDown(p));
    }

    static void Drag(PointerData pointer)
    {
        if (pointer.Dragged == null)
            return;
        if (!pointer.IsDragging)
        {
            // Measured from the place of the press, not summed up. Pressed at x 100, a pointer at
            // 103 does nothing yet; at 106 the drag begins and OnDrag follows at once with a Delta
            // of 3, so the whole way is found only through PressPosition.
            var distance = Vector2.Distance(pointer.Position, pointer.PressPosition);
            if (distance < DragThreshold)
                return;
            pointer.IsDragging = true;

            // Who is pressed while another one is dragged hears of a release and gets no click.
            if (pointer.Pressed != pointer.Dragged)
                EndPress(pointer);
            Tell<IBeginDrag>(pointer.Dragged, pointer, static (h, p) => h.OnBeginDrag(p));
        }
        // Dragged is checked again because OnBeginDrag may have switched the events off, which
        // clears it.
        if (pointer.Delta != Vector2.Zero && pointer.Dragged != null)
            Tell<IDrag>(pointer.Dragged, pointer, static (h, p) => h.OnDrag(p));
    }

    static void EndPress(PointerData pointer)
    {
        // Cleared before the call, so that nobody hears of the same release twice, even if the
        // handler itself ends all presses.
        var pressed = pointer.Pressed;
        (pointer.Pressed, pointer.Clickable) = (null, null);
        if (pressed != null)
            Tell<IPointerUp>(pressed, pointer, static (h, p) => h.OnPointerUp(p));
    }

    static void Release(PointerData pointer)
    {
        // Read first, since EndPress clears it.
        var clickable = pointer.Clickable;
        EndPress(pointer);
        // Compares who handles the click, not what was hit: a press on a button's label and a
        // release on its icon still count. OnPointerUp may have destroyed the object, hence Alive.
        if (clickable.Alive() && Handler<IPointerClick>(pointer.Over) == clickable)
            Tell<IPointerClick>(clickable, pointer, static (h, p) => h.OnPointerClick(p));
        // The flags are cleared only after this, so handlers of the release and the click can
        // still see from IsDragging that a drag ends here.
        if (pointer is { IsDragging: true, Dragged: { } dragged })
            Tell<IEndDrag>(dragged, pointer, static (h, p) => h.OnEndDrag(p));
        (pointer.IsPressed, pointer.IsDragging, pointer.Dragged, pointer.PressedOver) = (false, false, null, null);
    }

    void ReleaseAll()
    {
        foreach (var pointer in mouse)
            if (pointer.IsPressed)
            {
                // Without this, switching off over the pressed object would count as a click.
                pointer.Clickable = null;
                Release(pointer);
            }
        Hover(null);
    }

    /// <summary>The nearest object upwards with a living handler.</summary>
    public static SceneObject? Handler<T>(SceneObject? from) where T : class
    {
        for (var at = from?.Transform; at != null; at = at.Parent)
            for (var i = 0; i < at.Object.Components.Count; i++)
                if (at.Object.Components[i] is T and Component { Enabled: true })
                    return at.Object;
        return null;
    }

    static void Tell<T>(SceneObject target, PointerData pointer, Action<T, PointerData> call) where T : class
    {
        // Count and IsActive are read anew each time, because a handler may remove components or
        // switch its object off. An error is logged for each handler, so the others and the rest
        // of the frame go on.
        for (var i = 0; i < target.Components.Count && target.IsActive; i++)
            if (target.Components[i] is T handler && target.Components[i].Enabled)
                try
                {
                    call(handler, pointer);
                }
                catch (Exception error)
                {
                    Log.Error(error, $"{typeof(T).Name} of {target.Name}");
                }
    }
}
