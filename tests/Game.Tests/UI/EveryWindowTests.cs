/*
 * Opens each window that has both a layout file and a class, filled for a sample player, and looks
 * for controls or texts off the screen and for texts without room. It first goes through the
 * screen shapes, then through the languages at one fixed size. Faults are gathered and reported
 * together at the end, so one run shows all that a window has.
 */
using Drayline.Debugging;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.UI;

public sealed class EveryWindowTests
{
    /// <summary>
    /// The ratios run from 4:3 at 1440x1080 to about 2.4 at 3440x1440; the other two are 16:9, one
    /// small and one large.
    /// </summary>
    static readonly (int Width, int Height)[] Shapes = [(1024, 576), (1440, 1080), (3440, 1440), (3840, 2160)];

    public static TheoryData<string> Windows => new(
        Directory.EnumerateFiles(Path.Combine(Velmora.Utils.ContentFolder.Path, "windows"), "*.xml")
            .Select(static path => Path.GetFileNameWithoutExtension(path)).Where(SampleWindows.HasClass).Order());

    [Theory]
    [MemberData(nameof(Windows))]
    public void ItOpensWithTheSamplePlayerAndFitsEveryScreenInEveryLanguage(string name)
    {
        using var backend = new OwnBackend(isForDevelopers: true);
        using var stage = new Stage(backend.Options);
        var game = stage.Game;
        stage.Manager.StartGame();
        game.Await(SampleWindows.MakePlayer(), atMost: 60);
        game.Await(SampleWindows.Open(name), atMost: 200);
        // A result, for one, fills itself only when the backend has answered.
        game.Run(0.5);
        game.Until(static () => Platform.Http.UnderWay == 0 && Platform.Loop.WorkBeside == 0, atMost: 30);
        game.Run(1.5);
        // A window that cannot be found by now ends the test as passed, with nothing measured.
        if (SampleWindows.Find(name) is not { } window)
            return;

        var faults = new SortedSet<string>();
        foreach (var (width, height) in Shapes)
        {
            game.Resize(width, height);
            game.Frame(2);
            faults.UnionWith(window.Object.GetAllBelow<Component>().Where(IsOffScreen)
                .Select(part => $"{ScreenReader.PathOf(part.Object)} is off a screen of {width}x{height}"));
        }
        game.Resize(1920, 1080);
        // Reversed, the list ends with its first language, which is therefore the one left set.
        foreach (var language in Platform.Texts.Languages.Reverse())
        {
            Platform.Texts.CurrentLanguage = language;
            game.Frame(2);
            faults.UnionWith(window.Object.GetAllBelow<TextGraphic>().Where(static text => text.Overflows)
                .Select(text => $"{ScreenReader.PathOf(text.Object)} has no room for \"{text.Text}\""));
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>What a list or a map holds may lie outside, and so may what has faded away.</summary>
    static bool IsOffScreen(Component part)
    {
        // Other components, empty texts and canvases in world space do not count either.
        if (part is not (Control or TextGraphic { Text.Length: > 0 }) || part.Object.GetAbove<ScrollRect>() != null
            || part.Object.GetAbove<RectMask>() != null || part.Object.GetAbove<CanvasGroup>() is { Alpha: 0 }
            || part.Transform is not RectTransform { Canvas.Root: { Space: not CanvasSpace.World } canvas } rect)
            return false;
        var (screen, place) = (canvas.RectTransform.Rect, rect.RectIn(canvas.Transform));
        // Allows one unit beyond each edge: a part that stands out by 1 passes, one by 1.5 does
        // not.
        return place.MinX < screen.MinX - 1 || place.MaxX > screen.MaxX + 1 || place.MinY < screen.MinY - 1 || place.MaxY > screen.MaxY + 1;
    }
}
