using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>What is on the screen below a hint and should not be stood on.</summary>
/// <param name="Pieces">Other characters, and whatever is <see cref="KeptFreeOfHints"/>.</param>
/// <param name="Words">Texts and buttons that can be read and pressed.</param>
/// <param name="Truck">The player's, where the scene can be seen.</param>
readonly record struct HintObstacles(Rect[] Pieces, Rect[] Words, Rect Truck)
{
    /// <summary>Of a portrait's width, and of the box around a truck; the rest is air.</summary>
    public const float Body = 0.8f;

    /// <summary>Of a group: below it nobody reads.</summary>
    const float LeastAlpha = 0.3f;

    /// <param name="screen">Covers the window; the rectangles are in its space.</param>
    public static HintObstacles Find(RectTransform screen)
    {
        var windows = Managers.Windows.MenuCanvas.Object;
        var characters = windows.GetAllBelow<Portrait>().Where(portrait => portrait.Alpha > 0 && !portrait.Transform.IsBelow(screen))
            .Select(portrait => Shrunk(portrait.RectTransform.RectIn(screen), new(Body, 1)));
        // The race map lies below the windows, on a canvas of its own.
        var marked = Platform.Ui.Canvases.Where(static canvas => canvas.IsShown).SelectMany(static canvas => canvas.Object.GetAllBelow<KeptFreeOfHints>())
            .Distinct().Where(static piece => IsSeen(piece)).Select(piece => ((RectTransform)piece.Transform).RectIn(screen));
        return new([.. characters, .. marked], [.. WordsBelow(screen)], TruckIn(screen.Rect));
    }

    /// <summary>Down to the first window that blurs what lies below it.</summary>
    static IEnumerable<Rect> WordsBelow(RectTransform screen)
    {
        var hint = screen.Object.GetAbove<TutorialWindow>()?.Transform ?? screen;
        for (var i = hint.SiblingIndex - 1; i >= 0; i--)
        {
            var window = hint.Parent!.Children[i].Object;
            if (!window.IsActive)
                continue;
            foreach (var text in window.GetAllBelow<Text>())
                if (text.LetterCount > 0 && IsSeen(text))
                    yield return PlaceOfWords(text, screen);
            foreach (var button in window.GetAllBelow<FacedControl>())
                if (button.Surface is { Sprite: not null, Alpha: > 0 } && IsSeen(button.Surface))
                    yield return button.RectTransform.RectIn(screen);
            if (window.GetBelow<Backdrop>() is not null)
                yield break;
        }
    }

    static bool IsSeen(Component piece) => CanvasGroup.Allows(piece.Transform, static group => group.Alpha >= LeastAlpha);

    /// <summary>A text often has more room than it needs.</summary>
    static Rect PlaceOfWords(Text text, Transform screen)
    {
        var room = text.RectTransform.Rect;
        var size = Vector2.Min(text.Measure(text.Wraps ? room.Width : float.MaxValue), room.Size);
        var left = text.Align switch
        {
            Align.Centre => room.Centre.X - size.X / 2,
            Align.End => room.MaxX - size.X,
            _ => room.MinX,
        };
        var low = new Vector2(left, room.Centre.Y - size.Y / 2);
        return Rect.FromCorners(Moved(low), Moved(low + size));

        Vector2 Moved(Vector2 corner) => screen.ToLocal(text.Transform.ToWorld(new(corner, 0))).AsVector2();
    }

    static Rect TruckIn(Rect screen)
    {
        AbstractCarView? truck = RaceSceneController.Instance?.LocalCarController?.CarView;
        truck ??= GarageSceneController.Instance?.GetCurrentCarView;
        if (truck is null || Platform.Graphics.MainCamera is not { } camera || Platform.Ui.HidesScene())
            return default;
        var outline = Box.Around([.. Enumerable.Range(0, 8)
            .Select(corner => camera.ToViewport(truck.Transform.ToWorld(truck.LocalBounds.Corner(corner)), screen.Width / screen.Height))]);
        return outline.Min.Z <= 0
            ? default
            : Shrunk(Rect.FromCorners(screen.Min + outline.Min.AsVector2() * screen.Size, screen.Min + outline.Max.AsVector2() * screen.Size), new(Body));
    }

    static Rect Shrunk(Rect rect, Vector2 share) => Rect.FromCorners(rect.Centre - rect.Size * share / 2, rect.Centre + rect.Size * share / 2);
}
