namespace Velmora.Maths;

/// <summary>Which of a key's two tangents carry their own weight.</summary>
[Flags]
public enum WeightedMode
{
    None = 0,
    In = 1,
    Out = 2,
    Both = 3,
}

/// <summary>What a curve gives outside its first and last key.</summary>
public enum WrapMode
{
    Default = 0,
    Once = 1,
    Clamp = 1,
    Loop = 2,
    PingPong = 4,
    ClampForever = 8,
}

/// <summary>A point of a <see cref="Curve"/> with the slopes at which the curve reaches and leaves it.</summary>
public record struct Keyframe(float Time, float Value, float InTangent = 0, float OutTangent = 0)
{
    /// <summary>Length of the tangents as a part of the way to the neighbouring key; read only where <see cref="WeightedMode"/> says so.</summary>
    public float InWeight { get; set; }

    public float OutWeight { get; set; }

    public WeightedMode WeightedMode { get; set; }
}
