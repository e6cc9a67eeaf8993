namespace Velmora.Maths;

/// <summary>
/// A smooth function of one variable through keys with slopes. It never changes once made, so records may share it.
/// An infinite slope on either side of a stretch makes that stretch a step.
/// </summary>
public sealed class Curve
{
    // The weight at which a weighted tangent gives the same curve as an unweighted one.
    const float NeutralWeight = 1f / 3f;

    readonly Keyframe[] keys;

    public Curve(params ReadOnlySpan<Keyframe> keys)
        : this(keys, WrapMode.ClampForever, WrapMode.ClampForever)
    {
    }

    public Curve(ReadOnlySpan<Keyframe> keys, WrapMode preWrapMode, WrapMode postWrapMode)
    {
        this.keys = keys.ToArray();
        // Keys at the same time keep their order: the later one wins from that time on.
        for (var i = 1; i < this.keys.Length; i++)
        {
            var key = this.keys[i];
            var slot = i;
            for (; slot > 0 && this.keys[slot - 1].Time > key.Time; slot--)
                this.keys[slot] = this.keys[slot - 1];
            this.keys[slot] = key;
        }
        PreWrapMode = preWrapMode;
        PostWrapMode = postWrapMode;
    }

    public WrapMode PreWrapMode { get; }

    public WrapMode PostWrapMode { get; }

    /// <summary>The keys in the order of their times.</summary>
    public ReadOnlySpan<Keyframe> Keys => keys;

    public int Length => keys.Length;

    public Keyframe this[int index] => keys[index];

    public Keyframe First => keys[0];

    public Keyframe Last => keys[^1];

    /// <summary>The straight line between two points.</summary>
    public static Curve Linear(float startTime, float startValue, float endTime, float endValue)
    {
        var slope = startTime == endTime ? 0 : (endValue - startValue) / (endTime - startTime);
        return new Curve(new Keyframe(startTime, startValue, 0, slope), new Keyframe(endTime, endValue, slope, 0));
    }

    public static Curve Constant(float startTime, float endTime, float value) =>
        new(new Keyframe(startTime, value), new Keyframe(endTime, value));

    /// <summary>The value at a time; 0 for a curve without keys. Outside the keys the wrap modes decide.</summary>
    public float Evaluate(float time)
    {
        if (keys.Length == 0)
            return 0;
        if (keys.Length == 1)
            return keys[0].Value;

        time = Wrap(time);
        if (time <= keys[0].Time)
            return keys[0].Value;
        if (time >= keys[^1].Time)
            return keys[^1].Value;

        var right = FirstKeyAfter(time);
        return Between(keys[right - 1], keys[right], time);
    }

    float Wrap(float time)
    {
        var start = keys[0].Time;
        var end = keys[^1].Time;
        var mode = time < start ? PreWrapMode : time > end ? PostWrapMode : WrapMode.ClampForever;
        var length = end - start;
        if (length <= 0 || mode is not (WrapMode.Loop or WrapMode.PingPong))
            return time;

        var laps = (time - start) / length;
        var lap = MathF.Floor(laps);
        var part = laps - lap;
        if (mode == WrapMode.PingPong && lap % 2 != 0)
            part = 1 - part;
        return start + part * length;
    }

    int FirstKeyAfter(float time)
    {
        int low = 0, high = keys.Length - 1;
        while (high - low > 1)
        {
            var middle = (low + high) / 2;
            if (keys[middle].Time <= time)
                low = middle;
            else
                high = middle;
        }
        return high;
    }

    static float Between(in Keyframe left, in Keyframe right, float time)
    {
        if (float.IsInfinity(left.OutTangent) || float.IsInfinity(right.InTangent))
            return left.Value;

        var length = right.Time - left.Time;
        var t = (time - left.Time) / length;
        if (IsOutWeighted(left) || IsInWeighted(right))
            return BetweenWeighted(left, right, length, t);

        var t2 = t * t;
        var t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * left.Value
            + (t3 - 2 * t2 + t) * length * left.OutTangent
            + (t3 - t2) * length * right.InTangent
            + (3 * t2 - 2 * t3) * right.Value;
    }

    static bool IsOutWeighted(in Keyframe key) => (key.WeightedMode & WeightedMode.Out) != 0;

    static bool IsInWeighted(in Keyframe key) => (key.WeightedMode & WeightedMode.In) != 0;

    // A weighted stretch is a Bézier curve whose handles lie at the weights; time along it is not even, so it is searched.
    static float BetweenWeighted(in Keyframe left, in Keyframe right, float length, float t)
    {
        var leftWeight = IsOutWeighted(left) ? Math.Clamp(left.OutWeight, 0, 1) : NeutralWeight;
        var rightWeight = IsInWeighted(right) ? Math.Clamp(right.InWeight, 0, 1) : NeutralWeight;

        float low = 0, high = 1, u = t;
        for (var i = 0; i < 24; i++)
        {
            if (Bezier(0, leftWeight, 1 - rightWeight, 1, u) < t)
                low = u;
            else
                high = u;
            u = (low + high) / 2;
        }
        return Bezier(
            left.Value,
            left.Value + leftWeight * length * left.OutTangent,
            right.Value - rightWeight * length * right.InTangent,
            right.Value,
            u);
    }

    static float Bezier(float a, float b, float c, float d, float u)
    {
        var v = 1 - u;
        return v * v * v * a + 3 * v * v * u * b + 3 * v * u * u * c + u * u * u * d;
    }
}
