namespace Velmora.Engine.UI;

/// <summary>How the pixels of a quad are made.</summary>
public enum UiShading
{
    /// <summary>Texture times colour.</summary>
    Picture,

    /// <summary>Letters from a distance field.</summary>
    Letters,

    /// <summary>Colour only: for large areas, where reading a texture costs a machine without graphics card dearly.</summary>
    Plain,
}

/// <summary>Quads that go to the screen in one call.</summary>
public readonly record struct UiBatch(
    ITexture? Texture, UiShading Shading, object? Material, SoftAlphaMask? Mask, int FirstIndex, int IndexCount);

/// <summary>Brings finished canvases to the screen, or only counts them where there is none.</summary>
public interface IUiPainter
{
    void Draw(Canvas canvas, UiDrawList list);
}
