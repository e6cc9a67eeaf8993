using System.Numerics;
using Velmora.Engine.Input;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Lets the arrow keys move what is otherwise dragged. A press gives it the focus, so they go on where the pointer left off.</summary>
public class SteeredControl : Control
{
    /// <summary>A step with Shift is so many fine ones.</summary>
    const float LongStep = 5;

    SceneObject? _focusRing = null;

    /// <summary>Tells the steps to the right and upwards.</summary>
    public event Action<Vector2>? Steered;

    /// <summary>Return was pressed on it.</summary>
    public event Action? Submitted;

    protected override bool SinksWhenPressed => false;

    public override void Submit() => Submitted?.Invoke();

    public override void OnPointerDown(PointerData pointer)
    {
        base.OnPointerDown(pointer);
        Platform.Ui.Focus.Current = this;
    }

    protected override bool Steer(Vector2 side)
    {
        Steered?.Invoke(Platform.Input.IsHeld(Key.LeftShift) || Platform.Input.IsHeld(Key.RightShift) ? side * LongStep : side);
        return true;
    }

    protected override void ShowState() => _focusRing?.ActiveSelf = IsLit;
}
