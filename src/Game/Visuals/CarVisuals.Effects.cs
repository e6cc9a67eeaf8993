/*
 * Keeps a truck's wheels, smoke, fire and dust in step with numbers passed in from outside. Most
 * calls set emission factors on lists of switchers, while race events change whole groups: the
 * countdown leads to StartEngineSmoke, a won or lost race to Finish, which sets _isPlayerFinished
 * and so holds throttle and wheel spin effects at zero. Wheel rotation adds up on each pivot, but
 * wheel height is written afresh from remembered rest positions, so RememberWheels must run before
 * the first bounce. Shake and shadow arrive through Take and are null until then.
 */
using System.Numerics;
using Velmora.Engine.Rendering;
using Velmora.Maths;

namespace Drayline.Visuals;

/// <summary>What moves: wheels, smoke, flames, and the shadow below.</summary>
partial class CarVisuals
{
    // Degrees that a fully spinning wheel turns further in a step.
    const float SpinAngle = 129;
    const float SmokingSpin = 0.01f;
    const float BounceHeight = 0.05f;

    // Metres a second.
    const float DustySpeed = 22;

    /// <summary>
    /// Same index as Wheels. Offset is the bounce as a share of BounceHeight, roughly -1 to 1; Rate
    /// is its speed, carried from step to step for the damping.
    /// </summary>
    readonly List<(float Offset, float Rate)> _wheelOffsets = [];
    readonly List<Vector3> _wheelsInitPositions = [];
    readonly Random _random = new();
    bool _wheelInited;
    internal WheelBlur? wheelBlur;
    TruckShake? _shake;
    ShadowBaker? _shadow;

    /// <summary>Follows the throttle; switched on by the countdown.</summary>
    internal readonly List<ParticleSystemDayNightSwitcher> TopSmokePipes = [];
    internal readonly List<ParticleSystemDayNightSwitcher> IdleTopSmokePipes = [];
    internal readonly List<ParticleSystemDayNightSwitcher> TopFirePipes = [];
    internal readonly List<ParticleSystemDayNightSwitcher> FinishTopSmokePipes = [];
    internal readonly List<ParticleSystemDayNightSwitcher> FrontWheelSpinSmoke = [];
    internal readonly List<ParticleSystemDayNightSwitcher> RearWheelSpinSmoke = [];
    internal readonly List<ParticleSystemDayNightSwitcher> RoadDust = [];
    /// <summary>
    /// The smoke takes over the wheel's local position after each bounce, so both need the same
    /// parent space to stay together.
    /// </summary>
    internal readonly List<(Transform Wheel, Transform Smoke)> WheelAndSpinSmokePairs = [];

    internal void Take(TruckShake truckShake, ShadowBaker shadowBaker) => (_shake, _shadow) = (truckShake, shadowBaker);

    public static void SetEmissionFactorForSwitchers(List<ParticleSystemDayNightSwitcher> switchers, float emissionFactor)
    {
        // Entries that are not Alive() are passed over but stay in the list.
        foreach (var switcher in switchers)
            if (switcher.Alive())
                switcher.SetEmissionFactor(emissionFactor);
    }

    public static void SetActiveForSwitchers(List<ParticleSystemDayNightSwitcher> switchers, bool active)
    {
        foreach (var switcher in switchers)
            if (switcher.Alive())
                switcher.SetActive(active);
    }

    public static void SetIsNightForSwitchers(List<ParticleSystemDayNightSwitcher> switchers, bool isNight)
    {
        foreach (var switcher in switchers)
            if (switcher.Alive())
                switcher.IsNight = isNight;
    }

    /// <summary>Smoke that follows the throttle stays off until the countdown.</summary>
    public void SetActiveAllParticleSystem(bool active)
    {
        SetActiveForSwitchers(TopSmokePipes, false);
        foreach (var switchers in new[] { IdleTopSmokePipes, FinishTopSmokePipes, FrontWheelSpinSmoke, RearWheelSpinSmoke, TopFirePipes, RoadDust })
            SetActiveForSwitchers(switchers, active);
    }

    public void SetNightAllParticleSystem(bool isNight)
    {
        foreach (var switchers in new[]
            { TopSmokePipes, IdleTopSmokePipes, FinishTopSmokePipes, FrontWheelSpinSmoke, RearWheelSpinSmoke, TopFirePipes, RoadDust })
            SetIsNightForSwitchers(switchers, isNight);
    }

    /// <summary>
    /// Idle and finish pipes are silenced by their factor, not switched off, so Finish can bring
    /// the latter back with a factor of 1.
    /// </summary>
    void StartEngineSmoke()
    {
        SetEmissionFactorForSwitchers(IdleTopSmokePipes, 0);
        SetEmissionFactorForSwitchers(FinishTopSmokePipes, 0);
        SetActiveForSwitchers(TopSmokePipes, true);
    }

    void Finish()
    {
        SetEmissionFactorForSwitchers(FinishTopSmokePipes, 1);
        _isPlayerFinished = true;
    }

    public void UpdateThrottleEffects(float throttle, float nitroThrottle)
    {
        SetEmissionFactorForSwitchers(TopSmokePipes, _isPlayerFinished ? 0 : throttle);
        SetEmissionFactorForSwitchers(TopFirePipes, _isPlayerFinished ? 0 : nitroThrottle);
    }

    /// <summary>Lets the idle smoke look as if the engine had run for a while.</summary>
    public void ResetTopPipesParticleSystem()
    {
        const float seconds = 4;
        foreach (var switcher in IdleTopSmokePipes.Concat(FinishTopSmokePipes))
            switcher.ResetParticleSystem(seconds);
    }

    /// <summary>
    /// Without a shake the state is dropped, not kept for a later Take.
    /// </summary>
    public void SetAnimationState(AnimationStateEnum state)
    {
        if (_shake != null)
            _shake.State = state;
    }

    public void SetPhysicsAnimationState(float speed, float clutch)
    {
        if (_shake != null)
            (_shake.SpeedMS, _shake.Clutch) = (speed, clutch);
    }

    public void UpdateWheelSpin(float frontWheelSpin, float rearWheelSpin)
    {
        float Factor(float spin) => spin > SmokingSpin && !_isPlayerFinished ? 1 : 0;
        SetEmissionFactorForSwitchers(FrontWheelSpinSmoke, Factor(frontWheelSpin));
        SetEmissionFactorForSwitchers(RearWheelSpinSmoke, Factor(rearWheelSpin));
    }

    public void UpdateWheelRotation(float wheelAngleDelta, float frontWheelSpin, float rearWheelSpin)
    {
        UpdateWheelSpin(frontWheelSpin, rearWheelSpin);
        wheelBlur?.Angle = wheelAngleDelta;
        var right = Vector3.Transform(Transform.Right, CarRotation);
        foreach (var wheel in Wheels)
        {
            // Wheels with another tag only roll by wheelAngleDelta.
            var spin = wheel.Object.Tag switch
            {
                CarWheelVisual.RearTag => rearWheelSpin,
                CarWheelVisual.FrontTag => frontWheelSpin,
                _ => 0,
            };
            var pivot = (wheel.WheelRotatePivot ?? wheel.Object).Transform;
            // Wheels of the other side may be the same ones turned round.
            var side = Vector3.Dot(right, pivot.Right) < 0 ? -1 : 1;
            // Both shares are in degrees until here: spin 0.5 and a delta of 10 give 74.5 degrees,
            // about 1.3 radians.
            var angle = (spin * SpinAngle + wheelAngleDelta) * (MathF.PI / 180);
            // Multiplying on the right turns about the pivot's own x axis. Normalising keeps
            // rounding errors from piling up over many steps.
            pivot.LocalRotation = Quaternion.Normalize(pivot.LocalRotation * Quaternion.CreateFromAxisAngle(Vector3.UnitX * side, angle));
        }
    }

    void RememberWheels()
    {
        // OnStart and UpdateWheelPosition both call this; a second pass would append duplicates
        // and take bounced positions for rest positions.
        if (_wheelInited)
            return;
        _wheelInited = true;
        foreach (var wheel in Wheels)
        {
            _wheelsInitPositions.Add(wheel.Transform.LocalPosition);
            _wheelOffsets.Add((0, 0));
        }
    }

    /// <summary>The wheels follow bumps that lie along the road, longer ones for a faster truck.</summary>
    public void UpdateWheelPosition(float deltaTime, float velocity)
    {
        RememberWheels();
        // No dust up to 5.5 m/s, half at 16.5, full from 27.5.
        SetEmissionFactorForSwitchers(RoadDust, Math.Clamp(velocity / DustySpeed - 0.25f, 0, 1));
        var length = deltaTime * velocity + 2;
        for (var i = 0; i < Wheels.Count; i++)
        {
            // A sawtooth along world x: with deltaTime 0.02 and velocity 20, length is 2.4, so x =
            // 6 gives along 1.2 and target -0.5.
            var along = MathF.Abs(Wheels[i].Transform.Position.X) % (2 * length);
            var target = (along - length) / length;
            var (offset, rate) = _wheelOffsets[i];
            Smoothing.Damp(offset, target, ref rate, 0.1f, deltaTime);
            // The last factor fades the bounce out below 1 m/s, so a standing truck rests at its
            // remembered height.
            Wheels[i].Transform.LocalPosition = _wheelsInitPositions[i]
                + Vector3.UnitY * (offset * BounceHeight * Math.Clamp(velocity, 0, 1));
            // Draws under 0.5 count as 0.5, so a wheel moves by half to all of its damped rate,
            // and wheels with one target drift apart.
            _wheelOffsets[i] = (offset + rate * deltaTime * Math.Clamp(_random.NextSingle(), 0.5f, 1), rate);
        }
        foreach (var (wheel, smoke) in WheelAndSpinSmokePairs)
            smoke.LocalPosition = wheel.LocalPosition;
    }
}
