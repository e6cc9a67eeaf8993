namespace Drayline.Core;

/// <summary>Volumes are factors, the mixer's levels are decibels.</summary>
public static class AudioHelper
{
    const float Silence = -144;

    public static float ConvertToLoudness(float volume) =>
        MathF.Abs(volume) > 0.001f ? 20 * MathF.Log10(Math.Clamp(volume, 0, 2)) : Silence;

    public static float ConvertToVolume(float loudness) => Math.Clamp(MathF.Pow(10, loudness / 20), 0, 2);
}
