/*
 * Feeds triangle lists of any length through one small mesh and one material, both reused for each
 * draw. Stamp blends a decal over the target, Copy transfers a picture, and both end in Draw,
 * which sets texture, blending and the copies switch anew, so no setting carries over from one
 * call to the next.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>Draws triangles of a paint layout into the renderer's target.</summary>
sealed class DecalBrush : IDisposable
{
    /// <summary>
    /// A multiple of three, so that no triangle is cut between batches; it must also stay within
    /// what ushort indices can address.
    /// </summary>
    const int BatchSize = 3 * 512;

    static readonly Uniform Copies = Uniform.Named("copies", 1);

    /// <summary>Covers the whole picture.</summary>
    public static readonly List<DecalVertex> Everywhere = [new(new(0, 0)), new(new(2, 0)), new(new(0, 2))];

    /// <summary>
    /// Without depth, later draws lie over earlier ones; two-sided, so the winding of the triangles
    /// does not matter.
    /// </summary>
    readonly Material _material = new(Shader.Named("decal", "decal")) { TestsDepth = false, WritesDepth = false, IsTwoSided = true };
    readonly Mesh _batch = new()
    {
        Positions = new Vector3[BatchSize],
        TexCoords = new Vector2[BatchSize],
        Indices = [.. Enumerable.Range(0, BatchSize).Select(static corner => (ushort)corner)],
        IsDynamic = true,
    };

    /// <summary>Lays a decal over what is there.</summary>
    public void Stamp(IRenderer renderer, List<DecalVertex> triangles, Texture? decal) =>
        Draw(renderer, triangles, decal, Blending.Premultiplied, copies: false);

    /// <summary>Takes over the same places of another picture in the layout.</summary>
    public void Copy(IRenderer renderer, List<DecalVertex> triangles, Texture picture, Blending blending = Blending.None) =>
        Draw(renderer, triangles, picture, blending, copies: true);

    public void Dispose() => _batch.Dispose();

    void Draw(IRenderer renderer, List<DecalVertex> triangles, Texture? texture, Blending blending, bool copies)
    {
        if (texture == null)
            return;
        (_material.Main, _material.Blending) = (texture, blending);
        _material.Set(Copies, copies ? 1 : 0);
        for (var rest = CollectionsMarshal.AsSpan(triangles); !rest.IsEmpty;)
        {
            // A list of 2001 vertices goes out as 1536 and 465, that is 512 and 155 triangles.
            var count = Math.Min(rest.Length, BatchSize);
            for (var i = 0; i < count; i++)
                (_batch.Positions[i], _batch.TexCoords![i]) = (new(rest[i].Place, rest[i].Facing), rest[i].TexCoord);
            _batch.Update(count);
            renderer.Draw(_batch, count / 3, _material, Matrix4x4.Identity);
            rest = rest[count..];
        }
    }
}
