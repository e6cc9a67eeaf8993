using System.Numerics;

namespace Velmora.Engine.UI;

/// <summary>Finds out whether the scene can be seen at all. Behind a window's backdrop or the map it need not be drawn.</summary>
public static class SceneCover
{
    public static bool HidesScene(this UiWorld ui) => ui.HidesScene(out _);

    /// <param name="isBlurred">A backdrop opens and will show the scene only blurred.</param>
    public static bool HidesScene(this UiWorld ui, out bool isBlurred)
    {
        var isHidden = isBlurred = false;
        var canvases = ui.Canvases;
        for (var i = 0; i < canvases.Count; i++)
        {
            if (canvases[i] is not { Space: not CanvasSpace.World, IsShown: true } canvas || canvas.Batches() is not { } list)
                continue;
            foreach (var batch in list.Batches)
            {
                if (batch.Material is Backdrop { WantsPicture: true })
                {
                    isBlurred = true;
                    return false;
                }
                if (batch is { Material: Backdrop, Mask: null } or { Material: null, Mask: null, Texture: Picture { IsOpaque: true } })
                    isHidden |= Fills(list, batch.FirstIndex, canvas.Transform.LocalToWorld, ui.ScreenSize);
            }
        }
        return isHidden;
    }

    /// <summary>Tells the scene where dials lie over it, in pixels of the window.</summary>
    public static void FindSolidDiscs(this UiWorld ui, List<(Vector2 Centre, float Radius)> found)
    {
        found.Clear();
        var canvases = ui.Canvases;
        for (var i = 0; i < canvases.Count; i++)
            if (canvases[i] is { Space: not CanvasSpace.World, IsShown: true } canvas && canvas.Batches() is { } list)
                foreach (var (centre, radius) in list.SolidDiscs)
                    found.Add((Vector2.Transform(centre, canvas.Transform.LocalToWorld), radius * canvas.Transform.LocalToWorld.M11));
    }

    /// <summary>Whether a quad is not see-through and reaches into each corner of the window.</summary>
    static bool Fills(UiDrawList list, int firstIndex, in Matrix4x4 toWindow, Vector2 window)
    {
        const int indicesOfAQuad = 6, allCorners = 0b1111;
        var reached = 0;
        foreach (var index in list.Indices.AsSpan(firstIndex, indicesOfAQuad))
        {
            var at = Vector2.Transform(list.Vertices[index].Position, toWindow);
            if (list.Vertices[index].Colour >> 24 != byte.MaxValue || !(IsAtAnEdge(at.X, window.X) && IsAtAnEdge(at.Y, window.Y)))
                return false;
            reached |= 1 << (at.X > 1 ? 1 : 0) + (at.Y > 1 ? 2 : 0);
        }
        return reached == allCorners;

        static bool IsAtAnEdge(float pixel, float size) => pixel < 0.5f || pixel > size - 0.5f;
    }
}
