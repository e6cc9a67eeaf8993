using System.Numerics;

namespace Drayline.Core;

/// <summary>The trembling of a camera near a truck: a steady rumble, and jolts that die away. It follows game time.</summary>
sealed class CameraShake
{
    // Seconds in which a jolt loses two thirds of its strength.
    const float JoltTime = 0.16f;

    float _time;

    /// <summary>What is left of the last jolt.</summary>
    public float Strength { get; private set; }

    /// <param name="strength">1 is a hard one.</param>
    public void Jolt(float strength) => Strength = MathF.Max(Strength, strength);

    /// <param name="rumble">In the measure of a jolt.</param>
    public CameraPose Apply(CameraPose pose, float rumble, float deltaTime)
    {
        const float metres = 0.11f;
        _time += deltaTime;
        // Beats without a common measure, so that no pattern is seen.
        var across = MathF.Sin(_time * 47) + 0.6f * MathF.Sin(_time * 29 + 1);
        var up = MathF.Sin(_time * 61 + 2) + 0.6f * MathF.Sin(_time * 37);
        var offset = new Vector3(across * 0.5f, up, across * 0.5f) * (metres * (Strength + rumble));
        Strength *= MathF.Exp(-deltaTime / JoltTime);
        return pose with { Target = pose.Target + offset };
    }
}
