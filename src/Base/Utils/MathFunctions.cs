namespace Velmora.Utils;

public static class MathFunctions
{
    /// <summary>Standard deviation of a sample; not a number for a single value.</summary>
    public static float GetStandardDeviation(IReadOnlyCollection<float> collection)
    {
        var mean = collection.Average();
        return MathF.Sqrt(collection.Sum(value => (value - mean) * (value - mean)) / (collection.Count - 1));
    }
}
