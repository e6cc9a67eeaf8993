/*
 * Keeps the list of daily rewards and the player's place in it. Plain properties serve the JSON
 * and forward to reactive ones, which subscribers follow.
 */
using Newtonsoft.Json;
using R3;

namespace Drayline.Profiles;

public sealed class DailyRewardServerData
{
    public List<PossibleReward> List = [];

    [JsonIgnore]
    public ReactiveProperty<int> DayIndexReactive { get; } = new(0);

    [JsonIgnore]
    public ReactiveProperty<bool> AvailableReactive { get; } = new(false);

    [JsonIgnore]
    public ReactiveProperty<int> NextReactive { get; } = new(0);

    /// <summary>
    /// Setting this notifies subscribers even when the index stays the same.
    /// </summary>
    public int DayIndex
    {
        get => DayIndexReactive.Value;
        set => DayIndexReactive.OnNext(value);
    }

    public bool Available
    {
        get => AvailableReactive.Value;
        set => AvailableReactive.OnNext(value);
    }

    public int Next
    {
        get => NextReactive.Value;
        set => NextReactive.OnNext(value);
    }
}
