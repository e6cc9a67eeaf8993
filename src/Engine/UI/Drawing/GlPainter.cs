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

    const string VertexCode = """
        #version 330
        layout(location = 0) in vec2 place;
        layout(location = 1) in vec2 uv;
        layout(location = 2) in vec3 letter;
        layout(location = 3) in vec4 colour;
        layout(location = 4) in float depth;
        uniform mat4 toScreen;
        out vec2 at;
        out vec4 tint;
        flat out vec3 field;
        void main()
        {
            at = uv;
            tint = colour;
            field = letter;
            gl_Position = toScreen * vec4(place, depth, 1.0);
        }
        """;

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

    sealed class Buffers : IDisposable
    {
        public uint Array, Vertices, Indices;
        public int VertexRoom, IndexRoom, Version = -1;

        public void Dispose()
        {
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
        public int Version;
        public void Dispose() => Rlgl.UnloadTexture(Id);
    }

    readonly (uint Program, int ToScreen) picture, letters, plain;
    readonly Upload white;

    public GlPainter()
    {
        picture = Compile(PictureCode);
        letters = Compile(LetterCode);
        plain = Compile(PlainCode);
        white = new(MakeTexture(new(1, 1, [255, 255, 255, 255])));
    }

    static (uint, int) Compile(string fragmentCode)
    {
        fixed (byte* vertex = Encoding.UTF8.GetBytes(VertexCode + "\0"))
        fixed (byte* fragment = Encoding.UTF8.GetBytes(fragmentCode + "\0"))
        fixed (byte* name = "toScreen\0"u8)
        {
            var program = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
            return (program, Rlgl.GetLocationUniform(program, (sbyte*)name));
        }
    }

    public void Draw(Canvas canvas, UiDrawList list)
    {
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        var buffers = Send(list);
        var toScreen = canvas.Transform.LocalToWorld * (canvas.Space == CanvasSpace.World ? ThroughCamera() : ToWindow());

        // OpenGL multiplies columns, the engine rows.
        toScreen = Matrix4x4.Transpose(toScreen);
        Rlgl.EnableVertexArray(buffers.Array);
        Rlgl.ActiveTextureSlot(0);
        var current = 0u;
        foreach (var batch in list.Batches)
        {
            var (program, location) = batch.Material as GlMaterial is { } material ? material.Program(this)
                : batch.Shading switch { UiShading.Letters => letters, UiShading.Plain => plain, _ => picture };
            if (program != current)
            {
                Rlgl.EnableShader(program);
                Rlgl.SetUniformMatrix(location, toScreen);
                current = program;
            }
            (batch.Material as GlMaterial)?.Apply();
            var texture = batch.Material is Backdrop { WantsPicture: true } backdrop ? TakeScreen(backdrop) : batch.Texture;
            Rlgl.EnableTexture(Find(texture));
            Rlgl.DrawVertexArrayElements(batch.FirstIndex, batch.IndexCount, null);
        }
        Rlgl.DisableTexture();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>Gives a backdrop what the window shows so far.</summary>
    static Picture TakeScreen(Backdrop backdrop)
    {
        var (width, height) = ((int)Platform.Ui.ScreenSize.X, (int)Platform.Ui.ScreenSize.Y);
        var pixels = Rlgl.ReadScreenPixels(width, height);
        var picture = backdrop.Take(new(pixels, width * height * 4), width, height);
        Raylib.MemFree(pixels);
        return picture;
    }

    static Matrix4x4 ThroughCamera()
    {
        var size = Platform.Ui.ScreenSize;
        return Platform.Graphics.MainCamera is { } camera ? camera.View * camera.Projection(size.X / size.Y) : default;
    }

    static Matrix4x4 ToWindow()
    {
        var size = Platform.Ui.ScreenSize;
        return Matrix4x4.CreateScale(2 / size.X, 2 / size.Y, 0) * Matrix4x4.CreateTranslation(-1, -1, 0);
    }

    static Buffers Send(UiDrawList list)
    {
        var buffers = (Buffers)(list.PainterData ??= new Buffers());
        if (buffers.Version == list.Version)
            return buffers;
        buffers.Version = list.Version;
        if (buffers.VertexRoom < list.VertexCount || buffers.IndexRoom < list.IndexCount)
            Make(buffers, list);
        fixed (UiVertex* vertices = list.Vertices)
            Rlgl.UpdateVertexBuffer(buffers.Vertices, vertices, list.VertexCount * UiVertex.Size, 0);
        Rlgl.EnableVertexArray(buffers.Array);
        fixed (ushort* indices = list.Indices)
            Rlgl.UpdateVertexBufferElements(buffers.Indices, indices, list.IndexCount * sizeof(ushort), 0);
        Rlgl.DisableVertexArray();
        return buffers;
    }

    static void Make(Buffers buffers, UiDrawList list)
    {
        buffers.Dispose();
        (buffers.VertexRoom, buffers.IndexRoom) = (list.Vertices.Length, list.Indices.Length);
        buffers.Array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(buffers.Array);
        buffers.Vertices = Rlgl.LoadVertexBuffer(null, buffers.VertexRoom * UiVertex.Size, true);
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

    uint Find(ITexture? texture) => texture switch
    {
        Texture ofScene => Find(ofScene),
        Picture inMemory => Send(inMemory).Id,
        _ => white.Id,
    };

    uint Find(Texture ofScene)
    {
        if (ofScene is { IsAlive: true, DeviceData: null })
            Platform.Graphics.Renderer.Prepare(ofScene);
        return (ofScene.DeviceData as GlTexture)?.Id ?? white.Id;
    }

    static Upload Send(Picture source)
    {
        if (source.PainterData is Upload upload && upload.Version == source.Version)
            return upload;
        if (source.PainterData is Upload old)
        {
            fixed (byte* pixels = source.Pixels)
                Rlgl.UpdateTexture(old.Id, 0, 0, source.Width, source.Height, Format(source), pixels);
            MakeMipmaps(old.Id, source);
            old.Version = source.Version;
            return old;
        }
        upload = new(MakeTexture(source)) { Version = source.Version };
        source.PainterData = upload;
        source.Forget();
        return upload;
    }

    static PixelFormat Format(Picture source) =>
        source.Channels == 1 ? PixelFormat.UncompressedGrayscale : PixelFormat.UncompressedR8G8B8A8;

    static uint MakeTexture(Picture source)
    {
        uint id;
        fixed (byte* pixels = source.Pixels)
            id = Rlgl.LoadTexture(pixels, source.Width, source.Height, Format(source), 1);
        MakeMipmaps(id, source);
        Rlgl.TextureParameters(id, MagFilter, Linear);
        Rlgl.TextureParameters(id, MinFilter, source.HasMipmaps ? LinearMipNearest : Linear);
        Rlgl.TextureParameters(id, WrapS, ClampToEdge);
        Rlgl.TextureParameters(id, WrapT, ClampToEdge);
        return id;
    }

    static void MakeMipmaps(uint id, Picture source)
    {
        var levels = 1;
        if (source.HasMipmaps)
            Rlgl.GenTextureMipmaps(id, source.Width, source.Height, Format(source), &levels);
    }

    public void Dispose()
    {
        white.Dispose();
        Rlgl.UnloadShaderProgram(picture.Program);
        Rlgl.UnloadShaderProgram(letters.Program);
        Rlgl.UnloadShaderProgram(plain.Program);
    }

    /// <summary>Compiles a fragment shader that takes the place of the usual one. It reads <c>at</c>, <c>tint</c> and <c>picture</c>.</summary>
    internal (uint, int) CompileMaterial(string fragmentCode) => Compile(fragmentCode);
}

/// <summary>An own way to make the pixels of a graphic, for effects that texture and colour cannot give.</summary>
public sealed unsafe class GlMaterial(string fragmentCode)
{
    readonly Dictionary<string, Vector4> values = [];
    readonly Dictionary<string, int> locations = [];
    (uint Program, int ToScreen)? compiled;

    /// <summary>Values of the shader's vec4 uniforms.</summary>
    public Vector4 this[string name]
    {
        get => values.GetValueOrDefault(name);
        set => values[name] = value;
    }

    internal (uint, int) Program(GlPainter painter) => compiled ??= painter.CompileMaterial(fragmentCode);

    internal void Apply()
    {
        foreach (var (name, value) in values)
        {
            if (!locations.TryGetValue(name, out var location))
                fixed (byte* text = Encoding.UTF8.GetBytes(name + "\0"))
                    locations[name] = location = Rlgl.GetLocationUniform(compiled!.Value.Program, (sbyte*)text);
            var copy = value;
            const int vec4 = 3;
            Rlgl.SetUniform(location, &copy, vec4, 1);
        }
    }
}
