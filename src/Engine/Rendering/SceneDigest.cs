/*
 * Folds each draw into one running number, so that pictures can be compared without drawing them;
 * Begin starts it again at 0.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Velmora.Engine.Rendering;

/// <summary>Draws nothing, and makes one number of all that it is told to draw: the same number, the same picture.</summary>
sealed class SceneDigest : CountingRenderer
{
    ulong changes;

    public ulong Value { get; private set; }

    public void Begin() => Value = 0;

    /// <summary>
    /// Each step multiplies the earlier result, so order counts. The cast keeps a negative number
    /// out of the upper 32 bits.
    /// </summary>
    public void Add(int number) => Value = (Value ^ (uint)number) * 0x9E3779B97F4A7C15 + (Value >> 29);

    public override void Draw(Mesh mesh, int triangles, Material material, in Matrix4x4 world, PropertyBlock? block = null, int skipped = 0)
    {
        // The mesh's hash does not show changed vertices. The counter is never reset, so they add
        // a new amount each time.
        if (mesh.UpdatedVertices > 0)
            Value += ++changes;
        Add(RuntimeHelpers.GetHashCode(mesh));
        Add(triangles);
        Add(skipped);
        foreach (var number in MemoryMarshal.Cast<Matrix4x4, int>(new ReadOnlySpan<Matrix4x4>(in world)))
            Add(number);
        Add(Globals.Version);
        Add(block?.Version ?? 0);
        Add(material.Version);
        Add(RuntimeHelpers.GetHashCode(material.Shader));
        for (var slot = 0; slot < Material.TextureCount; slot++)
            Add(RuntimeHelpers.GetHashCode(material[slot]));
    }
}
