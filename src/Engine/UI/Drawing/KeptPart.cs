using System.Numerics;
using System.Runtime.InteropServices;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>What a canvas shows of a <see cref="KeptPicture"/>: draw calls and corners that belong to nothing else.</summary>
/// <param name="Bounds">In units of the canvas.</param>
public readonly record struct KeptPart(KeptPicture Picture, Range Batches, Range Vertices, Rect Bounds);

/// <summary>Remembers how a part looked in the last frame.</summary>
public sealed class PartLook
{
    readonly List<UiBatch> batches = [];
    UiVertex[] vertices = [];
    int vertexCount;
    Matrix4x4 toWindow;
    Vector2 window;

    /// <summary>Whether the part looks as it did then.</summary>
    public bool Rests(UiDrawList list, in KeptPart part, in Matrix4x4 partToWindow, Vector2 windowSize)
    {
        var now = list.Vertices.AsSpan()[part.Vertices];
        var rests = HasBatches(list, part) && partToWindow == toWindow && windowSize == window
            && MemoryMarshal.AsBytes(now).SequenceEqual(MemoryMarshal.AsBytes(vertices.AsSpan(0, vertexCount)));
        if (rests)
            return true;
        (toWindow, window, vertexCount) = (partToWindow, windowSize, now.Length);
        if (vertices.Length < now.Length)
            vertices = new UiVertex[now.Length];
        now.CopyTo(vertices);
        batches.Clear();
        for (var i = part.Batches.Start.Value; i < part.Batches.End.Value; i++)
            batches.Add(list.Batches[i] with { FirstIndex = 0 });
        return false;
    }

    bool HasBatches(UiDrawList list, in KeptPart part)
    {
        var first = part.Batches.Start.Value;
        if (part.Batches.End.Value - first != batches.Count)
            return false;
        for (var i = 0; i < batches.Count; i++)
            if (list.Batches[first + i] with { FirstIndex = 0 } != batches[i])
                return false;
        return true;
    }

    /// <summary>Whether nothing is still being read, and nothing changes without its corners.</summary>
    public bool IsWhole
    {
        get
        {
            foreach (var batch in batches)
                if (batch is not { Material: null, Mask: null, Texture: null or Picture { IsAway: false } })
                    return false;
            return true;
        }
    }

    /// <summary>The part may change at any time, and then needs its pictures again.</summary>
    public void HoldPictures()
    {
        foreach (var batch in batches)
            if (batch.Texture is Picture picture)
                picture.WasUsed = true;
    }
}
