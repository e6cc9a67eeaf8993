namespace Velmora.Utils;

public static class MathFunctions
{
    /// <summary>Standard deviation of a sample; not a number for a single value. Nothing in the game uses it today.</summary>
    public static float GetStandardDeviation(IReadOnlyCollection<float> collection)
    {
        var mean = collection.Average();
        return MathF.Sqrt(collection.Sum(value => (value - mean) * (value - mean)) / (collection.Count - 1));
    }
}
