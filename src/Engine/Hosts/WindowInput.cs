using System.Numerics;
using System.Text;
using Raylib_cs;
using Velmora.Engine.Input;
using Velmora.Engine.UI;

namespace Velmora.Engine.Hosts;

/// <summary>Hands the mouse and the keyboard of the open window to the game.</summary>
sealed class WindowInput(InputState input, Action switchFullScreen)
{
    const int LongestPaste = 1024;

    static readonly KeyboardKey[] ControlKeys =
        [KeyboardKey.LeftControl, KeyboardKey.RightControl, KeyboardKey.LeftSuper, KeyboardKey.RightSuper];

    static readonly Key[] Keys = Enum.GetValues<Key>()[1..];
    static readonly PointerButton[] Buttons = Enum.GetValues<PointerButton>();

    readonly bool hearsEveryButton = X11Buttons.Listen();
    MouseCursor cursor = MouseCursor.Default;

    public void Listen()
    {
        MoveTo(Raylib.GetMousePosition());
        input.Scroll(Raylib.GetMouseWheelMoveV());
        if (hearsEveryButton)
            TakeNextButton();
        else
            CompareButtons();
        ListenToKeys();
        ShowWhatCanBePressed();
    }

    /// <summary>The system counts points from above; a dense display has more pixels than points.</summary>
    void MoveTo(Vector2 point)
    {
        var pixel = point * Raylib.GetRenderWidth() / Math.Max(1, Raylib.GetScreenWidth());
        input.MovePointer(new(pixel.X, Raylib.GetRenderHeight() - pixel.Y));
    }

    /// <summary>One a frame, at the place where it happened, so that the game sees each press held and none is lost.</summary>
    void TakeNextButton()
    {
        if (!X11Buttons.Heard.TryDequeue(out var heard))
            return;
        MoveTo(heard.Place);
        if (heard.IsDown)
            input.Press(heard.Button);
        else
            input.Release(heard.Button);
    }

    void CompareButtons()
    {
        foreach (var button in Buttons)
            if (Raylib.IsMouseButtonPressed((MouseButton)button))
                input.Press(button);
            else if (Raylib.IsMouseButtonReleased((MouseButton)button))
                input.Release(button);
    }

    void ListenToKeys()
    {
        // The queue also knows the keys that were down for less than a frame.
        var hasAlt = Raylib.IsKeyDown(KeyboardKey.LeftAlt);
        var hasControl = Array.Exists(ControlKeys, static key => Raylib.IsKeyDown(key));
        while ((KeyboardKey)Raylib.GetKeyPressed() is not KeyboardKey.Null and var pressed)
        {
            var key = pressed == KeyboardKey.KpEnter ? Key.Return : (Key)pressed;
            hasAlt |= key == Key.LeftAlt;
            hasControl |= Array.IndexOf(ControlKeys, pressed) >= 0;
            if (key == Key.F11 || key == Key.Return && hasAlt)
                switchFullScreen();
            else if (pressed == KeyboardKey.V && hasControl)
                Paste();
            else if (Enum.IsDefined(key))
            {
                // The queue holds no repeats, so the key was up before, however short that was.
                input.Release(key);
                input.Press(key);
            }
        }
        foreach (var key in Keys)
            if (Raylib.IsKeyPressedRepeat((KeyboardKey)key) && input.IsHeld(key))
                input.Press(key);
            else if (Raylib.IsKeyUp((KeyboardKey)key))
                input.Release(key);
        Span<char> letter = stackalloc char[2];
        while (Raylib.GetCharPressed() is > 0 and var code)
            if (Rune.TryCreate(code, out var rune))
                input.Type(letter[..rune.EncodeToUtf16(letter)]);
    }

    void Paste()
    {
        if (Platform.Ui.Focus.Current is InputField && Raylib.GetClipboardText_() is { } text)
            input.Type(text.AsSpan(0, Math.Min(text.Length, LongestPaste)));
    }

    void ShowWhatCanBePressed()
    {
        var wanted = Platform.Ui.Pointer.Pointer.Over?.GetAbove<Control>() switch
        {
            InputField { IsInteractable: true } => MouseCursor.IBeam,
            { IsInteractable: true } => MouseCursor.PointingHand,
            _ => MouseCursor.Default,
        };
        if (wanted != cursor)
            Raylib.SetMouseCursor(cursor = wanted);
    }
}
