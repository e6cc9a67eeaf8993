namespace Velmora.Engine.Rendering;

/// <summary>How much work goes into a picture. Every switch works from the next picture on.</summary>
public sealed class GraphicsSettings
{
    /// <summary>Size of the drawn picture by that of the window, which keeps its own.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>Samples a pixel: 1, 2, 4 or 8. More smooth the edges.</summary>
    public int Samples { get; set; } = 1;

    /// <summary>Size of the mirror picture for wet ground by that of the window; 0 leaves wet ground dull.</summary>
    public float MirrorScale { get; set; } = 0.33f;

    /// <summary>Everything on, or only what a processor that draws alone can afford.</summary>
    public void Choose(bool isRich)
    {
        (Scale, Samples, MirrorScale) = (1, isRich ? 4 : 1, isRich ? 0.33f : 0);
        HasSpeedBlur = HasBloom = HasVignette = isRich;
    }

    public bool HasSpeedBlur { get; set; } = true;
    public bool HasFog { get; set; } = true;
    public bool HasBloom { get; set; } = true;
    public bool HasVignette { get; set; } = true;
}
