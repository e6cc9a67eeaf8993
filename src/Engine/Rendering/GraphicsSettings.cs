namespace Velmora.Engine.Rendering;

/// <summary>How much work goes into a picture. Every switch works from the next picture on.</summary>
public sealed record GraphicsSettings
{
    /// <summary>Size of the drawn picture by that of the window, which keeps its own.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>Samples a pixel: 1, 2, 4 or 8. More smooth the edges.</summary>
    public int Samples { get; set; } = 1;

    /// <summary>0: all people move and are seen from afar; 1: only from nearer; 2: they also stand still.</summary>
    public int CrowdLevel { get; set; }

    /// <summary>Share of a place's mist, smoke and paper that is shown, 0 to 1.</summary>
    public float ParticleRate { get; set; } = 1;

    /// <summary>The picture holds light beyond white, and only that blooms. Without bloom nothing would tell, so it rests then.</summary>
    public bool HasHdr { get; set; } = true;

    public bool HasFog { get; set; } = true;

    /// <summary>Off: no effect is laid over the picture, whatever its own switch says.</summary>
    public bool HasEffects { get; set; } = true;
    public bool HasBloom { get => field && HasEffects; set; } = true;
    public bool HasVignette { get => field && HasEffects; set; } = true;

    /// <summary>More contrast, cooler shadows and warmer light. It comes with the other effects and starts no pass of its own.</summary>
    public bool HasColourGrading { get => field && HasEffects; set; } = true;

    /// <summary>Colours part towards the corners at speed, together with the blur.</summary>
    public bool HasChromaticAberration { get => field && HasEffects; set; } = true;
}
