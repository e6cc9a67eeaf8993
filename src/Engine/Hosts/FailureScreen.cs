using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Velmora.Engine.Hosts;

/// <summary>
/// Never an empty window: the player reads what went wrong, and closes it. It needs nothing of the game, which may be what is broken.
/// </summary>
static class FailureScreen
{
    const int Margin = 72, TitleSize = 52, TextSize = 28;

    // Latin and Cyrillic: a path may hold the player's name.
    static readonly int[] Letters = [.. Enumerable.Range(0x20, 0x160), .. Enumerable.Range(0x400, 0x60)];

    public static void Show(string title, Exception failure, Func<bool> isAskedToEnd)
    {
        var message = failure switch
        {
            FileNotFoundException or DirectoryNotFoundException =>
                $"A file of the game is missing. Please install the game anew.\n\n{failure.Message}",
            InvalidDataException or FormatException => $"A file of the game is damaged. Please install the game anew.\n\n{failure.Message}",
            _ => failure.Message,
        };
        var (large, small) = (LoadFont(TitleSize), LoadFont(TextSize));
        Raylib.SetTargetFPS(30);
        Raylib.SetMouseCursor(MouseCursor.Default);
        while (!Raylib.WindowShouldClose() && (KeyboardKey)Raylib.GetKeyPressed() != KeyboardKey.Escape && !isAskedToEnd())
        {
            Raylib.BeginDrawing();
            Raylib.ClearBackground(new Color(12, 14, 18, 255));
            Write(large, title, Margin, TitleSize, new Color(255, 240, 200, 255));
            Raylib.DrawRectangle(Margin, Margin + 72, 120, 5, new Color(255, 160, 30, 255));
            Write(small, Wrap(small, message, Raylib.GetScreenWidth() - 2 * Margin), Margin + 110, TextSize, Color.RayWhite);
            Write(small, "Esc closes the window.", Raylib.GetScreenHeight() - Margin - TextSize, TextSize, Color.Gray);
            Raylib.EndDrawing();
        }

        static void Write(Font font, string text, int top, int size, Color colour) =>
            Raylib.DrawTextEx(font, text, new Vector2(Margin, top), size, Spacing(font), colour);
    }

    static Font LoadFont(int size) => Platform.Content.Find("fonts/FiraSansCondensed-Medium", ".ttf") is { } file
        // From memory, as the library cannot open a path with letters that are foreign to the system.
        ? Raylib.LoadFontFromMemory(".ttf", File.ReadAllBytes(file), size, Letters, Letters.Length)
        : Raylib.GetFontDefault();

    /// <summary>The library's own letters have no room around them.</summary>
    static float Spacing(Font font) => font.BaseSize < TextSize ? 3 : 0;

    static string Wrap(Font font, string text, int width)
    {
        var wrapped = new StringBuilder();
        foreach (var paragraph in text.Split('\n'))
        {
            var line = "";
            foreach (var word in paragraph.Split(' '))
            {
                if (line.Length > 0 && Raylib.MeasureTextEx(font, line + word, TextSize, Spacing(font)).X > width)
                {
                    wrapped.Append(line).Append('\n');
                    line = "";
                }
                line += word + " ";
            }
            wrapped.Append(line).Append('\n');
        }
        return wrapped.ToString();
    }
}
