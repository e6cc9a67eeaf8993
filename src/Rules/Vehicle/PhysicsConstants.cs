namespace Drayline.MVVM;

/// <summary>Conversions and distances of the vehicle model. The model's numbers are tuned to exactly these values.</summary>
public static class PhysicsConstants
{
    public const float METRES_SEC_TO_MPH = 2.236f;
    public const float METRES_SEC_TO_KPH = 3.5776f;
    public const float PI = 3.14159f;
    public const float GRAVITY = 9.81f;
    public const float AIR_DENSITY = 1.2f;
    public const float MPH_TO_METRES_SEC = 0.44722718f;
    public const float FOOT_POUNDS_TO_NEWTON_METRES = 1.355818f;
    public const float TORQUE_HORSEPOWER_CONVERSION = 5252f;
    /// <summary>Nothing in the game uses it today.</summary>
    public const float METRES_TO_INCHES = 39.37008f;
    public const float KGS_TO_POUNDS = 2.2046225f;

    /// <summary>Nothing in the game uses it today.</summary>
    public const float EIGHTH_MILE = 201.168f;
    public const float QUARTER_MILE = 402.325f;
    public const float HALF_MILE = 804.65f;
    public const float MILE = 1609.3f;

    /// <summary>The speed in mph from which automatic drivers fire nitrous.</summary>
    public static float NITROUS_USE_MPH_FROM_PEAK_POWER(float peakPower) => peakPower * 0.0369f + 20;
}
