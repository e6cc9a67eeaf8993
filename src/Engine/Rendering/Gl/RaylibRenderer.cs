/*
 * Draws meshes and whole-screen materials through rlgl and hands the driver back to raylib's own
 * drawing afterwards. A picture goes through SetTarget, Clear, SetView and the draw calls; the
 * first of them that needs the driver runs Begin, and Finish ends the work for the frame. The
 * fields mirror the driver's state, so a change made past them must also reset them, or a needed
 * call is left out. Textures, meshes and shaders get their counterparts on the graphics card at
 * first use, through Upload and Build, and keep them in their own objects.
 */
using System.Numerics;
using Raylib_cs;
using Velmora.Engine.Maths;

namespace Velmora.Engine.Rendering;

/// <summary>Draws with OpenGL 3.3. Changes of state are remembered, so that only real ones reach the driver.</summary>
public sealed unsafe class RaylibRenderer(string shaderFolder, bool isSoftware) : IRenderer
{
    const int CullFront = 0, CullBack = 1, MostWaitingPictures = 6;

    static readonly Uniform Model = Uniform.Named("matModel", 0), View = Uniform.Named("matView", 0),
        Projection = Uniform.Named("matProjection", 0), ModelViewProjection = Uniform.Named("mvp", 0);

    static readonly string[] Samplers = [.. Enumerable.Range(0, Material.TextureCount).Select(i => $"texture{i}")];

    /// <summary>
    /// One triangle larger than the screen, which spans -1 to 1, so that no seam runs across the
    /// picture. The corners outside have coordinates of 2, which makes the visible part run from 0
    /// to 1: the middle lies a quarter of the way from -1 to 3 and gets 2 / 4 = 0.5.
    /// </summary>
    static readonly Mesh WholeScreen = new()
    {
        Positions = [new(-1, -1, 0), new(3, -1, 0), new(-1, 3, 0)],
        TexCoords = [new(0, 0), new(2, 0), new(0, 2)],
        Indices = [0, 1, 2],
    };

    /// <summary>
    /// Stands in for a texture that the shader reads but the material lacks: white, with an alpha
    /// of 0.
    /// </summary>
    readonly Texture blank = new(new Pixels(1, 1, 4, [255, 255, 255, 0])) { HasMipmaps = false };
    /// <summary>
    /// The texture id last bound to each slot; 0 means unknown, so that the next Bind reaches the
    /// driver.
    /// </summary>
    readonly uint[] boundTextures = new uint[Material.TextureCount];
    readonly GlGarbage garbage = new();
    readonly List<RenderTexture> borrowed = [];

    Matrix4x4 view = Matrix4x4.Identity, projection = Matrix4x4.Identity, viewProjection = Matrix4x4.Identity;
    /// <summary>
    /// viewNumber grows with each SetView. A program that holds another number gets the matrices
    /// anew in Use, so programs that are not used cost nothing.
    /// </summary>
    int viewNumber, waitingPictures;
    GlProgram? program;
    GlMesh? mesh;
    GlTexture? drawnInto;
    Blending blending;
    bool isBusy, writesDepth, testsDepth, isTwoSided, isMirrored, keepsAlpha;

    public bool Draws => true;
    public bool IsSoftware => isSoftware;
    public bool IsFast { get; set; }
    public SceneSight? Sight { get; set; }
    /// <summary>
    /// The blend factors depend on keepsAlpha, but SetBlending compares only the mode. Going back
    /// to None makes the next material choose its factors again.
    /// </summary>
    public bool KeepsAlpha { get => keepsAlpha; set { keepsAlpha = value; SetBlending(Blending.None); } }
    public RenderCount Count { get; set; }
    public PropertyBlock Globals { get; } = new();
    public FrameProfile? Profile { get; set; }

    public void SetTarget(RenderTexture? target)
    {
        Begin();
        Turn(target);
    }

    void Turn(RenderTexture? to)
    {
        // A driver that draws with the processor sets megabytes aside for each picture that waits, and never gives them back.
        if (isSoftware && ++waitingPictures > MostWaitingPictures)
        {
            // Reached at the seventh change of target since Begin or since the last wait.
            Hosts.OpenGl.Finish();
            waitingPictures = 0;
        }
        // Between window and texture the alpha factors differ for the same mode, so the mode is
        // dropped and chosen anew.
        if (drawnInto == null != (to == null))
            SetBlending(Blending.None);
        // Must happen before drawnInto changes, or the samples of the picture just left would
        // never reach the texture that others read.
        drawnInto?.Resolve();
        drawnInto = to == null ? null : Upload(to);
        Rlgl.EnableFramebuffer(drawnInto?.Framebuffer ?? 0);
        Rlgl.Viewport(0, 0, to?.Width ?? Raylib.GetRenderWidth(), to?.Height ?? Raylib.GetRenderHeight());
    }

    public void Clear(Colour colour)
    {
        Begin();
        Profile?.Begin("clearing");
        // OpenGL clears depth only while writing it is allowed, and the last material may have
        // switched that off.
        SetDepth(tests: true, writes: true);
        // Rounds to the nearest step: 0.5 gives 127.5 + 0.5 = 128, and light beyond 1 ends at 255.
        static byte Byte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
        Rlgl.ClearColor(Byte(colour.R), Byte(colour.G), Byte(colour.B), Byte(colour.A));
        Hosts.OpenGl.ClearAll();
    }

    public void SetView(in Matrix4x4 view, in Matrix4x4 projection)
    {
        this.view = view;
        this.projection = projection;
        viewProjection = view * projection;
        viewNumber++;
        // In a mirror the front of a triangle turns the other way round.
        var mirrored = view.GetDeterminant() < 0;
        // Only the culling is spared here; the new matrices are already stored and counted.
        if (isMirrored == mirrored)
            return;
        isMirrored = mirrored;
        Begin();
        Rlgl.SetCullFace(mirrored ? CullFront : CullBack);
    }

    public void Draw(Mesh mesh, int triangles, Material material, in Matrix4x4 world, PropertyBlock? block = null, int skipped = 0)
    {
        if (triangles <= 0)
            return;
        Begin();
        Profile?.Begin($"{(isMirrored ? "mirror: " : "")}{material.Shader} {string.Join(' ', material.Shader.Switches)}", triangles);
        var shader = Use(material, block);
        SetMatrix(shader, ModelViewProjection, world * viewProjection);
        SetMatrix(shader, Model, world);
        // OpenGL keeps the binding of the index buffer in the vertex array. The mesh must be
        // enabled before GlTriangles is made or updated, or the buffer would be tied to the mesh
        // drawn before.
        var data = Enable(mesh);
        if (Sight?.Next(mesh, triangles, material, world, skipped) is { IsWhole: false } seen)
        {
            var chosen = (GlTriangles)(seen.DeviceData ??= new GlTriangles(seen, garbage));
            chosen.Update();
            data.Choose(chosen);
            triangles = seen.Triangles.Length;
        }
        else
            data.Choose(null);
        // Sight may leave no triangle of the mesh; then nothing is drawn or counted.
        if (triangles > 0)
            Rows(triangles, skipped);
    }

    public void DrawScreen(Material material)
    {
        Begin();
        Profile?.Begin($"{material.Shader.Fragment} {string.Join(' ', material.Shader.Switches)}");
        Use(material, null);
        Enable(WholeScreen);
        Rows(1);
    }

    void Rows(int triangles, int skipped = 0)
    {
        // The driver counts indices, three a triangle: 4 triangles after 10 skipped ones are 12
        // indices from index 30 on.
        Rlgl.DrawVertexArrayElements(skipped * 3, triangles * 3, null);
        Count = new(Count.Triangles + triangles, Count.DrawCalls + 1);
    }

    GlMesh Enable(Mesh drawn)
    {
        var data = Upload(drawn);
        // A mesh that was just made is enabled here too, since Upload has set the field to null.
        if (mesh != data)
        {
            mesh = data;
            Rlgl.EnableVertexArray(data.VertexArray);
        }
        return data;
    }

    GlProgram Use(Material material, PropertyBlock? block)
    {
        // Comes first, because a change of blending can make the library leave its own shader,
        // vertex array and textures behind. Whatever was bound before would be lost.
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
            // Later values overwrite earlier ones, so this order lets the block win over the
            // material and the material over the globals.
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
        // Bind calls Upload again, which now finds the textures made and leaves slot 0 alone.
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
        // A negative location means that the shader does not use this matrix. Numerics keeps the
        // movement in the last row, raylib in the last column, hence the transposing.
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
            // The last two factors decide what becomes of the target's alpha: Zero and One leave
            // it as it was, and Glass sets it to 0. The case for keepsAlpha must stand before
            // Glass to win over it. There, a pixel of alpha 0.5 over an empty one leaves 0.5 * 1 +
            // 0 = 0.5.
            var (source, target, alphaSource, alphaTarget) = wanted switch
            {
                Blending.Premultiplied => (Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA),
                Blending.Add => (Rlgl.ONE, Rlgl.ONE, Rlgl.ZERO, Rlgl.ONE),
                Blending.Fire => (Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.ZERO, Rlgl.ONE),
                Blending.Brighten => (Rlgl.DST_COLOR, Rlgl.ONE, Rlgl.ZERO, Rlgl.ONE),
                _ when keepsAlpha => (Rlgl.SRC_ALPHA, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA),
                Blending.Glass => (Rlgl.SRC_ALPHA, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.ZERO, Rlgl.ZERO),
                _ => (Rlgl.SRC_ALPHA, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.ZERO, Rlgl.ONE),
            };
            // Nothing reads the window's alpha, and a processor blends four parts alike in less time.
            if (drawnInto == null)
                (alphaSource, alphaTarget) = (source, target);
            // This only stores the factors; SetBlendMode below puts them into effect.
            Rlgl.SetBlendFactorsSeparate(source, target, alphaSource, alphaTarget, Rlgl.FUNC_ADD, Rlgl.FUNC_ADD);
            Rlgl.SetBlendMode(BlendMode.CustomSeparate);
            // The library takes the chance to draw what it has gathered, and leaves its own state behind.
            (program, mesh) = (null, null);
            Array.Clear(boundTextures);
        }
        blending = wanted;
    }

    /// <summary>
    /// OpenGL writes no depth while the test is off, so writes has an effect only together with
    /// tests.
    /// </summary>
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
        // Does its work once for all calls up to Finish, which sets isBusy back.
        if (isBusy)
            return;
        isBusy = true;
        waitingPictures = 0;
        garbage.Collect();
        // Shapes that raylib has gathered must be drawn before the state changes, or they would
        // come out later with the wrong state or in the wrong target.
        Rlgl.DrawRenderBatchActive();
        // These calls and the fields set below must agree, as later comparisons trust the fields.
        // The culled side is not among them: Finish has already put it back.
        Rlgl.DisableColorBlend();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Array.Clear(boundTextures);
        (blending, testsDepth, writesDepth, isTwoSided) = (Blending.None, true, true, false);
        (program, mesh) = (null, null);
    }

    public void Finish()
    {
        if (!isBusy)
            return;
        // Turns culling back to normal after a mirrored view. It must run while isBusy is still
        // true, or the Begin inside it would start a new picture.
        SetView(Matrix4x4.Identity, Matrix4x4.Identity);
        isBusy = false;
        // Resolves the last target and returns to the window.
        Turn(null);
        Profile?.Begin("interface");
        // Counts down so that slot 0 is the active one at the end, where raylib's own drawing
        // binds its textures.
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

    /// <summary>
    /// Pictures are kept by size until Dispose and are not cleared, so a borrower must draw over
    /// the old content and be done with it before the same size is borrowed again.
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

    public void Update(Texture texture, Pixels picture, Range rows)
    {
        // Sending pixels binds the texture to the active slot. Slot 0 is chosen for that and its
        // entry forgotten, so that the next Bind sets it right.
        boundTextures[0] = 0;
        Rlgl.ActiveTextureSlot(0);
        Upload(texture).Update(picture, rows);
        // So that a room at rest is drawn again.
        Count = Count with { DrawCalls = Count.DrawCalls + 1 };
    }

    public void Prepare(Texture texture) => Upload(texture);
    public void Prepare(Mesh mesh) => Upload(mesh);
    public void Prepare(Shader shader) => Build(shader);

    GlTexture Upload(Texture texture)
    {
        if (texture.DeviceData is GlTexture { } known)
            return known;
        boundTextures[0] = 0;
        Rlgl.ActiveTextureSlot(0);
        var made = new GlTexture(texture, garbage, isSoftware);
        texture.DeviceData = made;
        // Lets go of the pixels in main memory; from here on DeviceData stands for the texture.
        texture.Waiting = null;
        return made;
    }

    GlMesh Upload(Mesh drawn)
    {
        if (drawn.DeviceData is GlMesh known)
        {
            if (drawn.UpdatedVertices > 0)
            {
                known.Update(drawn, drawn.UpdatedVertices);
                drawn.UpdatedVertices = 0;
            }
            return known;
        }
        // Making a mesh changes the enabled vertex array, so the remembered one no longer holds.
        mesh = null;
        var made = new GlMesh(drawn, garbage);
        drawn.DeviceData = made;
        drawn.UpdatedVertices = 0;
        drawn.ForgetCorners();
        return made;
    }

    GlProgram Build(Shader shader)
    {
        // Each shader has a place for the full and one for the fast program. Changing IsFast
        // therefore builds at most once for each, and the reference lets the assignment below fill
        // the place itself.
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
        // GLSL wants the version before all other code, so the additions go behind the first line:
        // after "#version 330" the line break is at 12 and the text goes in at 13. The switches
        // precede the shared code, which can thus depend on them.
        var afterVersion = text.IndexOf('\n') + 1;
        var switches = string.Concat(shader.Switches.Select(s => $"#define {s}\n")) + (IsFast ? "#define FAST\n" : "");
        var shared = text.Contains("tone(", StringComparison.Ordinal) ? File.ReadAllText(Path.Combine(shaderFolder, "tone.glsl")) : "";
        return text.Insert(afterVersion, switches + shared);
    }

    public Pixels? Read(RenderTexture texture)
    {
        Begin();
        var row = texture.Width * 4;
        var data = (byte*)Rlgl.ReadTexturePixels(Upload(texture).Id, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8);
        // Reading binds the texture behind the back of Bind, so all slots count as unknown.
        Array.Clear(boundTextures);
        if (data == null)
            return null;
        var pixels = new byte[row * texture.Height];
        // OpenGL delivers the lowest row first and Pixels begins with the uppermost: with 3 rows,
        // row 0 is taken from row 2.
        for (var y = 0; y < texture.Height; y++)
            new ReadOnlySpan<byte>(data + (texture.Height - 1 - y) * row, row).CopyTo(pixels.AsSpan(y * row));
        // The library allocated this memory, so its own function must free it, and only after the
        // rows are copied.
        Raylib.MemFree(data);
        return new(texture.Width, texture.Height, 4, pixels);
    }

    public void Dispose()
    {
        blank.Dispose();
        foreach (var texture in borrowed)
            texture.Dispose();
        // Comes last, as disposing a GlTexture only queues its release and no later Begin would
        // collect it.
        garbage.Collect();
    }
}
