using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>What is on the screen below a hint and should not be stood on.</summary>
/// <param name="Pieces">Other characters, and whatever is <see cref="KeptFreeOfHints"/>.</param>
/// <param name="Truck">The player's, where the scene can be seen.</param>
readonly record struct HintObstacles(Rect[] Pieces, Rect Truck)
{
    /// <summary>Of a portrait's width, and of the box around a truck; the rest is air.</summary>
    public const float Body = 0.8f;

    /// <param name="screen">Covers the window; the rectangles are in its space.</param>
    public static HintObstacles Find(RectTransform screen)
    {
        var windows = Managers.Windows.MenuCanvas.Object;
        var characters = windows.GetAllBelow<Portrait>().Where(portrait => portrait.Alpha > 0 && !portrait.Transform.IsBelow(screen))
            .Select(portrait => Shrunk(portrait.RectTransform.RectIn(screen), new(Body, 1)));
        var marked = windows.GetAllBelow<KeptFreeOfHints>().Select(piece => ((RectTransform)piece.Transform).RectIn(screen));
        return new([.. characters, .. marked], TruckIn(screen.Rect));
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
