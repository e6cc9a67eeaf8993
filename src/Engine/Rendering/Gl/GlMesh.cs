/*
 * Copies the arrays of a mesh into buffers on the graphics card and ties them together in one
 * vertex array. The constructor makes the buffers, Update overwrites their contents, and Choose
 * swaps the list of triangles. Dispose only queues the freeing, which happens when
 * GlGarbage.Collect runs.
 */
using System.Numerics;
using Raylib_cs;

namespace Velmora.Engine.Rendering;

/// <summary>A mesh on the graphics card.</summary>
sealed unsafe class GlMesh : IDisposable
{
    // The places that the graphics library gives to the inputs of all shaders.
    const uint Position = 0, TexCoord = 1, Normal = 2, Colour = 3, Tangent = 4, TexCoord2 = 5;

    readonly GlGarbage garbage;
    /// <summary>
    /// Slots 0 to 5 follow the places of the inputs and slot 6 holds the indices; 0 means that no
    /// buffer was made.
    /// </summary>
    readonly uint[] buffers = new uint[7];
    /// <summary>
    /// True while the vertex array points to a list of triangles other than its own.
    /// </summary>
    bool hasChosen;

    public GlMesh(Mesh mesh, GlGarbage garbage)
    {
        this.garbage = garbage;
        using var lasting = new NativeMemory.Lasting();
        VertexArray = Rlgl.LoadVertexArray();
        // From here until it is disabled, the vertex array records the inputs and the index
        // buffer, so drawing later needs only the array.
        Rlgl.EnableVertexArray(VertexArray);
        Send(Position, mesh.Positions, 3, mesh.IsDynamic);
        Send(TexCoord, mesh.TexCoords, 2, mesh.IsDynamic);
        Send(Normal, mesh.Normals, 3, mesh.IsDynamic);
        Send(Colour, mesh.Colours, 4, mesh.IsDynamic);
        Send(Tangent, mesh.Tangents, 4, mesh.IsDynamic);
        Send(TexCoord2, mesh.TexCoords2, 2, mesh.IsDynamic);
        fixed (ushort* indices = mesh.Indices)
            buffers[6] = Rlgl.LoadVertexBufferElement(indices, mesh.Indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    public uint VertexArray { get; }

    void Send<T>(uint place, T[]? values, int parts, bool isDynamic) where T : unmanaged
    {
        if (values == null)
        {
            // What a mesh does not have reads as white, or as zero.
            var standard = place == Colour ? Vector4.One : Vector4.Zero;
            Rlgl.SetVertexAttributeDefault((int)place, &standard, (int)ShaderAttributeDataType.Vec4, 4);
            Rlgl.DisableVertexAttribute(place);
            return;
        }
        fixed (T* data = values)
            buffers[place] = Rlgl.LoadVertexBuffer(data, values.Length * sizeof(T), isDynamic);
        // Colours are bytes and are scaled on reading, so that 255 arrives in the shader as 1.
        var isBytes = place == Colour;
        Rlgl.SetVertexAttribute(place, parts, isBytes ? Rlgl.UNSIGNED_BYTE : Rlgl.FLOAT, isBytes, 0, 0);
        Rlgl.EnableVertexAttribute(place);
    }

    /// <summary>Draws the chosen triangles next, or all in their own order. Its vertex array must be enabled.</summary>
    public void Choose(GlTriangles? chosen)
    {
        // The vertex array remembers its index buffer, so a mesh that stays with its own order
        // needs no call.
        if (chosen != null || hasChosen)
            Rlgl.EnableVertexBufferElement(chosen?.Id ?? buffers[6]);
        hasChosen = chosen != null;
    }

    /// <summary>
    /// Writes from the start of each buffer: 12 vertices replace 144 bytes of positions. It makes
    /// no buffers, so an array must have been there at construction, and TexCoords2 and the indices
    /// keep their first contents.
    /// </summary>
    public void Update(Mesh mesh, int vertices)
    {
        Send(Position, mesh.Positions);
        Send(TexCoord, mesh.TexCoords);
        Send(Normal, mesh.Normals);
        Send(Colour, mesh.Colours);
        Send(Tangent, mesh.Tangents);

        void Send<T>(uint place, T[]? values) where T : unmanaged
        {
            if (values == null)
                return;
            fixed (T* data = values)
                Rlgl.UpdateVertexBuffer(buffers[place], data, vertices * sizeof(T), 0);
        }
    }

    public void Dispose() => garbage.Add(() =>
    {
        Rlgl.UnloadVertexArray(VertexArray);
        foreach (var buffer in buffers)
            if (buffer != 0)
                Rlgl.UnloadVertexBuffer(buffer);
    });
}
