/*
 * Describes a truck's tyres by size, friction, grip limit, driven axles and two curves. The
 * constructor sets stock values through SetDefaultData, and Clone or AssignFrom carries the values
 * to another instance. Curves stay common between copies, and the default ones are static, so give
 * an instance a new curve instead of editing the one it holds.
 */
using Velmora.Maths;

namespace Drayline.Config;

[Serializable]
public sealed class TireInfo
{
    /// <summary>
    /// The keys hold 1 from no spin up to 1, so by default a spinning wheel loses no grip.
    /// </summary>
    static readonly Curve fullGrip = new(
        new Keyframe(0, 1), new Keyframe(0.2f, 1), new Keyframe(0.4f, 1),
        new Keyframe(0.6f, 1), new Keyframe(0.8f, 1), new Keyframe(1, 1));

    /// <summary>
    /// The keys run from 0 to 1, not in RPM: they add no spin at 0 and 0.1, and 0.1161 at 1.
    /// </summary>
    static readonly Curve defaultLaunchSpin = new(
        new Keyframe(0, 0), new Keyframe(0.1f, 0), new Keyframe(0.2767f, 0.027f), new Keyframe(0.4555f, 0.0388f),
        new Keyframe(0.7316f, 0.061f), new Keyframe(0.9196f, 0.0813f), new Keyframe(1, 0.1161f));

    /// <summary>Metres.</summary>
    public float WheelRadius;

    public float RollingFrictionCoefficient;
    public float RoadFrictionCoefficient;

    /// <summary>The torque that one driven wheel passes on before it spins.</summary>
    public float TireTorqueGripMax;

    public bool FrontAxleDriven;
    public bool RearAxleDriven;

    /// <summary>The part of the grip that remains over the spin of the wheel.</summary>
    public Curve WheelSpinGripCurve = fullGrip;

    /// <summary>Spin added in first gear over the engine speed of the launch.</summary>
    public Curve RPMVsExtraWheelSpinCurve = defaultLaunchSpin;

    public TireInfo() => SetDefaultData();

    public void SetDefaultData()
    {
        WheelRadius = 0.58f;
        RollingFrictionCoefficient = 0.015f;
        RoadFrictionCoefficient = 1;
        TireTorqueGripMax = 7000;
        FrontAxleDriven = false;
        RearAxleDriven = true;
        WheelSpinGripCurve = fullGrip;
        RPMVsExtraWheelSpinCurve = defaultLaunchSpin;
    }

    public TireInfo Clone() => (TireInfo)MemberwiseClone();

    /// <summary>
    /// Overwrites the existing object, so whoever holds it sees the new values. A new field must be
    /// added here by hand, while Clone picks it up by itself.
    /// </summary>
    public void AssignFrom(TireInfo other)
    {
        WheelRadius = other.WheelRadius;
        RollingFrictionCoefficient = other.RollingFrictionCoefficient;
        RoadFrictionCoefficient = other.RoadFrictionCoefficient;
        TireTorqueGripMax = other.TireTorqueGripMax;
        FrontAxleDriven = other.FrontAxleDriven;
        RearAxleDriven = other.RearAxleDriven;
        WheelSpinGripCurve = other.WheelSpinGripCurve;
        RPMVsExtraWheelSpinCurve = other.RPMVsExtraWheelSpinCurve;
    }
}
