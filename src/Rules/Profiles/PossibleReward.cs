namespace Drayline.Profiles;

/// <summary>A reward that names numbers of parts instead of the parts.</summary>
public sealed class PossibleReward
{
    public int Gold;
    public int Silver;
    public int uncommon;
    public int epic;
    public int rare;
    public List<TruckServerData> Trucks = [];
}
