namespace Velmora.Maths;

public static class Smoothing
{
    /// <summary>One step of a spring that reaches its target as fast as it can without swinging past it.</summary>
    /// <param name="velocity">Change per second, kept from step to step.</param>
    /// <param name="smoothTime">About how long the way takes, seconds.</param>
    public static float Damp(
        float current, float target, ref float velocity, float smoothTime, float deltaTime, float maxSpeed = float.PositiveInfinity)
    {
        if (deltaTime <= 0)
            return current;

        smoothTime = MathF.Max(0.0001f, smoothTime);
        var omega = 2 / smoothTime;
        var x = omega * deltaTime;
        var decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        var longestWay = maxSpeed * smoothTime;
        var way = Math.Clamp(current - target, -longestWay, longestWay);
        var pull = (velocity + omega * way) * deltaTime;
        velocity = (velocity - omega * pull) * decay;
        var result = current - way + (way + pull) * decay;

        // Never past the target.
        if (target > current == result > target)
        {
            result = target;
            velocity = 0;
        }
        return result;
    }
}
