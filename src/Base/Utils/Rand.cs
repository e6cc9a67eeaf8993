namespace Velmora.Utils;

/// <summary>The one source of luck. A test seeds it and gets the same evening again.</summary>
public static class Rand
{
    static Random random = new(Environment.TickCount);

    public static void Seed(int seed) => random = new Random(seed);

    public static int Next() => random.Next();
    public static int Next(int maxValue) => random.Next(maxValue);
    public static int Next(int minValue, int maxValue) => random.Next(minValue, maxValue);
    /// <summary>Nothing in the game uses it today.</summary>
    public static float NextFloat() => random.NextSingle();
    /// <summary>Nothing in the game uses it today.</summary>
    public static bool NextBool() => Next() % 2 == 0;
    /// <summary>Nothing in the game uses it today.</summary>
    public static int NextPositiveOrNegative() => Next(0, 2) * 2 - 1;

    /// <summary>A price such as 4.99.</summary>
    public static float NextPrice99(int maxPrice) => Next(maxPrice) + 0.99f;

    public static double Uniform(double a, double b) => a + (b - a) * random.NextDouble();

    /// <summary>Scatters around a middle, with rare far ones (logistic distribution).</summary>
    public static float Logistic(double mu, double s)
    {
        // A zero would give infinity.
        var u = Math.Max(Uniform(0, 1), double.Epsilon);
        return (float)(mu + s * Math.Log(1 / u - 1));
    }
}
