using System.Numerics;

namespace Velmora.Engine.UI;

/// <summary>A canvas as corners, indices into them, and draw calls, in units of the canvas' own space.</summary>
public sealed class UiDrawList
{
    // Indices have 16 bits.
    public const int MaxVertices = 65536;

    public UiVertex[] Vertices = new UiVertex[256];
    public ushort[] Indices = new ushort[384];
    public int VertexCount, IndexCount;
    public readonly List<UiBatch> Batches = [];

    /// <summary>Where it surely hides the scene; see <see cref="Graphic.SolidDisc"/>.</summary>
    public readonly List<(Vector2 Centre, float Radius)> SolidDiscs = [];

    /// <summary>In the order of their draw calls.</summary>
    public readonly List<KeptPart> KeptParts = [];

    /// <summary>Grows whenever the content was built anew, so that a painter sends it to the graphics card only then.</summary>
    public int Version;

    /// <summary>What the painter keeps for this list, such as its buffers.</summary>
    public IDisposable? PainterData;
}
