using System.Numerics;
using Velmora.Engine.Input;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>
/// The control that the keyboard talks to. Tab takes it up and moves it on, arrows move it to the next control on that side,
/// Return presses it. Without a focus the arrows are left to the game.
/// </summary>
public sealed class Focus
{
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

    /// <summary>Off while a game's own keys are in use.</summary>
    public bool FollowsKeys { get; set; } = true;

    internal void PointerPressed(SceneObject? over)
    {
        IsShown = false;
        Current = over?.GetAbove<InputField>();
    }

    public void Update(IInput input)
    {
        if (Current is InputField { IsEditing: true } field)
        {
            field.Edit(input);
            return;
        }
        if (!FollowsKeys)
            return;
        if (input.WasTyped(Key.Tab))
            Step(input.IsHeld(Key.LeftShift) || input.IsHeld(Key.RightShift) ? -1 : 1);
        if (Current is not { } focused || !IsShown)
            return;
        if (input.WasPressed(Key.Return))
            focused.Submit();
        Vector2 side = new(
            (input.WasTyped(Key.Right) ? 1 : 0) - (input.WasTyped(Key.Left) ? 1 : 0),
            (input.WasTyped(Key.Up) ? 1 : 0) - (input.WasTyped(Key.Down) ? 1 : 0));
        if (side != Vector2.Zero && !focused.Steer(side))
            Move(side);
    }

    /// <summary>Controls that a click would reach now, in reading order.</summary>
    static List<Control> Reachable()
    {
        List<Control> found = [];
        foreach (var canvas in Platform.Ui.Canvases)
            if (canvas.Owner == canvas && canvas.IsShown)
                foreach (var control in canvas.Object.GetAllBelow<Control>())
                    if (control.IsInteractable && !found.Contains(control) && HitTest.At(control.ScreenCentre)?.GetAbove<Control>() == control)
                        found.Add(control);
        const float row = 40;
        found.Sort(static (a, b) =>
            (-MathF.Round(a.ScreenCentre.Y / row), a.ScreenCentre.X).CompareTo((-MathF.Round(b.ScreenCentre.Y / row), b.ScreenCentre.X)));
        return found;
    }

    void Step(int by)
    {
        var all = Reachable();
        if (all.Count == 0)
            return;
        var at = Current == null ? by > 0 ? -1 : all.Count : all.IndexOf(Current);
        Show(all[(at + by + all.Count) % all.Count]);
    }

    void Move(Vector2 side)
    {
        var from = Current!.ScreenCentre;
        Control? best = null;
        var least = float.MaxValue;
        foreach (var control in Reachable())
        {
            var way = control.ScreenCentre - from;
            var along = Vector2.Dot(way, side);
            if (control == Current || along < 1)
                continue;

            // What lies to the side counts more than double, so that the focus goes straight on.
            var distance = along + 2.5f * MathF.Abs(way.X * side.Y - way.Y * side.X);
            if (distance < least)
                (best, least) = (control, distance);
        }
        if (best != null)
            Show(best);
    }

    void Show(Control control)
    {
        IsShown = true;
        Current = null;
        Current = control;
    }
}
