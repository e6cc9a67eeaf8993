using System.Numerics;
using Velmora.Engine.Input;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>
/// The control that the keyboard talks to. Tab and the arrows take it up and move it on, Return presses it, or else the screen's
/// main button. Keys that press a control within reach (see <see cref="PressedByKey"/>) are left to that.
/// </summary>
public sealed class Focus
{
    /// <summary>So many times farther aside than ahead the next control may lie.</summary>
    const float SteepestWay = 3;

    Control? current;

    public Control? Current
    {
        get => current is { IsRunning: true } ? current : null;
        set
        {
            if (current == value)
                return;
            var last = current;
            current = value;
            last?.FocusChanged(false);
            value?.FocusChanged(true);
        }
    }

    /// <summary>The keyboard moved the focus last, so it is shown. A pointer shows its place itself.</summary>
    public bool IsShown { get; private set; }

    /// <summary>The keys are meant for something else, such as a hint above the screen.</summary>
    public bool IsResting { get; set; }

    /// <summary>Those that are switched on.</summary>
    internal List<PressedByKey> Shortcuts { get; } = [];

    /// <summary>The one that opened its list last.</summary>
    internal DropDown? DropDown { get; set; }

    /// <summary>Says where the arrows begin on a new screen. Until they are used, Return presses the main button.</summary>
    public void BeginAt(Control? control)
    {
        IsShown = false;
        Current = null;
        Current = control;
    }

    /// <summary>For the back key, which closes an open list before anything else. False when none is open.</summary>
    public bool CloseList()
    {
        if (DropDown is not { IsOpen: true } open)
            return false;
        open.Close();
        Current = open;
        return true;
    }

    internal void PointerPressed(SceneObject? over)
    {
        IsShown = false;
        Current?.Refresh();
        // A line ends its writing; any other control keeps the focus unseen, so that the keys go on where they were.
        Current = over?.GetAbove<InputField>() ?? (Current is InputField ? null : Current);
    }

    public void Update(IInput input)
    {
        if (Current is InputField { IsEditing: true } field)
        {
            field.Edit(input);
            return;
        }
        if (IsResting)
            return;
        if (input.WasTyped(Key.Tab))
            Step(input.IsHeld(Key.LeftShift) || input.IsHeld(Key.RightShift) ? -1 : 1);
        if (input.WasPressed(Key.Return))
            Submit();
        Vector2 side = new(
            (input.WasTyped(Key.Right) ? 1 : 0) - (input.WasTyped(Key.Left) ? 1 : 0),
            (input.WasTyped(Key.Up) ? 1 : 0) - (input.WasTyped(Key.Down) ? 1 : 0));
        if (side != Vector2.Zero)
            Steer(side);
    }

    /// <summary>What a window has covered since keeps the focus for its return, but hears no key.</summary>
    Control? Listening => IsShown && Current is { } focused && IsReachable(focused) ? focused : null;

    void Submit()
    {
        if (IsTaken(static key => key == Key.Return))
            return;
        if ((Listening is { } focused and not Slider ? focused : MainButton(Reachable())) is { } pressed)
            pressed.Submit();
        else
            ShowWaiting();
    }

    /// <summary>A list has left the focus on its selected cell.</summary>
    void ShowWaiting()
    {
        if (!IsShown && Current is { } waiting && IsReachable(waiting))
            Show(waiting);
    }

    void Steer(Vector2 side)
    {
        if (IsTaken(static key => key is Key.Space or Key.Left or Key.Right or Key.Up or Key.Down))
            return;
        Platform.Ui.Pointer.Rest();
        ShowWaiting();
        if (Listening is not { } focused)
        {
            var all = Reachable();
            if ((MainButton(all) ?? all.FirstOrDefault()) is { } first)
                Show(first);
        }
        else if (!focused.Steer(side))
            Move(side);
    }

    bool IsTaken(Predicate<Key> isMeant)
    {
        foreach (var shortcut in Shortcuts)
            if (isMeant(shortcut.Key) && shortcut.IsWithinReach())
                return true;
        return false;
    }

    /// <summary>Of several nobody can say which is meant.</summary>
    static Control? MainButton(List<Control> all) => all.Find(static control => control is Button { TakesReturn: true })
        ?? (all.FindAll(static control => control is Button { IsMain: true }) is [var only] ? only : null);

    static bool IsReachable(Control control) => control.IsInteractable && HitTest.At(control.ScreenCentre)?.GetAbove<Control>() == control;

    /// <summary>Controls that a click would reach now, in reading order.</summary>
    static List<Control> Reachable()
    {
        List<Control> found = [];
        foreach (var canvas in Platform.Ui.Canvases)
            if (canvas.Owner == canvas && canvas.IsShown)
                foreach (var control in canvas.Object.GetAllBelow<Control>())
                    if (control.TakesFocus && !found.Contains(control) && IsReachable(control))
                        found.Add(control);
        const float row = 40;
        static (int, float, float) Place(Control control) =>
            (control.Object.GetAbove<TabOrder>()?.TabPlace ?? 0, -MathF.Round(control.ScreenCentre.Y / row), control.ScreenCentre.X);
        found.Sort(static (a, b) => Place(a).CompareTo(Place(b)));
        return found;
    }

    void Step(int by)
    {
        var all = Reachable();
        if (all.Count == 0)
            return;
        var at = Listening is { } focused ? all.IndexOf(focused) : by > 0 ? -1 : all.Count;
        Show(all[(at + by + all.Count) % all.Count]);
    }

    void Move(Vector2 side)
    {
        var (focused, all) = (Current!, Reachable());
        Control? best = null;
        var least = float.MaxValue;
        foreach (var control in all)
        {
            var way = control.ScreenCentre - focused.ScreenCentre;
            var (along, aside) = (Vector2.Dot(way, side), MathF.Abs(way.X * side.Y - way.Y * side.X));
            // At a row's end, a button across the screen that is a little farther on is no next one. Up and down lead to every other row.
            var isOfOtherRow = side.Y != 0 && !SharesHeight(control, focused);
            if (control == focused || along < 1 || aside > SteepestWay * along && !isOfOtherRow || side.X != 0 && !IsInRow(control, focused))
                continue;

            // What lies to the side counts more than double, so that the focus goes straight on.
            var distance = along + 2.5f * aside;
            if (distance < least)
                (best, least) = (control, distance);
        }
        if (best == null)
            return;
        // What stands above or below, if only beside the edge, is not passed by for something that lies straighter ahead.
        var passed = side.Y != 0 ? all.FindAll(control => SharesWidth(control, focused) && IsBetween(control, focused, best)) : [];
        Show(passed.MinBy(control => MathF.Abs(control.ScreenCentre.Y - focused.ScreenCentre.Y)) ?? best);
    }

    /// <summary>Of another part of the screen, such as the top bar, only what stands at the same height.</summary>
    static bool IsInRow(Control control, Control focused) => IsOfSamePart(control, focused) || SharesHeight(control, focused);

    static bool IsOfSamePart(Control one, Control other) => one.Object.GetAbove<TabOrder>() == other.Object.GetAbove<TabOrder>();

    static bool SharesHeight(Control one, Control other) =>
        2 * MathF.Abs(one.ScreenCentre.Y - other.ScreenCentre.Y) < SizeOf(one).Y + SizeOf(other).Y;

    /// <summary>A gap as narrow as the two are high does not count.</summary>
    static bool SharesWidth(Control one, Control other)
    {
        var room = SizeOf(one) + SizeOf(other);
        return 2 * MathF.Abs(one.ScreenCentre.X - other.ScreenCentre.X) < room.X + room.Y;
    }

    static bool IsBetween(Control control, Control one, Control other) =>
        control.ScreenCentre.Y > one.ScreenCentre.Y != control.ScreenCentre.Y > other.ScreenCentre.Y
        && !SharesHeight(control, one) && !SharesHeight(control, other);

    static Vector2 SizeOf(Control control)
    {
        var (box, rect) = (control.RectTransform, control.RectTransform.Rect);
        var corner = box.ToWorld(new(rect.MinX, rect.MinY, 0));
        return new(Vector3.Distance(corner, box.ToWorld(new(rect.MaxX, rect.MinY, 0))), Vector3.Distance(corner, box.ToWorld(new(rect.MinX, rect.MaxY, 0))));
    }

    void Show(Control control)
    {
        Platform.Ui.Pointer.Rest();
        IsShown = true;
        Current = null;
        Current = control;
    }
}
