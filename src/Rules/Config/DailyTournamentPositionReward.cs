/*
 * Holds a prize as single amounts and offers them again by reward type.
 */
using Newtonsoft.Json;

namespace Drayline.Config;

public sealed class DailyTournamentPositionReward
{
    public int Gold;
    public int Silver;
    public int uncommon;
    public int rare;
    public int epic;

    /// <summary>
    /// Built anew at each read, so changing it leaves the fields alone; amounts of zero stay in.
    /// </summary>
    [JsonIgnore]
    public Dictionary<RewardType, int> RewardData => new()
    {
        [RewardType.Gold] = Gold,
        [RewardType.Cash] = Silver,
        [RewardType.ItemUncommon] = uncommon,
        [RewardType.ItemRare] = rare,
        [RewardType.ItemEpic] = epic,
    };
}
