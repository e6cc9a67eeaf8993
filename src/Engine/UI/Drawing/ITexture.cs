namespace Velmora.Engine.UI;

/// <summary>A picture that canvases can show.</summary>
public interface ITexture
{
    int Width { get; }
    int Height { get; }
}
