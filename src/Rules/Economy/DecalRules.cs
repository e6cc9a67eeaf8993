using System.Numerics;

namespace Drayline.Economy;

/// <summary>What the game can draw as a decal, and so all that the backend may store.</summary>
public static class DecalRules
{
    // Metres. The editor's projectors stand 100 away and are 500 deep.
    const float Smallest = 0.001f, Largest = 10_000;

    /// <summary>Sixteen numbers that place a box with room in it, so that the pose has an inverse.</summary>
    public static bool IsPose(ReadOnlySpan<float> numbers)
    {
        if (numbers is not [_, _, _, 0, _, _, _, 0, _, _, _, 0, _, _, _, 1])
            return false;
        foreach (var number in numbers)
            if (!float.IsFinite(number) || MathF.Abs(number) > Largest)
                return false;
        Vector3 right = new(numbers), up = new(numbers[4..]), forward = new(numbers[8..]);
        const float flattest = 0.01f;
        return MathF.Min(right.Length(), MathF.Min(up.Length(), forward.Length())) >= Smallest
            && MathF.Abs(Vector3.Dot(Vector3.Cross(right, up), forward)) >= flattest * right.Length() * up.Length() * forward.Length();
    }
}
