namespace Drayline.Profiles;

/// <summary>Gold that collects with each win and is bought out of the safe.</summary>
public record struct Safe
{
    public int Current;
    public int Max;
    public string? IapID;
    public bool CanBuy;
    public bool IsActive;
}
