namespace Drayline.Config;

/// <summary>Which engine sounds the trucks of a tier have.</summary>
public enum TruckSoundSet
{
    Set1,
    Set2,
    SetSnow,
}
