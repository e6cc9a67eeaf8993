using Velmora.Maths;

namespace Drayline.Config;

[Serializable]
public sealed class EngineInfo
{
    static readonly Curve defaultTorque = DefaultTorque();

    /// <summary>Torque in lb·ft over engine speed: horsepower = torque × RPM / 5252.</summary>
    public Curve BaseTorqueCurve = defaultTorque;

    /// <summary>How fast the engine gains or loses speed out of gear, RPM per second.</summary>
    public float EngineRevRate;

    /// <summary>At the red line the throttle is cut for a quarter of this time, seconds.</summary>
    public float RevLimiterTime;

    public EngineInfo() => SetDefaultData();

    public void SetDefaultData()
    {
        BaseTorqueCurve = defaultTorque;
        EngineRevRate = 4000;
        RevLimiterTime = 0.15f;
    }

    public EngineInfo Clone() => (EngineInfo)MemberwiseClone();

    public void AssignFrom(EngineInfo other)
    {
        EngineRevRate = other.EngineRevRate;
        RevLimiterTime = other.RevLimiterTime;
        BaseTorqueCurve = other.BaseTorqueCurve;
    }

    // A parabola with its peak of 350 lb·ft at 3750 RPM and nothing at 0 and 7500.
    static Curve DefaultTorque()
    {
        var keys = new Keyframe[25];
        for (var i = 0; i < keys.Length; i++)
        {
            var speed = 312.5f * i;
            var fromPeak = (speed - 3750) / 3750;
            keys[i] = new Keyframe(speed, 350 - 350 * fromPeak * fromPeak);
        }
        return new Curve(keys);
    }
}
