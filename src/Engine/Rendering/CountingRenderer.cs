/*
 * Counts draw calls and triangles in place of drawing them; the other calls do nothing or answer
 * with an empty result. Count only grows in here, so whoever wants the number of one frame must
 * set it back.
 */
using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.Rendering;

/// <summary>Draws nothing and remembers how much there was to draw.</summary>
public class CountingRenderer : IRenderer
{
    /// <summary>
    /// FlareBatch.Prepare asks this and then loads no picture.
    /// </summary>
    public bool Draws => false;
    public bool IsSoftware => false;
    public bool IsFast { get; set; }
    public SceneSight? Sight { get; set; }
    public bool KeepsAlpha { get; set; }
    public RenderCount Count { get; set; }
    public PropertyBlock Globals { get; } = new();

    /// <summary>
    /// Adds the number handed in, not the mesh's own: three flares in a FlareBatch come as 6
    /// triangles and one call.
    /// </summary>
    public virtual void Draw(Mesh mesh, int triangles, Material material, in Matrix4x4 world, PropertyBlock? block = null, int skipped = 0) =>
        Count = new(Count.Triangles + triangles, Count.DrawCalls + 1);

    public void DrawScreen(Material material) => Count = Count with { DrawCalls = Count.DrawCalls + 1 };

    public void SetTarget(RenderTexture? target) { }
    public void Clear(Colour colour) { }
    public void SetView(in Matrix4x4 view, in Matrix4x4 projection) { }
    public void Update(Texture texture, Pixels picture, Range rows) { }
    public void Prepare(Texture texture) { }
    public void Prepare(Mesh mesh) { }
    public void Prepare(Shader shader) { }
    public RenderTexture Borrow(int width, int height) => new(width, height, hasDepth: false);
    public Pixels? Read(RenderTexture texture) => null;
    public void Finish() { }
    public void Dispose() => GC.SuppressFinalize(this);
}
