using System.Numerics;
using System.Text;
using R3;

namespace Velmora.Engine.Input;

/// <summary>
/// Gathers what a host hears from the system, or a test from itself, and shows it to the game one frame at a time. A press
/// and a release between two frames are both seen, and so is a second press, one frame later.
/// </summary>
public sealed class InputState : IInput
{
    /// <summary>The buttons or keys of one device.</summary>
    sealed class Buttons(int count)
    {
        readonly bool[] down = new bool[count], held = new bool[count];
        readonly bool[] pressing = new bool[count], releasing = new bool[count], typing = new bool[count], pressingAgain = new bool[count];
        readonly bool[] pressed = new bool[count], released = new bool[count], typed = new bool[count];

        public bool IsHeld(int button) => held[button];
        public bool WasPressed(int button) => pressed[button];
        public bool WasReleased(int button) => released[button];
        public bool WasTyped(int button) => typed[button];

        public void Press(int button)
        {
            // One waits for the next frame. More come only from hammering while nothing moves, and would press what is not to be seen yet.
            pressingAgain[button] |= pressing[button] && !down[button];
            pressing[button] |= !down[button];
            down[button] = true;
            typing[button] = true;
        }

        public void Release(int button)
        {
            releasing[button] |= down[button];
            down[button] = false;
        }

        public void ReleaseAll()
        {
            for (var i = 0; i < down.Length; i++)
                Release(i);
            Array.Clear(pressingAgain);
        }

        public void ForgetFrame()
        {
            Array.Clear(held);
            Array.Clear(pressed);
            Array.Clear(typed);
        }

        public void BeginFrame()
        {
            pressing.CopyTo(pressed, 0);
            releasing.CopyTo(released, 0);
            typing.CopyTo(typed, 0);
            // What was down for less than a frame is held in that frame all the same.
            for (var i = 0; i < held.Length; i++)
                held[i] = down[i] || pressed[i];
            Array.Clear(releasing);
            pressingAgain.CopyTo(pressing, 0);
            pressingAgain.CopyTo(typing, 0);
            Array.Clear(pressingAgain);
            for (var i = 0; i < pressing.Length; i++)
                releasing[i] = pressing[i] && !down[i];
        }
    }

    readonly Buttons pointer = new(3), keys = new(349);
    readonly Subject<Vector2> pointerPressed = new(), pointerHeld = new(), pointerReleased = new();
    readonly Subject<Unit> back = new();
    readonly StringBuilder typing = new();
    Vector2 position, wheel;

    public Vector2 PointerPosition { get; private set; }
    public Vector2 Wheel { get; private set; }
    public string TypedText { get; private set; } = "";
    public bool IsMultiTouch { get; set; } = true;

    public bool IsHeld(PointerButton button) => pointer.IsHeld((int)button);
    public bool WasPressed(PointerButton button) => pointer.WasPressed((int)button);
    public bool WasReleased(PointerButton button) => pointer.WasReleased((int)button);
    public bool IsHeld(Key key) => keys.IsHeld((int)key);
    public bool WasPressed(Key key) => keys.WasPressed((int)key);
    public bool WasReleased(Key key) => keys.WasReleased((int)key);
    public bool WasTyped(Key key) => keys.WasTyped((int)key);

    public Observable<Vector2> PointerPressed => pointerPressed;
    public Observable<Vector2> PointerHeld => pointerHeld;
    public Observable<Vector2> PointerReleased => pointerReleased;
    public Observable<Unit> Back => back;

    public void MovePointer(Vector2 to) => position = to;
    public void Scroll(Vector2 notches) => wheel += notches;
    public void Type(ReadOnlySpan<char> text) => typing.Append(text);
    public void Press(PointerButton button) => pointer.Press((int)button);
    public void Release(PointerButton button) => pointer.Release((int)button);
    public void Press(Key key) => keys.Press((int)key);
    public void Release(Key key) => keys.Release((int)key);

    public void TakeKeys()
    {
        keys.ForgetFrame();
        TypedText = "";
    }

    /// <summary>A window without focus hears of no release, so nothing may stay pressed.</summary>
    public void ReleaseAll()
    {
        pointer.ReleaseAll();
        keys.ReleaseAll();
    }

    public void BeginFrame()
    {
        PointerPosition = position;
        Wheel = wheel;
        wheel = default;
        if (typing.Length > 0 || TypedText.Length > 0)
            TypedText = typing.ToString();
        typing.Clear();
        pointer.BeginFrame();
        keys.BeginFrame();

        if (WasPressed(PointerButton.Left))
            pointerPressed.OnNext(position);
        if (IsHeld(PointerButton.Left))
            pointerHeld.OnNext(position);
        if (WasReleased(PointerButton.Left))
            pointerReleased.OnNext(position);
        if (WasPressed(Key.Escape))
            back.OnNext(Unit.Default);
    }
}
