using Velmora.Engine.Maths;

namespace Velmora.Engine.Rendering;

/// <summary>A picture of square tiles, which it hands out one by one.</summary>
public sealed class AtlasHandler(int atlasResolution, int tileResolution) : IDisposable
{
    readonly int size = atlasResolution / tileResolution;
    int used;

    public RenderTexture RenderTexture { get; } = new(atlasResolution, atlasResolution, hasDepth: false) { Wrap = TextureWrap.Clamp };
    public bool IsFull => used == size * size;

    /// <summary>The lowest free tile; -1 when there is none. Tiles are kept as long as the atlas.</summary>
    public int UsePlace() => IsFull ? -1 : used++;

    /// <summary>From the lower left.</summary>
    public Rect GetPixelRectAtPlace(int place) => new(place % size * tileResolution, place / size * tileResolution, tileResolution, tileResolution);

    public void Dispose() => RenderTexture.Dispose();
}
