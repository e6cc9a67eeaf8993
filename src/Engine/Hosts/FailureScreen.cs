using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Velmora.Engine.Hosts;

/// <summary>
/// Never an empty window: the player reads what went wrong, and closes it. It needs nothing of the game, which may be what is broken.
/// </summary>
static class FailureScreen
{
    const int Margin = 60, TitleSize = 44, TextSize = 24;

    public static void Show(string title, string message)
    {
        var font = Platform.Content.Find("fonts/FiraSansCondensed-Medium", ".ttf") is { } file
            ? Raylib.LoadFontEx(file, TitleSize, null, 0)
            : Raylib.GetFontDefault();
        while (!Raylib.WindowShouldClose() && !Raylib.IsKeyPressed(KeyboardKey.Escape))
        {
            Raylib.BeginDrawing();
            Raylib.ClearBackground(new Color(12, 14, 18, 255));
            Write(title, Margin, TitleSize, Color.RayWhite);
            Write(Wrap(font, message, Raylib.GetScreenWidth() - 2 * Margin), Margin + 90, TextSize, Color.LightGray);
            Write("Esc closes the window.", Raylib.GetScreenHeight() - Margin, TextSize, Color.Gray);
            Raylib.EndDrawing();
        }

        void Write(string text, int top, int size, Color colour) =>
            Raylib.DrawTextEx(font, text, new Vector2(Margin, top), size, 1, colour);
    }

    static string Wrap(Font font, string text, int width)
    {
        var wrapped = new StringBuilder();
        foreach (var paragraph in text.Split('\n'))
        {
            var line = "";
            foreach (var word in paragraph.Split(' '))
            {
                if (line.Length > 0 && Raylib.MeasureTextEx(font, line + word, TextSize, 1).X > width)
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
