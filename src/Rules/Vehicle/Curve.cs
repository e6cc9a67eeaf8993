namespace Drayline.Physics;

/// <summary>
/// A function of one variable as samples at equal steps: quick to read and to add, which is what every physics step
/// and every upgrade does.
/// </summary>
public class Curve(int numValues)
{
    float[] values = [];

    public float minXAxis { get; set; }

    public float maxXAxis { get; set; }

    public void SetFromAnimationCurve(Velmora.Maths.Curve curve, float extraMultiplier)
    {
        minXAxis = curve.First.Time;
        maxXAxis = curve.Last.Time;
        if (numValues < 1)
            return;

        if (values.Length != numValues)
            values = new float[numValues];
        for (var k = 0; k < values.Length; k++)
            values[k] = curve.Evaluate(minXAxis + k * (maxXAxis - minXAxis) / (numValues - 1)) * extraMultiplier;
    }

    /// <summary>Nothing in the game uses it today.</summary>
    public float GetValueAtIndex(int index) => values[index];

    public void AddTorqueCurve(Curve curve)
    {
        for (var k = 0; k < values.Length; k++)
            values[k] += curve.values[k];
    }

    public void TakeAwayTorqueCurve(Curve curve)
    {
        for (var k = 0; k < values.Length; k++)
            values[k] -= curve.values[k];
    }

    /// <summary>The value at a part of the way from the first to the last sample. Below 0 the first stretch goes on as a line.</summary>
    public float EvaluateYValueAtNormalisedXValue(float x)
    {
        var last = values.Length - 1;
        var step = 1f / last;
        var place = x / step;
        if (place >= last)
            return values[last];

        var i = place > 0 ? (int)place : 0;
        var t = (x - i * step) / step;
        return (1 - t) * values[i] + t * values[i + 1];
    }
}

/// <summary>Engine torque in pound-feet over engine speed.</summary>
public sealed class TorqueCurve() : Curve(200)
{
    /// <summary>The idle speed.</summary>
    public float MinRPMValue => minXAxis;

    /// <summary>The true red line.</summary>
    public float MaxRPMValue => maxXAxis;

    public float EvaluateTorqueAtNormalisedRPM(float normalisedRPM) => EvaluateYValueAtNormalisedXValue(normalisedRPM);
}

/// <summary>The part of the grip that remains over wheel spin.</summary>
public sealed class WheelSpinVsTyreGripCurve() : Curve(100)
{
    public float MinWheelSpinValue => minXAxis;

    public float MaxWheelSpinValue => maxXAxis;

    public float EvaluateTyreGripAtWheelSpin(float normalisedWheelSpin) => EvaluateYValueAtNormalisedXValue(normalisedWheelSpin);
}

/// <summary>Wheel spin added over the engine speed of the launch.</summary>
public sealed class WheelSpinVsAccelPenaltyCurve() : Curve(100)
{
    public float MinWheelSpinValue => minXAxis;

    public float MaxWheelSpinValue => maxXAxis;

    public float EvaluateAccelPenaltyAtWheelSpin(float normalisedWheelSpin) =>
        EvaluateYValueAtNormalisedXValue(normalisedWheelSpin);
}
