using System.Numerics;

namespace Drayline.Core;

/// <summary>From the shift lights' scale, 0 at idle and 1 at the red line, to engine speed.</summary>
public static class TachometerZonesHelper
{
    public static float GetRPMValue(float idleRpm, float redLineRpm, float normalizedValue) =>
        idleRpm + (redLineRpm - idleRpm) * normalizedValue;

    public static Vector2 GetRPMValue(float idleRpm, float redLineRpm, Vector2 normalizedZone) =>
        new(GetRPMValue(idleRpm, redLineRpm, normalizedZone.X), GetRPMValue(idleRpm, redLineRpm, normalizedZone.Y));
}
