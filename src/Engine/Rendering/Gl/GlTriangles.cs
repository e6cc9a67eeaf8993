using Raylib_cs;

namespace Velmora.Engine.Rendering;

/// <summary>Those triangles of a thing that an eye sees, on the graphics card. Made and changed while the thing's vertex array is enabled.</summary>
sealed unsafe class GlTriangles(SeenThing thing, GlGarbage garbage) : IDisposable
{
    int version;

    public uint Id { get; } = Rlgl.LoadVertexBufferElement(null, thing.TriangleCount * sizeof(Mesh.Triangle), true);

    public void Update()
    {
        if (version == thing.Version)
            return;
        version = thing.Version;
        fixed (Mesh.Triangle* triangles = thing.Triangles)
            Rlgl.UpdateVertexBufferElements(Id, triangles, thing.Triangles.Length * sizeof(Mesh.Triangle), 0);
    }

    public void Dispose() => garbage.Add(() => Rlgl.UnloadVertexBuffer(Id));
}
