namespace Velmora.Engine.Rendering;

/// <summary>A picture that is drawn by the game itself. Its first row is the lowest one.</summary>
public sealed class RenderTexture(int width, int height, bool hasDepth = true) : Texture(width, height)
{
    public bool HasDepth { get; } = hasDepth;

    /// <summary>Samples a pixel that smooth the edges, as far as the graphics card has them.</summary>
    public int Samples { get; init; } = 1;

    /// <summary>Holds 16-bit floats, so that added light passes 1. Bytes again once a driver has refused that.</summary>
    public bool IsFloat { get; internal set; }

    /// <summary>Makes a texture again when it no longer fits; a size of 0 gives it back.</summary>
    internal static void Fit(ref RenderTexture? texture, System.Numerics.Vector2 size, bool hasDepth = false, int samples = 1, bool isFloat = false)
    {
        var (width, height) = ((int)size.X, (int)size.Y);
        if (texture != null && (texture.Width, texture.Height, texture.Samples, texture.IsFloat) == (width, height, samples, isFloat))
            return;
        texture?.Dispose();
        texture = width > 0 && height > 0 ? new(width, height, hasDepth) { Wrap = TextureWrap.Clamp, Samples = samples, IsFloat = isFloat } : null;
    }
}
