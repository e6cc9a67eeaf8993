/*
 * Paints a canvas's list of batches through raylib's low-level OpenGL calls. Draw sends the list's
 * corners to the graphics card if its version has changed, works out the matrix to the screen, and
 * then goes through the batches in order, choosing shader, mask and texture for each. With a
 * software renderer, parts of a window canvas that rest are painted once into a picture and then
 * shown from it. Buffers, textures and kept pictures hang on the PainterData of what they belong
 * to, while shaders are shared by all canvases.
 */
using System.Numerics;
using System.Text;
using Raylib_cs;
using Velmora.Engine.Rendering;
using Texture = Velmora.Engine.Rendering.Texture;

namespace Velmora.Engine.UI;

/// <summary>Draws canvases with OpenGL. A canvas that has not changed costs only its draw calls.</summary>
public sealed unsafe class GlPainter : IUiPainter, IDisposable
{
    const int Float = 0x1406, UnsignedByte = 0x1401;
    const int MagFilter = 0x2800, MinFilter = 0x2801, WrapS = 0x2802, WrapT = 0x2803;
    const int Linear = 0x2601, LinearMipNearest = 0x2701, ClampToEdge = 0x812F;

    /// <summary>
    /// The locations 0 to 4 must match the order of the attribute table in Make, and the outputs
    /// are what the fragment shaders, including a material's own, can read.
    /// </summary>
    const string VertexCode = """
        #version 330
        layout(location = 0) in vec2 place;
        layout(location = 1) in vec2 uv;
        layout(location = 2) in vec3 letter;
        layout(location = 3) in vec4 colour;
        layout(location = 4) in float depth;
        uniform mat4 toScreen;
        out vec2 at, onCanvas;
        out vec4 tint;
        flat out vec3 field;
        void main()
        {
            at = uv;
            onCanvas = place;
            tint = colour;
            field = letter;
            gl_Position = toScreen * vec4(place, depth, 1.0);
        }
        """;

    /// <summary>
    /// The second field value shifts the choice of mipmap here, while the letter shader reads it as
    /// the width of the edge.
    /// </summary>
    const string PictureCode = """
        #version 330
        in vec2 at;
        in vec4 tint;
        flat in vec3 field;
        uniform sampler2D picture;
        out vec4 result;
        void main() { result = texture(picture, at, field.y) * tint; }
        """;

    const string PlainCode = """
        #version 330
        in vec4 tint;
        out vec4 result;
        void main() { result = tint; }
        """;

    // The field's value changes evenly across an edge, so a screen pixel's share of it gives a clean edge at every size.
    const string LetterCode = """
        #version 330
        in vec2 at;
        in vec4 tint;
        flat in vec3 field;
        uniform sampler2D picture;
        out vec4 result;
        void main()
        {
            vec2 size = vec2(textureSize(picture, 0));
            vec2 across = dFdx(at) * size, along = dFdy(at) * size;
            float pixel = sqrt(0.5 * (dot(across, across) + dot(along, along))) / field.z;
            float width = max(field.y, pixel);
            float part = clamp((texture(picture, at).r - field.x) / width + 0.5, 0.0, 1.0);
            result = tint * (field.y > 0.0 ? part * part : part);
        }
        """;

    // Stands behind any of the other shaders, whose own main function is renamed.
    const string MaskCode = """

        in vec2 onCanvas;
        uniform sampler2D mask;
        uniform vec4 corners[4];
        uniform vec4 cutOffHardFlipClip;
        void main()
        {
            unmasked();
            vec2 inside = clamp(onCanvas, corners[0].xy, corners[3].xy);
            vec2 inMask = corners[0].zw;
            for (int i = 0; i < 3; i++)
            {
                vec4 part = corners[i + 1] - corners[i];
                inMask += part.zw * clamp((inside - corners[i].xy) / max(part.xy, 0.001), 0.0, 1.0);
            }
            float alpha = texture(mask, inMask).a;
            alpha = mix(alpha, 1.0 - alpha, cutOffHardFlipClip.z);
            alpha = alpha <= cutOffHardFlipClip.x ? 0.0 : max(alpha, cutOffHardFlipClip.y);
            result *= inside == onCanvas ? alpha : alpha * (1.0 - cutOffHardFlipClip.w);
        }
        """;

    // Two triangles without a buffer, and the pixels that were painted at the same place.
    const string KeptVertexCode = """
        #version 330
        uniform vec4 corners;
        void main()
        {
            vec2 corner = vec2(gl_VertexID % 3 == 1 || gl_VertexID == 2 || gl_VertexID == 4, gl_VertexID % 3 == 2 || gl_VertexID == 4);
            gl_Position = vec4(mix(corners.xy, corners.zw, corner), 0.0, 1.0);
        }
        """;

    /// <summary>
    /// Reads the texel by whole pixel instead of filtering, so the copy is exact. The corner is
    /// subtracted because the picture starts at its place in the window, not at the window's
    /// origin.
    /// </summary>
    const string KeptCode = """
        #version 330
        uniform sampler2D picture;
        uniform vec2 corner;
        out vec4 result;
        void main() { result = texelFetch(picture, ivec2(gl_FragCoord.xy - corner), 0); }
        """;

    sealed class Buffers : IDisposable
    {
        public uint Array, Vertices, Indices;
        /// <summary>
        /// Room is what the buffers can hold, not what is in use. Version starts at -1 so that a
        /// list at version 0 is still sent the first time.
        /// </summary>
        public int VertexRoom, IndexRoom, Version = -1;

        public void Dispose()
        {
            // An array id of 0 means that nothing has been made, so Make can call this on new
            // buffers as well as on outgrown ones.
            if (Array == 0)
                return;
            Rlgl.UnloadVertexBuffer(Vertices);
            Rlgl.UnloadVertexBuffer(Indices);
            Rlgl.UnloadVertexArray(Array);
            Array = 0;
        }
    }

    sealed class Upload(uint id) : IDisposable
    {
        public uint Id { get; } = id;
        /// <summary>
        /// The picture's version that the texture holds; Send compares it to see whether the pixels
        /// are out of date.
        /// </summary>
        public int Version;
        public void Dispose() => Rlgl.UnloadTexture(Id);
    }

    /// <summary>
    /// Uniform locations are looked up once after compiling, because asking for them by name at
    /// each draw call is slow.
    /// </summary>
    readonly record struct Shader(uint Program, int ToScreen, int Mask, int Corners, int Switches);

    // By the identity of the code: comparing whole texts for each draw call would be slow.
    readonly Dictionary<string, Shader> shaders = new(ReferenceEqualityComparer.Instance);
    /// <summary>
    /// Kept apart because the same code compiles to another program when it is masked.
    /// </summary>
    readonly Dictionary<string, Shader> maskedShaders = new(ReferenceEqualityComparer.Instance);
    (uint Program, int Corners, int Corner, uint NoVertices) keptShader;
    /// <summary>
    /// Drawn where there is no texture: multiplying by white leaves just the tint. This field and
    /// the next make textures while the painter is constructed, so an OpenGL context must be
    /// current by then.
    /// </summary>
    readonly Upload white = new(MakeTexture(new(1, 1, [255, 255, 255, 255])));
    /// <summary>
    /// Stands in for a picture whose pixels are still away, so nothing shows until they arrive.
    /// </summary>
    readonly Upload clear = new(MakeTexture(new(1, 1, new byte[4])));

    Shader ShaderOf(in UiBatch batch)
    {
        // A material's own code goes before the shading of the batch.
        var code = (batch.Material as GlMaterial)?.FragmentCode
            ?? batch.Shading switch { UiShading.Letters => LetterCode, UiShading.Plain => PlainCode, _ => PictureCode };
        var known = batch.Mask == null ? shaders : maskedShaders;
        // The renaming looks for this exact text, so a material's code must write its main
        // function that way to work under a mask. The mask code then calls it and scales its
        // result.
        if (!known.TryGetValue(code, out var shader))
            known[code] = shader = Compile(batch.Mask == null ? code : code.Replace("void main(", "void unmasked(") + MaskCode);
        return shader;
    }

    static uint Compile(string vertexCode, string fragmentCode)
    {
        // OpenGL reads C strings, hence the closing zero; the arrays stay pinned during the call.
        fixed (byte* vertex = Encoding.UTF8.GetBytes(vertexCode + "\0"))
        fixed (byte* fragment = Encoding.UTF8.GetBytes(fragmentCode + "\0"))
            return Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
    }

    static Shader Compile(string fragmentCode)
    {
        var program = Compile(VertexCode, fragmentCode);
        return new(program, Locate(program, "toScreen"), Locate(program, "mask"), Locate(program, "corners"),
            Locate(program, "cutOffHardFlipClip"));
    }

    internal static int Locate(uint program, string uniform)
    {
        fixed (byte* name = Encoding.UTF8.GetBytes(uniform + "\0"))
            return Rlgl.GetLocationUniform(program, (sbyte*)name);
    }

    void Apply(SoftAlphaMask mask, Canvas canvas, in Shader shader)
    {
        var (min, borderMin, borderMax, max) = mask.CornersOn(canvas);
        // Each corner holds a place on the canvas in xy and the matching place in the mask in zw.
        // The shader walks the three stretches between them, so the borders of the mask can scale
        // differently from its middle.
        var corners = stackalloc Vector4[] { min, borderMin, borderMax, max };
        // The order must match the shader's x, y, z and w. Hard blending lifts all alpha above the
        // cut-off to 1, and a last value of 0 lets what lies outside the mask's rectangle keep its
        // alpha.
        var switches = new Vector4(mask.CutOff, mask.HardBlend ? 1 : 0, mask.FlipAlphaMask ? 1 : 0, mask.DontClipMaskScalingRect ? 0 : 1);
        // Found before slot 1 is chosen, since finding a texture may upload it and so change what
        // is bound in the active slot.
        var (texture, slot) = (Find(mask.AlphaMask?.Texture), 1);
        Rlgl.SetUniform(shader.Corners, corners, (int)ShaderUniformDataType.Vec4, 4);
        Rlgl.SetUniform(shader.Switches, &switches, (int)ShaderUniformDataType.Vec4, 1);
        Rlgl.SetUniform(shader.Mask, &slot, (int)ShaderUniformDataType.Int, 1);
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        // Back to slot 0, where Draw binds the picture of the batch.
        Rlgl.ActiveTextureSlot(0);
    }

    public void Draw(Canvas canvas, UiDrawList list)
    {
        // Raylib gathers its own shapes; they are flushed first so that they lie beneath the
        // canvas and are not drawn with the state set here.
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Send(list);
        var toScreen = canvas.Transform.LocalToWorld * (canvas.Space == CanvasSpace.World ? ThroughCamera() : ToWindow());

        // OpenGL multiplies columns, the engine rows.
        toScreen = Matrix4x4.Transpose(toScreen);
        // The picture sampler is not set here and so reads slot 0, the value OpenGL gives a new
        // uniform.
        Rlgl.ActiveTextureSlot(0);
        var done = Platform.Graphics.Renderer.IsSoftware && canvas.Space != CanvasSpace.World ? DrawWithKeptParts(canvas, list, toScreen) : 0;
        Draw(canvas, list, done..list.Batches.Count, toScreen);
        // Undoes the shader, the array and the blending, as raylib's own drawing goes on after
        // this.
        Rlgl.DisableTexture();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>Shows the parts that rest as they were last painted.</summary>
    /// <returns>The first draw call behind them.</returns>
    int DrawWithKeptParts(Canvas canvas, UiDrawList list, in Matrix4x4 toScreen)
    {
        // next is the first batch not yet on the screen. With batches 0 to 9 and a resting part
        // 3..7, it draws 0..3, shows the part and returns 7, and the caller draws 7..10. This
        // relies on the parts coming in the order of their batches.
        var (next, window) = (0, Platform.Ui.ScreenSize);
        foreach (var part in list.KeptParts)
        {
            var kept = (GlKeptPicture)(part.Picture.PainterData ??= new GlKeptPicture());
            // A part that still changes is not drawn here; its batches join the next stretch, as
            // next stays where it is.
            if (!kept.Rests(list, part, canvas.Transform.LocalToWorld, window))
                continue;
            Draw(canvas, list, next..part.Batches.Start.Value, toScreen);
            // Painted once when it comes to rest; later frames go straight to Show.
            if (!kept.IsPainted)
            {
                kept.Open(window);
                Draw(canvas, list, part.Batches, toScreen);
                kept.Close(window);
            }
            Show(kept, window);
            next = part.Batches.End.Value;
        }
        return next;
    }

    void Show(GlKeptPicture kept, Vector2 window)
    {
        // Compiled on first use, so a painter without kept parts never pays for it.
        if (keptShader.Program == 0)
        {
            var program = Compile(KeptVertexCode, KeptCode);
            keptShader = (program, Locate(program, "corners"), Locate(program, "corner"), Rlgl.LoadVertexArray());
        }
        // Turns window pixels into OpenGL's -1 to 1: in a window 800 wide, a place from 200 to 600
        // becomes -0.5 to 0.5.
        var (min, max) = (kept.Place.Min / window * 2 - Vector2.One, kept.Place.Max / window * 2 - Vector2.One);
        var (corners, pixel) = (new Vector4(min, max.X, max.Y), kept.Place.Min);
        Rlgl.EnableShader(keptShader.Program);
        Rlgl.SetUniform(keptShader.Corners, &corners, (int)ShaderUniformDataType.Vec4, 1);
        Rlgl.SetUniform(keptShader.Corner, &pixel, (int)ShaderUniformDataType.Vec2, 1);
        Rlgl.EnableTexture(kept.Texture);
        // The core profile draws nothing without a vertex array, even though the shader makes its
        // six corners from their numbers alone.
        Rlgl.EnableVertexArray(keptShader.NoVertices);
        Rlgl.DrawVertexArray(0, 6);
    }

    void Draw(Canvas canvas, UiDrawList list, Range batches, in Matrix4x4 toScreen)
    {
        // Starts at no program, because Show or another call may have left its own shader enabled.
        var current = 0u;
        Rlgl.EnableVertexArray(((Buffers)list.PainterData!).Array);
        for (var i = batches.Start.Value; i < batches.End.Value; i++)
        {
            var batch = list.Batches[i];
            var shader = ShaderOf(batch);
            // The matrix belongs to the program, so it is set again when the program changes and
            // not for each batch. Material and mask values are set for each batch, since batches
            // that share a program can differ in them.
            if (shader.Program != current)
            {
                Rlgl.EnableShader(shader.Program);
                Rlgl.SetUniformMatrix(shader.ToScreen, toScreen);
                current = shader.Program;
            }
            (batch.Material as GlMaterial)?.Apply(shader.Program);
            if (batch.Mask != null)
                Apply(batch.Mask, canvas, shader);
            // The window is read at this point in the order, so a backdrop sees the batches before
            // it and none after it. Reading it back makes the processor wait for the graphics
            // card.
            var texture = batch.Material is Backdrop { WantsPicture: true } backdrop ? TakeScreen(backdrop) : batch.Texture;
            Rlgl.EnableTexture(Find(texture));
            Rlgl.DrawVertexArrayElements(batch.FirstIndex, batch.IndexCount, null);
        }
    }

    /// <summary>Gives a backdrop what the window shows so far.</summary>
    static Picture TakeScreen(Backdrop backdrop)
    {
        var (width, height) = ((int)Platform.Ui.ScreenSize.X, (int)Platform.Ui.ScreenSize.Y);
        var pixels = Rlgl.ReadScreenPixels(width, height);
        var picture = backdrop.Take(new(pixels, width * height * 4), width, height);
        // Raylib allocated the pixels, four bytes each, and they are freed here, so Take must be
        // done with them when it returns.
        Raylib.MemFree(pixels);
        return picture;
    }

    static Matrix4x4 ThroughCamera()
    {
        var size = Platform.Ui.ScreenSize;
        // Without a camera the matrix is all zeros, which collapses each triangle, so nothing
        // appears.
        return Platform.Graphics.MainCamera is { } camera ? camera.View * camera.Projection(size.X / size.Y) : default;
    }

    static Matrix4x4 ToWindow()
    {
        var size = Platform.Ui.ScreenSize;
        // Maps 0..size to -1..1: at a width of 800, x = 600 becomes 600 * 2 / 800 - 1 = 0.5. Depth
        // is flattened to 0, so the batches' order alone decides what lies on top.
        return Matrix4x4.CreateScale(2 / size.X, 2 / size.Y, 0) * Matrix4x4.CreateTranslation(-1, -1, 0);
    }

    static void Send(UiDrawList list)
    {
        var buffers = (Buffers)(list.PainterData ??= new Buffers());
        // An unchanged list keeps its buffers as they are and costs no upload.
        if (buffers.Version == list.Version)
            return;
        buffers.Version = list.Version;
        if (buffers.VertexRoom < list.VertexCount || buffers.IndexRoom < list.IndexCount)
            Make(buffers, list);
        fixed (UiVertex* vertices = list.Vertices)
            Rlgl.UpdateVertexBuffer(buffers.Vertices, vertices, list.VertexCount * UiVertex.Size, 0);
        // The binding of an index buffer is part of the vertex array, so the list's own array must
        // be enabled before its indices are written.
        Rlgl.EnableVertexArray(buffers.Array);
        fixed (ushort* indices = list.Indices)
            Rlgl.UpdateVertexBufferElements(buffers.Indices, indices, list.IndexCount * sizeof(ushort), 0);
        Rlgl.DisableVertexArray();
    }

    static void Make(Buffers buffers, UiDrawList list)
    {
        // The old buffers go first; the new ones take the full length of the list's arrays, not
        // just the used part, so a list can grow within its arrays without coming back here.
        buffers.Dispose();
        (buffers.VertexRoom, buffers.IndexRoom) = (list.Vertices.Length, list.Indices.Length);
        buffers.Array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(buffers.Array);
        // Must be loaded before the attributes are described, because each of them remembers the
        // vertex buffer bound at that moment.
        buffers.Vertices = Rlgl.LoadVertexBuffer(null, buffers.VertexRoom * UiVertex.Size, true);
        // Offsets in bytes within one corner: 2 floats end at 8, 2 more at 16, 3 at 28, 4 colour
        // bytes at 32, and depth follows. Normalised bytes reach the shader as 0 to 1. A change to
        // UiVertex must be repeated here.
        Span<(int Count, int Type, bool Normalised, int Offset)> parts =
            [(2, Float, false, 0), (2, Float, false, 8), (3, Float, false, 16), (4, UnsignedByte, true, 28), (1, Float, false, 32)];
        for (var i = 0; i < parts.Length; i++)
        {
            Rlgl.SetVertexAttribute((uint)i, parts[i].Count, parts[i].Type, parts[i].Normalised, UiVertex.Size, parts[i].Offset);
            Rlgl.EnableVertexAttribute((uint)i);
        }
        buffers.Indices = Rlgl.LoadVertexBufferElement(null, buffers.IndexRoom * sizeof(ushort), true);
        Rlgl.DisableVertexArray();
    }

    /// <summary>
    /// The case for a picture that is away must stand before the general one, which would otherwise
    /// take it and try to send it. No texture, or one of another kind, gives white.
    /// </summary>
    uint Find(ITexture? texture) => texture switch
    {
        Texture ofScene => Find(ofScene),
        Picture { IsAway: true } inFile => Await(inFile).Id,
        Picture inMemory => Show(inMemory).Id,
        _ => white.Id,
    };

    static Upload Show(Picture picture)
    {
        picture.IsAwaited = false;
        return Send(picture);
    }

    uint Find(Texture ofScene)
    {
        // A scene texture is prepared when it is first drawn; if it has no OpenGL data after that,
        // white is used.
        if (ofScene is { IsAlive: true, DeviceData: null })
            Platform.Graphics.Renderer.Prepare(ofScene);
        return (ofScene.DeviceData as GlTexture)?.Id ?? white.Id;
    }

    Upload Await(Picture inFile)
    {
        inFile.AskFor();
        return clear;
    }

    /// <summary>Sends a picture before it is first drawn.</summary>
    internal static void SendAhead(Picture source) => Send(source);

    static Upload Send(Picture source)
    {
        source.WasUsed = true;
        // The pixels are sent again only after the version has moved on.
        if (source.PainterData is Upload upload && upload.Version == source.Version)
            return upload;
        // A changed picture overwrites its texture in place and keeps its id. The new pixels go
        // into the storage made at first, so the size must have stayed the same.
        if (source.PainterData is Upload old)
        {
            fixed (byte* pixels = source.Pixels)
                if (source.HasMipmaps)
                    GlPicture.Update(old.Id, pixels, source.Width, source.Height, source.Channels);
                else
                    Rlgl.UpdateTexture(old.Id, 0, 0, source.Width, source.Height, Format(source), pixels);
            old.Version = source.Version;
            return old;
        }
        upload = new(MakeTexture(source)) { Version = source.Version };
        source.PainterData = upload;
        // Comes after the upload, which still needs the pixels.
        source.Forget();
        return upload;
    }

    static PixelFormat Format(Picture source) => GlPicture.FormatOf(source.Channels);

    static uint MakeTexture(Picture source)
    {
        using var lasting = new NativeMemory.Lasting();
        uint id;
        fixed (byte* pixels = source.Pixels)
            id = source.HasMipmaps ? GlPicture.Make(pixels, source.Width, source.Height, source.Channels, source.IsMask)
                : Rlgl.LoadTexture(pixels, source.Width, source.Height, Format(source), 1);
        Rlgl.TextureParameters(id, MagFilter, Linear);
        // A mipmap filter on a texture without smaller copies would make it incomplete, and it
        // would read as black, so the filter depends on whether they exist.
        Rlgl.TextureParameters(id, MinFilter, source.HasMipmaps ? LinearMipNearest : Linear);
        // Keeps filtering at the border from blending in the opposite edge.
        Rlgl.TextureParameters(id, WrapS, ClampToEdge);
        Rlgl.TextureParameters(id, WrapT, ClampToEdge);
        return id;
    }

    public void Dispose()
    {
        white.Dispose();
        clear.Dispose();
        foreach (var shader in shaders.Values.Concat(maskedShaders.Values))
            Rlgl.UnloadShaderProgram(shader.Program);
        // The program is 0 if no kept part was ever shown, and then there is nothing more to free.
        if (keptShader.Program == 0)
            return;
        Rlgl.UnloadShaderProgram(keptShader.Program);
        Rlgl.UnloadVertexArray(keptShader.NoVertices);
    }
}
