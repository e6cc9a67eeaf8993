using System.Numerics;
using R3;

namespace Velmora.Engine.Input;

/// <summary>Left is the pointer's own button and what a touch presses.</summary>
public enum PointerButton { Left, Right, Middle }

/// <summary>
/// Keys and pointer as they were at the beginning of this frame. Positions are pixels of the window, counted from its lower
/// left corner, y up.
/// </summary>
public interface IInput
{
    Vector2 PointerPosition { get; }

    /// <summary>Notches of the wheel in this frame; y up is away from the player.</summary>
    Vector2 Wheel { get; }

    bool IsHeld(PointerButton button);
    bool WasPressed(PointerButton button);
    bool WasReleased(PointerButton button);

    bool IsHeld(Key key);

    /// <summary>True in one frame; a key that is kept down does not repeat.</summary>
    bool WasPressed(Key key);
    bool WasReleased(Key key);

    /// <summary>Like <see cref="WasPressed(Key)"/>, and again at the keyboard's rate while the key is down: for editing texts.</summary>
    bool WasTyped(Key key);

    /// <summary>What was written in this frame, letter by letter.</summary>
    string TypedText { get; }

    /// <summary>Whoever asks after this call finds no key pressed in this frame.</summary>
    void TakeKeys();

    /// <summary>Whether a second finger counts. The garage camera reads it.</summary>
    bool IsMultiTouch { get; set; }

    /// <summary>The pointer's place when its left button goes down, in each frame while it is down, and when it goes up.</summary>
    Observable<Vector2> PointerPressed { get; }
    Observable<Vector2> PointerHeld { get; }
    Observable<Vector2> PointerReleased { get; }

    /// <summary>Escape, or a phone's back key.</summary>
    Observable<Unit> Back { get; }
}
