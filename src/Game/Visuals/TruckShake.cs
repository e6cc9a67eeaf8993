/*
 * Turns the cab a little on each update: a roll that swings with the clock and fades with speed,
 * and a pitch from the last clutch movement. The Clutch setter stores the jerk, and OnUpdate lets
 * it die away.
 */
using System.Numerics;

namespace Drayline.Visuals;

/// <summary>A running engine shakes the cab: most while it idles, and with a jerk when the clutch bites.</summary>
sealed class TruckShake : Component
{
    float _clutch, _jerk;

    public AnimationStateEnum State { get; set; }

    /// <summary>Metres a second.</summary>
    public float SpeedMS { get; set; }

    public float Clutch
    {
        get => _clutch;
        set
        {
            // Compares with the old value, so it must run before the assignment. A smaller
            // movement does not cut short a stronger jerk.
            _jerk = MathF.Max(_jerk, MathF.Abs(value - _clutch));
            _clutch = value;
        }
    }

    protected override void OnUpdate()
    {
        if (State == AnimationStateEnum.Garage)
        {
            Transform.LocalRotation = Quaternion.Identity;
            return;
        }
        const float idle = 0.0016f, strongestJerk = 0.007f, beat = 38;
        var clock = Platform.Clock;
        // A full jerk of 1 is gone after a quarter of a second.
        _jerk = MathF.Max(0, _jerk - clock.DeltaTime * 4);
        var strength = idle / (1 + SpeedMS / 8);
        var (sin, _) = MathF.SinCos(clock.Time * beat);
        var roll = strength * sin * (0.7f + 0.3f * MathF.Sin(clock.Time * 7));
        Transform.LocalRotation = Quaternion.CreateFromYawPitchRoll(0, -_jerk * strongestJerk, roll);
    }
}
