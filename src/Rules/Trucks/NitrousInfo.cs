namespace Drayline.Config;

[Serializable]
public sealed class NitrousInfo
{
    /// <summary>Seconds of nitrous in one race; none at 0.</summary>
    public float Duration;

    public float HorsePowerIncrease;
    public float SuperNitrousDuration;
    public float SuperNitrousHorsePowerIncrease;
    public float SuperNitrousExtraTyreGrip;

    public NitrousInfo() => SetDefaultData();

    /// <summary>
    /// True: it burns while the button is held. False: once fired, it burns until it is used up.
    /// Documents never carry it; the upgrades set it.
    /// </summary>
    public bool IsContinuous { get; set; }

    public void SetDefaultData()
    {
        Duration = 0.2f;
        HorsePowerIncrease = 50;
    }

    public NitrousInfo Clone() => (NitrousInfo)MemberwiseClone();

    public void AssignFrom(NitrousInfo other)
    {
        Duration = other.Duration;
        HorsePowerIncrease = other.HorsePowerIncrease;
        SuperNitrousDuration = other.SuperNitrousDuration;
        SuperNitrousHorsePowerIncrease = other.SuperNitrousHorsePowerIncrease;
        SuperNitrousExtraTyreGrip = other.SuperNitrousExtraTyreGrip;
        IsContinuous = other.IsContinuous;
    }
}
