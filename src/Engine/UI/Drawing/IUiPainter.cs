namespace Velmora.Engine.UI;

/// <summary>How the pixels of a quad are made.</summary>
public enum UiShading
{
    /// <summary>Texture times colour.</summary>
    Picture,

    /// <summary>Letters from a distance field.</summary>
    Letters,

    /// <summary>Colour only: for large areas, where reading a texture costs a machine without graphics card dearly.</summary>
    Plain,
}

/// <summary>Quads that go to the screen in one call.</summary>
public readonly record struct UiBatch(
    ITexture? Texture, UiShading Shading, object? Material, SoftAlphaMask? Mask, int FirstIndex, int IndexCount);

/// <summary>A canvas as corners, indices into them, and draw calls, in units of the canvas' own space.</summary>
public sealed class UiDrawList
{
    // Indices have 16 bits.
    public const int MaxVertices = 65536;

    public UiVertex[] Vertices = new UiVertex[256];
    public ushort[] Indices = new ushort[384];
    public int VertexCount, IndexCount;
    public readonly List<UiBatch> Batches = [];

    /// <summary>Grows whenever the content was built anew, so that a painter sends it to the graphics card only then.</summary>
    public int Version;

    /// <summary>What the painter keeps for this list, such as its buffers.</summary>
    public IDisposable? PainterData;
}

/// <summary>Brings finished canvases to the screen, or only counts them where there is none.</summary>
public interface IUiPainter
{
    void Draw(Canvas canvas, UiDrawList list);
}

/// <summary>Draws nothing and remembers how much there was to draw.</summary>
public sealed class CountingPainter : IUiPainter
{
    public int DrawCalls { get; private set; }
    public int Quads { get; private set; }

    /// <summary>What was drawn last, for looking at single corners.</summary>
    public UiDrawList? Last { get; private set; }

    public void Reset() => DrawCalls = Quads = 0;

    public void Draw(Canvas canvas, UiDrawList list)
    {
        Last = list;
        DrawCalls += list.Batches.Count;
        Quads += list.IndexCount / 6;
    }
}
