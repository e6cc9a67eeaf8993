/*
 * Keeps a texture, or a picture to draw into, on the graphics card. The constructor sends the
 * waiting pixels of a plain texture, but gives a RenderTexture an empty colour texture inside a
 * framebuffer. When that has samples, drawing goes into the framebuffer of GlSamples, and Id shows
 * the result only after Resolve has copied it over. Dispose merely queues Free, which runs when
 * the shared garbage is collected.
 */
using Raylib_cs;

namespace Velmora.Engine.Rendering;

/// <summary>A texture on the graphics card.</summary>
sealed unsafe class GlTexture : IDisposable
{
    readonly GlGarbage garbage;
    readonly bool isSoftware;
    GlSamples? samples;
    uint framebuffer;

    /// <param name="isSoftware">Reads only the nearest of its smaller copies; two take twice as long.</param>
    public GlTexture(Texture texture, GlGarbage garbage, bool isSoftware)
    {
        (this.garbage, this.isSoftware) = (garbage, isSoftware);
        using var lasting = new NativeMemory.Lasting();
        if (texture is RenderTexture target)
            MakeTarget(target);
        else
            Send(texture);
    }

    public uint Id { get; private set; }

    /// <summary>Where its picture is drawn.</summary>
    public uint Framebuffer => samples?.Framebuffer ?? framebuffer;

    /// <summary>Makes one pixel of each pixel's samples, when the picture is done.</summary>
    public void Resolve() => samples?.CopyTo(framebuffer);

    /// <summary>
    /// Takes the whole picture, not just the changed rows. For rows 2..5 of a picture 4 pixels wide
    /// with 4 channels, the data starts at byte 2 * 4 * 4 = 32 and 3 rows are sent. A range beyond
    /// the height throws before anything is sent.
    /// </summary>
    public void Update(Pixels picture, Range rows)
    {
        var (first, count) = rows.GetOffsetAndLength(picture.Height);
        fixed (byte* data = picture.Data.AsSpan(first * picture.Width * picture.Channels))
            Rlgl.UpdateTexture(Id, 0, first, picture.Width, count, GlPicture.FormatOf(picture.Channels), data);
    }

    void Send(Texture texture)
    {
        // The renderer sets Waiting to null after the upload, so the pixels can be sent only once.
        var levels = texture.Waiting ?? throw new InvalidOperationException("The texture was disposed and cannot be drawn.");
        var channels = levels[0].Channels;
        var makesCopies = levels.Length == 1 && texture.HasMipmaps;
        // Several levels go over as one block, one behind the other: 4 x 4, 2 x 2 and 1 x 1 pixels
        // of 4 channels make 64 + 16 + 4 = 84 bytes. They must all have the channels of the first,
        // whose format is used for the block.
        var data = levels.Length == 1 ? levels[0].Data : [.. levels.SelectMany(level => level.Data)];
        fixed (byte* pixels = data)
            Id = makesCopies ? GlPicture.Make(pixels, texture.Width, texture.Height, channels)
                : Rlgl.LoadTexture(pixels, texture.Width, texture.Height, GlPicture.FormatOf(channels), levels.Length);
        SetSampling(texture, makesCopies || levels.Length > 1);
    }

    void MakeTarget(RenderTexture texture)
    {
        if (TryMakeTarget(texture))
            return;
        if (texture.IsFloat)
        {
            Log.Warn("The graphics card refused a picture of floats; it gets one of bytes, without HDR.");
            // Released at once, as the second attempt overwrites the fields and their handles
            // would be lost. That attempt is the last, because IsFloat is false by then.
            Free();
            texture.IsFloat = false;
            MakeTarget(texture);
        }
        else
            Log.Warn($"The graphics card refused a picture of {texture.Width} x {texture.Height} pixels.");
    }

    bool TryMakeTarget(RenderTexture texture)
    {
        samples = texture.Samples > 1 ? GlSamples.TryMake(texture) : null;
        framebuffer = Rlgl.LoadFramebuffer();
        Id = Rlgl.LoadTexture(null, texture.Width, texture.Height,
            texture.IsFloat ? PixelFormat.UncompressedR16G16B16A16 : PixelFormat.UncompressedR8G8B8A8, 1);
        SetSampling(texture, false);
        Rlgl.FramebufferAttach(framebuffer, Id, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        // With samples, drawing goes elsewhere and this framebuffer only receives the finished
        // colours, so it needs depth only when samples is null.
        if (texture.HasDepth && samples == null)
            Rlgl.FramebufferAttach(framebuffer, Rlgl.LoadTextureDepth(texture.Width, texture.Height, true),
                FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        return Rlgl.FramebufferComplete(framebuffer);
    }

    void SetSampling(Texture texture, bool hasMipmaps)
    {
        var wrap = texture.Wrap == TextureWrap.Clamp ? Rlgl.TEXTURE_WRAP_CLAMP : Rlgl.TEXTURE_WRAP_REPEAT;
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_WRAP_S, wrap);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_WRAP_T, wrap);
        var isCoarse = isSoftware && texture.IsSoft;
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MAG_FILTER, isCoarse ? Rlgl.TEXTURE_FILTER_NEAREST : Rlgl.TEXTURE_FILTER_LINEAR);
        // A filter that asks for smaller copies would make a texture without them incomplete, so
        // that case comes first and stays linear even when coarse.
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MIN_FILTER, !hasMipmaps ? Rlgl.TEXTURE_FILTER_LINEAR
            : !isSoftware ? Rlgl.TEXTURE_FILTER_MIP_LINEAR
            : isCoarse ? Rlgl.TEXTURE_FILTER_MIP_NEAREST : Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST);
    }

    public void Dispose() => garbage.Add(Free);

    void Free()
    {
        samples?.Dispose();
        // Takes its depth buffer along.
        if (framebuffer != 0)
            Rlgl.UnloadFramebuffer(framebuffer);
        Rlgl.UnloadTexture(Id);
    }
}
