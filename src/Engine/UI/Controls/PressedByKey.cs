using Velmora.Engine.Input;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>
/// Lets a key press the control on its object just as the pointer would, and only while the pointer could: not when the control is
/// hidden or something covers it.
/// </summary>
[Needs(typeof(Control))]
public sealed class PressedByKey : Component
{
    readonly PointerData pointer = new() { Id = -2 };
    Control control = null!;
    IDisposable? listening;

    public Key Key { get; set; }

    /// <summary>A key that is held already when the control comes within reach counts too, as with a pedal.</summary>
    public bool TakesHeldKey { get; set; }

    protected internal override void OnWake() =>
        control = Get<Control>() ?? throw new InvalidOperationException($"{Object.Name} has nothing that a key could press.");

    void Listen()
    {
        // Two quick presses can follow each other without a frame in which the key is up.
        var isNew = Platform.Input.WasPressed(Key);
        if (pointer.IsPressed && (isNew || !Platform.Input.IsHeld(Key)))
        {
            Release();
            if (IsWithinReach())
                control.Submit();
        }
        var begins = isNew || TakesHeldKey && !pointer.IsPressed && Platform.Input.IsHeld(Key);
        if (begins && IsRunning && IsWithinReach())
        {
            pointer.IsPressed = true;
            control.OnPointerDown(pointer);
        }
    }

    protected internal override void OnEnable()
    {
        Platform.Ui.Focus.Shortcuts.Add(this);
        listening = Platform.Loop.Add(Phase.Input, Listen);
    }

    protected internal override void OnDisable()
    {
        Platform.Ui.Focus.Shortcuts.Remove(this);
        listening?.Dispose();
        if (pointer.IsPressed)
            Release();
    }

    void Release()
    {
        pointer.IsPressed = false;
        control.OnPointerUp(pointer);
    }

    internal bool IsWithinReach() => PointerEvents.Handler<IPointerDown>(HitTest.At(control.ScreenCentre)) == Object;
}
