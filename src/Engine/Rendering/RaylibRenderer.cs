/*
 * Draws meshes through raylib's low-level OpenGL layer and keeps a copy of the driver's state, so
 * that calls which would change nothing are left out. The first drawing call after Finish runs
 * Begin, which sets a known state; Finish hands the driver back to raylib's own drawing. In
 * between, Draw goes through Use, which readies blending, program, values and textures, and Rows,
 * which binds the mesh. Textures, meshes and shaders get their driver objects on first use, and
 * freed handles wait in GlGarbage until Begin or Dispose collects them.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Raylib_cs;
using Velmora.Engine.Maths;

namespace Velmora.Engine.Rendering;

/// <summary>Draws with OpenGL 3.3. Changes of state are remembered, so that only real ones reach the driver.</summary>
public sealed unsafe class RaylibRenderer(string shaderFolder) : IRenderer
{
    const int CullFront = 0, CullBack = 1;

    static readonly Uniform Model = Uniform.Named("matModel", 0), View = Uniform.Named("matView", 0),
        Projection = Uniform.Named("matProjection", 0), ModelViewProjection = Uniform.Named("mvp", 0);

    static readonly string[] Samplers = [.. Enumerable.Range(0, Material.TextureCount).Select(i => $"texture{i}")];

    /// <summary>
    /// One triangle that covers the square from -1 to 1. Halfway from -1 to 3 is 1, where the
    /// texture coordinate is halfway from 0 to 2, also 1, so the visible part reads 0 to 1.
    /// </summary>
    static readonly Mesh WholeScreen = new()
    {
        Positions = [new(-1, -1, 0), new(3, -1, 0), new(-1, 3, 0)],
        TexCoords = [new(0, 0), new(2, 0), new(0, 2)],
        Indices = [0, 1, 2],
    };

    readonly Texture blank = new(new Pixels(1, 1, 4, [255, 255, 255, 0])) { HasMipmaps = false };
    /// <summary>
    /// The id last bound to each slot; 0 makes the next Bind reach the driver.
    /// </summary>
    readonly uint[] boundTextures = new uint[Material.TextureCount];
    readonly GlGarbage garbage = new();
    readonly List<RenderTexture> borrowed = [];

    Matrix4x4 view = Matrix4x4.Identity, projection = Matrix4x4.Identity, viewProjection = Matrix4x4.Identity;
    /// <summary>
    /// Rises with each SetView. A program remembers the number its matrices came from, so one that
    /// was not in use meanwhile still notices the change.
    /// </summary>
    int viewNumber;
    GlProgram? program;
    GlMesh? mesh;
    Blending blending;
    bool isBusy, writesDepth, testsDepth, isTwoSided, isMirrored, keepsAlpha;

    public bool Draws => true;
    public bool IsFast { get; set; }
    /// <summary>
    /// Going back to no blending makes the next blended material choose its factors again; with the
    /// same blending SetBlending would return early and keep the old ones.
    /// </summary>
    public bool KeepsAlpha { get => keepsAlpha; set { keepsAlpha = value; SetBlending(Blending.None); } }
    public RenderCount Count { get; set; }
    public PropertyBlock Globals { get; } = new();

    public void SetTarget(RenderTexture? target)
    {
        Begin();
        if (target == null)
        {
            Rlgl.DisableFramebuffer();
            Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
            return;
        }
        Rlgl.EnableFramebuffer(((GlTexture)Upload(target)).Framebuffer);
        Rlgl.Viewport(0, 0, target.Width, target.Height);
    }

    public void Clear(Colour colour)
    {
        Begin();
        // OpenGL clears depth only while depth writes are on, so a material that turned them off
        // would leave the old depth standing.
        SetDepth(tests: true, writes: true);
        static byte Byte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
        Rlgl.ClearColor(Byte(colour.R), Byte(colour.G), Byte(colour.B), Byte(colour.A));
        Rlgl.ClearScreenBuffers();
    }

    public void SetView(in Matrix4x4 view, in Matrix4x4 projection)
    {
        this.view = view;
        this.projection = projection;
        viewProjection = view * projection;
        viewNumber++;
        // In a mirror the front of a triangle turns the other way round.
        var mirrored = view.GetDeterminant() < 0;
        if (isMirrored == mirrored)
            return;
        isMirrored = mirrored;
        Begin();
        Rlgl.SetCullFace(mirrored ? CullFront : CullBack);
    }

    /// <summary>
    /// Draws the first triangles of the mesh, which may be fewer than it holds. Use comes before
    /// the matrices, since a uniform is set in the program that is current.
    /// </summary>
    public void Draw(Mesh mesh, int triangles, Material material, in Matrix4x4 world, PropertyBlock? block = null)
    {
        if (triangles <= 0)
            return;
        Begin();
        var shader = Use(material, block);
        SetMatrix(shader, ModelViewProjection, world * viewProjection);
        SetMatrix(shader, Model, world);
        Rows(mesh, triangles);
    }

    public void DrawScreen(Material material)
    {
        Begin();
        Use(material, null);
        Rows(WholeScreen, 1);
    }

    void Rows(Mesh drawn, int triangles)
    {
        // Upload may forget the bound mesh, so it must run before the comparison.
        var data = Upload(drawn);
        if (mesh != data)
        {
            mesh = data;
            Rlgl.EnableVertexArray(data.VertexArray);
        }
        Rlgl.DrawVertexArrayElements(0, triangles * 3, null);
        Count = new(Count.Triangles + triangles, Count.DrawCalls + 1);
    }

    /// <summary>
    /// Readies the material and returns its program for the caller's own matrices. Blending comes
    /// first because changing it can make the library draw and forget program and textures.
    /// </summary>
    GlProgram Use(Material material, PropertyBlock? block)
    {
        SetBlending(material.Blending);
        var wanted = Build(material.Shader);
        if (program != wanted)
        {
            program = wanted;
            Rlgl.EnableShader(wanted.Id);
        }
        if (wanted.ViewNumber != viewNumber)
        {
            wanted.ViewNumber = viewNumber;
            SetMatrix(wanted, View, view);
            SetMatrix(wanted, Projection, projection);
        }
        // What a block or another material has overwritten must be set again.
        if (wanted.GlobalsVersion != Globals.Version || wanted.MaterialVersion != material.Version || wanted.BlockVersion != (block?.Version ?? 0))
        {
            // Later values win where names meet: the block over the material, the material over
            // the globals. No block counts as version 0, so a draw without one sends the rest
            // again after a draw with one. Versions are compared as bare numbers, so different
            // values need different versions.
            wanted.Set(Globals);
            wanted.Set(material);
            if (block != null)
                wanted.Set(block);
            wanted.GlobalsVersion = Globals.Version;
            wanted.MaterialVersion = material.Version;
            wanted.BlockVersion = block?.Version ?? 0;
        }
        // Sending a texture disturbs those that are bound, so all are sent first.
        for (var slot = 0; slot < Material.TextureCount; slot++)
            if (wanted.ReadsTexture[slot])
                Upload(material[slot] ?? blank);
        for (var slot = 0; slot < Material.TextureCount; slot++)
            if (wanted.ReadsTexture[slot])
                Bind(slot, material[slot] ?? blank);
        SetDepth(material.TestsDepth, material.WritesDepth);
        if (isTwoSided != material.IsTwoSided)
        {
            isTwoSided = material.IsTwoSided;
            if (isTwoSided)
                Rlgl.DisableBackfaceCulling();
            else
                Rlgl.EnableBackfaceCulling();
        }
        return wanted;
    }

    static void SetMatrix(GlProgram shader, Uniform uniform, in Matrix4x4 matrix)
    {
        // System.Numerics keeps the translation in the last row, raylib in the last column, hence
        // the transpose. A location below 0 means that the shader has no such uniform.
        var location = shader.Find(uniform);
        if (location >= 0)
            Rlgl.SetUniformMatrix(location, Matrix4x4.Transpose(matrix));
    }

    void Bind(int slot, Texture texture)
    {
        var id = Upload(texture).Id;
        if (boundTextures[slot] == id)
            return;
        boundTextures[slot] = id;
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(id);
    }

    void SetBlending(Blending wanted)
    {
        if (blending == wanted)
            return;
        if (wanted == Blending.None)
            Rlgl.DisableColorBlend();
        else
        {
            if (blending == Blending.None)
                Rlgl.EnableColorBlend();
            // Colour and alpha are weighed apart. Brighten gives source x target + target: 0.5 on
            // 0.4 becomes 0.6. Add and Brighten stand before the test of keepsAlpha, so they leave
            // the target's alpha either way. With keepsAlpha coverage builds up: 0.5 over 0.5
            // gives 0.5 + 0.5 x 0.5 = 0.75. Without it Glass writes an alpha of 0.
            var (source, target, alphaSource, alphaTarget) = wanted switch
            {
                Blending.Add => (Rlgl.ONE, Rlgl.ONE, Rlgl.ZERO, Rlgl.ONE),
                Blending.Brighten => (Rlgl.DST_COLOR, Rlgl.ONE, Rlgl.ZERO, Rlgl.ONE),
                _ when keepsAlpha => (Rlgl.SRC_ALPHA, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA),
                Blending.Glass => (Rlgl.SRC_ALPHA, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.ZERO, Rlgl.ZERO),
                _ => (Rlgl.SRC_ALPHA, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.ZERO, Rlgl.ONE),
            };
            Rlgl.SetBlendFactorsSeparate(source, target, alphaSource, alphaTarget, Rlgl.FUNC_ADD, Rlgl.FUNC_ADD);
            Rlgl.SetBlendMode(BlendMode.CustomSeparate);
            // The library takes the chance to draw what it has gathered, and leaves its own state behind.
            (program, mesh) = (null, null);
            Array.Clear(boundTextures);
        }
        blending = wanted;
    }

    void SetDepth(bool tests, bool writes)
    {
        if (testsDepth != tests)
        {
            testsDepth = tests;
            if (tests)
                Rlgl.EnableDepthTest();
            else
                Rlgl.DisableDepthTest();
        }
        if (writesDepth != writes)
        {
            writesDepth = writes;
            if (writes)
                Rlgl.EnableDepthMask();
            else
                Rlgl.DisableDepthMask();
        }
    }

    /// <summary>Others may have drawn since the last picture: brings the driver into a known state.</summary>
    void Begin()
    {
        if (isBusy)
            return;
        isBusy = true;
        garbage.Collect();
        // What raylib has gathered must be drawn before the state below changes under it.
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableColorBlend();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        // The fields are set to match the calls above. isMirrored is left out, as Finish has
        // already put it back.
        Array.Clear(boundTextures);
        (blending, testsDepth, writesDepth, isTwoSided) = (Blending.None, true, true, false);
        (program, mesh) = (null, null);
    }

    public void Finish()
    {
        if (!isBusy)
            return;
        // Must run while isBusy is true: after a mirrored view SetView calls Begin, which would
        // otherwise start anew and leave isBusy set. The identity also returns culling to back
        // faces.
        SetView(Matrix4x4.Identity, Matrix4x4.Identity);
        isBusy = false;
        // SetTarget(null) would call Begin and start over, as isBusy is already false.
        SetTargetToWindow();
        // Counts down so that slot 0 is the active one at the end.
        for (var slot = Material.TextureCount - 1; slot >= 0; slot--)
        {
            Rlgl.ActiveTextureSlot(slot);
            Rlgl.DisableTexture();
        }
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.DisableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    static void SetTargetToWindow()
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    /// <summary>
    /// Borrowers of the same size get the same texture, so its content holds only until the next
    /// one draws into it. Nothing is handed back; Dispose frees them.
    /// </summary>
    public RenderTexture Borrow(int width, int height)
    {
        foreach (var known in borrowed)
            if (known.Width == width && known.Height == height)
                return known;
        var made = new RenderTexture(width, height, hasDepth: false) { Wrap = TextureWrap.Clamp };
        borrowed.Add(made);
        return made;
    }

    public void Prepare(Texture texture) => Upload(texture);
    public void Prepare(Mesh mesh) => Upload(mesh);
    public void Prepare(Shader shader) => Build(shader);

    GlTexture Upload(Texture texture)
    {
        if (texture.DeviceData is GlTexture { } known)
            return known;
        // Making a texture binds it to the active slot and leaves that slot empty. Slot 0 is made
        // active so that the loss falls on a known place, which is forgotten here.
        boundTextures[0] = 0;
        Rlgl.ActiveTextureSlot(0);
        var made = new GlTexture(texture, garbage);
        texture.DeviceData = made;
        texture.Waiting = null;
        return made;
    }

    GlMesh Upload(Mesh drawn)
    {
        if (drawn.DeviceData is GlMesh known)
        {
            // A changed mesh sends its first UpdatedVertices vertices again, and the 0 marks them
            // as sent. A new mesh sends everything.
            if (drawn.UpdatedVertices > 0)
            {
                known.Update(drawn, drawn.UpdatedVertices);
                drawn.UpdatedVertices = 0;
            }
            return known;
        }
        // The constructor of GlMesh leaves no vertex array bound.
        mesh = null;
        var made = new GlMesh(drawn, garbage);
        drawn.DeviceData = made;
        drawn.UpdatedVertices = 0;
        return made;
    }

    GlProgram Build(Shader shader)
    {
        // The full program is at 0, the fast one at 1. The ref writes into that array after the
        // constructor has succeeded, so a failed build is tried again at the next use.
        ref var made = ref shader.Programs[IsFast ? 1 : 0];
        if (made is GlProgram known)
            return known;
        program = null;
        var built = new GlProgram(Read(shader.Vertex + ".vs", shader), Read(shader.Fragment + ".fs", shader), shader.ToString(), Samplers);
        made = built;
        return built;
    }

    string Read(string file, Shader shader)
    {
        var text = File.ReadAllText(Path.Combine(shaderFolder, file));
        // GLSL wants #version before other code, so the defines go in after the first line. With
        // "#version 330" the line break is at 12 and they start at 13.
        var afterVersion = text.IndexOf('\n') + 1;
        var switches = string.Concat(shader.Switches.Select(s => $"#define {s}\n")) + (IsFast ? "#define FAST\n" : "");
        return text.Insert(afterVersion, switches);
    }

    public Pixels? Read(RenderTexture texture)
    {
        Begin();
        var row = texture.Width * 4;
        var data = (byte*)Rlgl.ReadTexturePixels(Upload(texture).Id, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8);
        Array.Clear(boundTextures);
        if (data == null)
            return null;
        var pixels = new byte[row * texture.Height];
        // OpenGL's first row is the lowest, the result's the highest: at a height of 4, row 0 is
        // taken from row 3.
        for (var y = 0; y < texture.Height; y++)
            new ReadOnlySpan<byte>(data + (texture.Height - 1 - y) * row, row).CopyTo(pixels.AsSpan(y * row));
        Raylib.MemFree(data);
        return new(texture.Width, texture.Height, 4, pixels);
    }

    public void Dispose()
    {
        blank.Dispose();
        foreach (var texture in borrowed)
            texture.Dispose();
        // Disposing a GlTexture only queues its handles, so the queue is emptied last.
        garbage.Collect();
    }
}

/// <summary>Things of the graphics card that are no longer needed. They may be given up on any thread, but only the loop may free them.</summary>
sealed class GlGarbage
{
    readonly Lock gate = new();
    List<Action> waiting = [], collected = [];

    public void Add(Action free)
    {
        lock (gate)
            waiting.Add(free);
    }

    public void Collect()
    {
        // The lists are swapped under the lock and the actions run after it, so other threads can
        // add meanwhile, and what they add waits for the next Collect.
        lock (gate)
            (waiting, collected) = (collected, waiting);
        foreach (var free in collected)
            free();
        collected.Clear();
    }
}

/// <summary>
/// OpenGL keeps uniform values within the program, so the numbers remembered here stay true while
/// another program is in use.
/// </summary>
sealed unsafe class GlProgram
{
    readonly string name;
    int[] locations = [];

    public GlProgram(string vertex, string fragment, string name, string[] samplers)
    {
        this.name = name;
        using var vs = new Utf8Text(vertex);
        using var fs = new Utf8Text(fragment);
        Id = Rlgl.LoadShaderCode(vs.Pointer, fs.Pointer);
        // raylib answers a failed build with its default shader, so that id counts as a failure
        // too.
        if (Id == 0 || Id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"The shader {name} does not build on this graphics driver. The log has its message.");
        ReadsTexture = new bool[samplers.Length];
        // Uniforms are set in the current program. Each sampler is tied once to the texture unit
        // of its own slot.
        Rlgl.EnableShader(Id);
        for (var slot = 0; slot < samplers.Length; slot++)
        {
            var location = Locate(samplers[slot]);
            ReadsTexture[slot] = location >= 0;
            if (location >= 0)
                Rlgl.SetUniform(location, &slot, (int)ShaderUniformDataType.Int, 1);
        }
    }

    public uint Id { get; }
    public bool[] ReadsTexture { get; }
    /// <summary>
    /// -1 differs from viewNumber, which starts at 0, and from the 0 of no block, so the first Use
    /// sends everything.
    /// </summary>
    public int ViewNumber = -1, GlobalsVersion = -1, MaterialVersion = -1, BlockVersion = -1;

    int Locate(string uniform)
    {
        using var text = new Utf8Text(uniform);
        return Rlgl.GetLocationUniform(Id, text.Pointer);
    }

    /// <summary>
    /// Asks the driver once per uniform and keeps the answer by its index, including -1 for an
    /// absent one; -2 marks what was not asked yet.
    /// </summary>
    public int Find(Uniform uniform)
    {
        const int unknown = -2;
        if (uniform.Index >= locations.Length)
        {
            var more = new int[Math.Max(Uniform.Count, 32)];
            Array.Fill(more, unknown);
            locations.CopyTo(more, 0);
            locations = more;
        }
        ref var location = ref locations[uniform.Index];
        return location == unknown ? location = Locate(uniform.Name) : location;
    }

    public void Set(PropertyBlock block)
    {
        foreach (var (uniform, value) in block.Values)
        {
            var location = Find(uniform);
            if (location < 0)
                continue;
            var type = uniform.Parts switch
            {
                1 => ShaderUniformDataType.Float,
                2 => ShaderUniformDataType.Vec2,
                3 => ShaderUniformDataType.Vec3,
                _ => ShaderUniformDataType.Vec4,
            };
            fixed (Vector4* data = value)
                Rlgl.SetUniform(location, data, (int)type, value.Length);
        }
    }

    public override string ToString() => name;
}

/// <summary>
/// A copy of a text in native memory, ended by a zero as C wants it. It must live until the call
/// that reads it has returned, hence the using at its callers.
/// </summary>
readonly unsafe ref struct Utf8Text : IDisposable
{
    public readonly sbyte* Pointer;
    public Utf8Text(string text) => Pointer = (sbyte*)System.Runtime.InteropServices.Marshal.StringToCoTaskMemUTF8(text);
    public void Dispose() => System.Runtime.InteropServices.Marshal.FreeCoTaskMem((IntPtr)Pointer);
}

sealed unsafe class GlTexture : IDisposable
{
    readonly GlGarbage garbage;

    public GlTexture(Texture texture, GlGarbage garbage)
    {
        this.garbage = garbage;
        using var lasting = new NativeMemory.Lasting();
        if (texture is RenderTexture target)
            MakeTarget(target);
        else
            Send(texture);
    }

    public uint Id { get; private set; }
    public uint Framebuffer { get; private set; }

    void Send(Texture texture)
    {
        var levels = texture.Waiting ?? throw new InvalidOperationException("The texture was disposed and cannot be drawn.");
        var format = levels[0].Channels switch
        {
            1 => PixelFormat.UncompressedGrayscale,
            3 => PixelFormat.UncompressedR8G8B8,
            _ => PixelFormat.UncompressedR8G8B8A8,
        };
        // The library wants the levels in one block, one after the other: 4 x 4, 2 x 2 and 1 x 1
        // of four channels make 64 + 16 + 4 = 84 bytes.
        var data = levels.Length == 1 ? levels[0].Data : [.. levels.SelectMany(level => level.Data)];
        fixed (byte* pixels = data)
            Id = Rlgl.LoadTexture(pixels, texture.Width, texture.Height, format, levels.Length);
        var mipmaps = levels.Length;
        // The number of levels made is written into mipmaps; if it stays 1, plain linear filtering
        // is chosen.
        if (levels.Length == 1 && texture.HasMipmaps)
            Rlgl.GenTextureMipmaps(Id, texture.Width, texture.Height, format, &mipmaps);
        SetSampling(texture, mipmaps > 1);
    }

    void MakeTarget(RenderTexture texture)
    {
        Framebuffer = Rlgl.LoadFramebuffer();
        Id = Rlgl.LoadTexture(null, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        SetSampling(texture, false);
        Rlgl.EnableFramebuffer(Framebuffer);
        Rlgl.FramebufferAttach(Framebuffer, Id, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (texture.HasDepth)
            Rlgl.FramebufferAttach(Framebuffer, Rlgl.LoadTextureDepth(texture.Width, texture.Height, true),
                FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        if (!Rlgl.FramebufferComplete(Framebuffer))
            Log.Warn($"The graphics card refused a picture of {texture.Width} x {texture.Height} pixels.");
    }

    void SetSampling(Texture texture, bool hasMipmaps)
    {
        var wrap = texture.Wrap == TextureWrap.Clamp ? Rlgl.TEXTURE_WRAP_CLAMP : Rlgl.TEXTURE_WRAP_REPEAT;
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_WRAP_S, wrap);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_WRAP_T, wrap);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        // In OpenGL a mipmap filter makes a texture without its smaller levels incomplete, and it
        // would read as black.
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MIN_FILTER, hasMipmaps ? Rlgl.TEXTURE_FILTER_MIP_LINEAR : Rlgl.TEXTURE_FILTER_LINEAR);
    }

    public void Dispose()
    {
        // The action runs later, so it takes the handles along as locals. The properties are
        // zeroed at once, and a second Dispose has only 0 to free, which OpenGL ignores.
        var (texture, framebuffer) = (Id, Framebuffer);
        (Id, Framebuffer) = (0, 0);
        garbage.Add(() =>
        {
            // Takes its depth buffer along.
            if (framebuffer != 0)
                Rlgl.UnloadFramebuffer(framebuffer);
            Rlgl.UnloadTexture(texture);
        });
    }
}

sealed unsafe class GlMesh : IDisposable
{
    // The places that the graphics library gives to the inputs of all shaders.
    const uint Position = 0, TexCoord = 1, Normal = 2, Colour = 3, Tangent = 4, TexCoord2 = 5;

    readonly GlGarbage garbage;
    /// <summary>
    /// The first six are indexed by the place of their input, the last holds the indices; 0 means
    /// there is none.
    /// </summary>
    readonly uint[] buffers = new uint[7];

    public GlMesh(Mesh mesh, GlGarbage garbage)
    {
        this.garbage = garbage;
        using var lasting = new NativeMemory.Lasting();
        VertexArray = Rlgl.LoadVertexArray();
        // While bound, the vertex array records the inputs and the index buffer set below. It is
        // unbound at the end so that no later index buffer lands in it.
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
            // OpenGL keeps this value for the whole context, not in the vertex array. It depends
            // on the place alone, so meshes cannot disagree about it.
            Rlgl.SetVertexAttributeDefault((int)place, &standard, (int)ShaderAttributeDataType.Vec4, 4);
            Rlgl.DisableVertexAttribute(place);
            return;
        }
        fixed (T* data = values)
            buffers[place] = Rlgl.LoadVertexBuffer(data, values.Length * sizeof(T), isDynamic);
        var isBytes = place == Colour;
        Rlgl.SetVertexAttribute(place, parts, isBytes ? Rlgl.UNSIGNED_BYTE : Rlgl.FLOAT, isBytes, 0, 0);
        Rlgl.EnableVertexAttribute(place);
    }

    /// <summary>
    /// Overwrites the start of the buffers that the constructor made. Arrays absent then must stay
    /// absent, and those present need at least that many elements. Indices and TexCoords2 stay as
    /// first sent.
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
