/*
 * Pins down how Curve evaluates: what holds outside the keys, how tangents and weights shape the
 * path between them, and how wrap modes map a time back into the range of the keys. The expected
 * numbers follow from cubic interpolation, so a change to the evaluation that shifts the tuned
 * curves shows up here.
 */
using Velmora.Maths;

namespace Drayline.Base.Tests.Curves;

public class CurveTests
{
    /// <summary>
    /// Both tangents are flat, so the path is 3t² - 2t³ of the rise: time 1.5 is t = 0.25, which
    /// gives 0.15625 of 10, hence 11.5625.
    /// </summary>
    static readonly Curve rise = new(new Keyframe(1, 10, 0, 0), new Keyframe(3, 20, 0, 0));

    [Theory]
    [InlineData(-5, 10)]
    [InlineData(1, 10)]
    [InlineData(1.5f, 11.5625f)]
    [InlineData(2, 15)]
    [InlineData(3, 20)]
    [InlineData(99, 20)]
    public void EndValuesHoldAndKeysAreJoinedSmoothly(float time, float value) =>
        Assert.Equal(value, rise.Evaluate(time), 1e-5f);

    [Fact]
    public void TangentsAreSlopesPerUnitOfTime()
    {
        // The keys lie 10 apart on purpose: were slopes measured per segment, the curve would
        // start at 0.4 instead of 4.
        var curve = new Curve(new Keyframe(0, 0, 0, 4), new Keyframe(10, 0, -2, 0));

        Assert.Equal(4, curve.Evaluate(0.001f) / 0.001f, 0.01f);
        // The curve comes down to 0 with slope -2, so 0.01 before the end it still stands at about
        // 0.02.
        Assert.Equal(2, curve.Evaluate(9.99f) / 0.01f, 0.02f);
    }

    [Fact]
    public void KeysAreSortedByTime()
    {
        var curve = new Curve(new Keyframe(5, 1), new Keyframe(-1, 2), new Keyframe(2, 3));

        Assert.Equal([-1, 2, 5], curve.Keys.ToArray().Select(key => key.Time));
        // The key at 2 was given last; finding its 3 there shows that values move along with their
        // times.
        Assert.Equal(3, curve.Evaluate(2));
    }

    [Fact]
    public void AnInfiniteSlopeMakesAStep()
    {
        // One infinite tangent is enough: the first value holds right up to the second key and
        // changes exactly on it.
        var curve = new Curve(new Keyframe(0, 1, 0, float.PositiveInfinity), new Keyframe(1, 2));

        Assert.Equal(1, curve.Evaluate(0.999f));
        Assert.Equal(2, curve.Evaluate(1));
    }

    [Theory]
    [InlineData(WrapMode.Loop, 2.25f, 0.25f)]
    [InlineData(WrapMode.Loop, -0.25f, 0.75f)]
    [InlineData(WrapMode.PingPong, 1.25f, 0.75f)]
    [InlineData(WrapMode.PingPong, 2.25f, 0.25f)]
    [InlineData(WrapMode.Clamp, 2.25f, 1)]
    public void WrapModesRepeatTheCurve(WrapMode mode, float time, float value)
    {
        // A straight line on which value equals time, so the expected value is the wrapped time
        // itself. PingPong runs back from 1 to 2, which turns 1.25 into 0.75.
        var curve = new Curve([new Keyframe(0, 0, 1, 1), new Keyframe(1, 1, 1, 1)], mode, mode);

        Assert.Equal(value, curve.Evaluate(time), 1e-5f);
    }

    [Fact]
    public void WeightsOfAThirdChangeNothingAndLongerHandlesHoldTheStart()
    {
        // A weight of a third is the handle length of an unweighted cubic. Longer flat handles
        // keep the curve near 0 for longer, so it must be lower at 0.5.
        Curve Weighted(float weight) => new(
            new Keyframe(0, 0, 0, 0) { OutWeight = weight, WeightedMode = WeightedMode.Both },
            new Keyframe(2, 1, 0, 0) { InWeight = weight, WeightedMode = WeightedMode.Both });
        var plain = new Curve(new Keyframe(0, 0), new Keyframe(2, 1));

        Assert.Equal(plain.Evaluate(0.5f), Weighted(1f / 3f).Evaluate(0.5f), 1e-4f);
        Assert.True(Weighted(0.9f).Evaluate(0.5f) < plain.Evaluate(0.5f));
    }
}
