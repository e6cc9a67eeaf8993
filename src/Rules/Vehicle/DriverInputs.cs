namespace Drayline.Physics;

/// <summary>What a driver does in one physics step. Replays store it as it stands.</summary>
public record struct DriverInputs
{
    /// <summary>0 to 1.</summary>
    public float HandBrake;

    /// <summary>0 to 1.</summary>
    public float Throttle;

    /// <summary>Asks for one gear more in this step; from neutral this is the launch.</summary>
    public bool GearChangeUp;

    public bool GearChangeDown;
    public bool Nitrous;

    public void Reset() => this = default;

    public override readonly string ToString() => FormattableString.Invariant(
        $"HandBrake: {HandBrake}. Throttle: {Throttle}. GearChangeUp: {GearChangeUp}. GearChangeDown: {GearChangeDown}. Nitrous: {Nitrous}");
}
