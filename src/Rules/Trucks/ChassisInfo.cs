namespace Drayline.Config;

[Serializable]
public sealed class ChassisInfo
{
    /// <summary>The mass that is moved, kg.</summary>
    public float Mass;

    /// <summary>The weight that is shown, kg; 0 stands for <see cref="Mass"/>.</summary>
    public float CosmeticMass;

    public float DragCoefficient;

    /// <summary>Metres, as is <see cref="Height"/>: together the area that meets the wind.</summary>
    public float Width;

    public float Height;
    public float LongitudinalBodyRollScaleFactor;
    public float LongitudinalBodyRollDamping;

    public ChassisInfo() => SetDefaultData();

    public void SetDefaultData()
    {
        Mass = 1500;
        CosmeticMass = 0;
        DragCoefficient = 0.31f;
        Width = 1.78f;
        Height = 1.28f;
        LongitudinalBodyRollScaleFactor = 1;
        LongitudinalBodyRollDamping = 0.94f;
    }

    public ChassisInfo Clone() => (ChassisInfo)MemberwiseClone();

    public void AssignFrom(ChassisInfo other)
    {
        Mass = other.Mass;
        CosmeticMass = other.CosmeticMass;
        DragCoefficient = other.DragCoefficient;
        Width = other.Width;
        Height = other.Height;
        LongitudinalBodyRollScaleFactor = other.LongitudinalBodyRollScaleFactor;
        LongitudinalBodyRollDamping = other.LongitudinalBodyRollDamping;
    }
}
