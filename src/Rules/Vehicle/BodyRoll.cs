/*
 * Integrates the body's lean as a damped spring, driven by revs, throttle and the speed gained in
 * the step, and lets a smaller shake run to and fro beside it. It only reads the truck, so Step
 * has to come after engine, gearbox and speed have been updated. The lean's speed, the last revs
 * and the shake's direction carry over from one step to the next.
 */
namespace Drayline.Physics;

/// <summary>
/// How the body leans and shakes on its springs as the engine pulls. Nothing of it reaches the truck's motion; the
/// factors are tuned by eye, another set for a truck that waits for the start.
/// </summary>
sealed class BodyRoll(CarPhysics car)
{
    /// <summary>
    /// Null after a reset, so that the first step compares the revs with idle and not with those of
    /// the last run.
    /// </summary>
    float? lastRPM;

    // Degrees per second.
    float velocity;
    int shakeDirection = 1;

    public bool IsCountDown { get; set; }

    public float Longitudinal { get; private set; }

    public float Transversal { get; private set; }

    public void Reset()
    {
        IsCountDown = false;
        lastRPM = null;
        velocity = 0;
        Longitudinal = 0;
        Transversal = 0;
    }

    public void Step(float deltaTime)
    {
        var rpm = car.Engine.CurrentRPM;
        var throttle = car.Engine.Throttle;
        var scale = car.ChassisInfo.LongitudinalBodyRollScaleFactor;
        var damping = car.ChassisInfo.LongitudinalBodyRollDamping;
        var neutral = car.GearBox.IsInNeutral;
        var shiftedUp = car.GearBox.CurrentGear >= 1 && car.GearBox.CurrentGear > car.GearBox.OldGear;
        var lightness = 6000 / car.EffectiveMass;
        var redLine = car.RedLineRPM;

        var acceleration = (car.Velocity - car.LastVelocity) / car.TheoreticalMaxSpeedForThisGear * 30;
        if (car.IsUsingNitrous && car.Engine.SuperNitrousAvailable)
            acceleration *= 2;

        var pull = acceleration * (IsCountDown ? 30 : 70 * lightness) * MathF.Sqrt(MathF.Max(0.01f, car.Velocity))
            * (IsCountDown ? 0.1f : lightness);
        var revs = IsCountDown ? scale * ((rpm - (lastRPM ?? car.IdleRPM)) / redLine * 2000) : 0;
        var nitrous = car.IsUsingNitrous ? 2 * MathF.Sqrt(car.NitrousInfo.HorsePowerIncrease) : 0;
        // The division cancels the deltaTime that velocity is multiplied by below, so rpm and
        // nitrous give the same kick per step whatever the step's length.
        var excitation = (pull + revs + (rpm / 100 + nitrous) * throttle) / deltaTime;

        // With a positive excitation and a negative lean, a positive velocity is the way back to
        // level; the spring then lets go while driving, and only drag and push act.
        var swingsBack = excitation >= 0 != Transversal >= 0 && car.GearBox.CurrentGear >= car.GearBox.OldGear && velocity > 0;
        var spring = swingsBack ? IsCountDown ? 0.1f : 0 : 1;
        var stiffness = shiftedUp && IsCountDown ? 0.3f : 0.8f;
        var drag = (IsCountDown ? neutral ? 5 : 6 : 2) * (IsCountDown && shiftedUp ? 0.1f : 1);
        var push = IsCountDown ? neutral ? 0.5f : 0.3f : 0.6f;
        velocity += (-100 * damping * damping * spring * stiffness * Transversal
            - drag * damping * velocity
            - 0.04f * throttle * push * scale * excitation) * deltaTime;
        lastRPM = rpm;

        Shake(redLine - rpm, redLine, neutral, lightness, scale, deltaTime);
        Transversal = Math.Clamp(Transversal + velocity * deltaTime, -5 * scale, 1.25f * scale);
    }

    void Shake(float revsLeft, float redLine, bool neutral, float lightness, float scale, float deltaTime)
    {
        // Heavier trucks swing wider: 12000 kg gives a lightness of 0.5 and so a limit of 2.06, or
        // 0.206 in neutral.
        var limit = IsCountDown ? 1.03f : (neutral ? 0.1f : 1) / lightness * 1.03f;
        var drive = IsCountDown ? 1 : neutral ? 0 : 0.75f;
        var step = revsLeft * drive * shakeDirection * (1 - MathF.Abs(Transversal) / (5 * scale))
            / lightness / redLine * 2000 * 0.3f * deltaTime * deltaTime;
        Longitudinal += Math.Clamp(step, -limit, limit);
        if (MathF.Abs(Longitudinal) >= limit)
            shakeDirection = -shakeDirection;
    }
}
