/*
 * Keeps the state of the daily race, with day, availability and next stamp held in reactive
 * properties for subscribers. The JSON carries the plain properties, whose setters push into the
 * reactive ones.
 */
using Newtonsoft.Json;
using R3;

namespace Drayline.Profiles;

public sealed class DailyRaceServerData
{
    [JsonIgnore]
    public ReactiveProperty<int> DayReactive { get; } = new(0);

    [JsonIgnore]
    public ReactiveProperty<bool> AvailableReactive { get; } = new(false);

    [JsonIgnore]
    public ReactiveProperty<int> NextTimeStamp { get; } = new(0);

    public List<ChestContains> List = [];
    public List<string> AvailableBossesConfigKeys = [];

    /// <summary>
    /// OnNext also notifies when the number is unchanged, which assigning Value would not.
    /// </summary>
    public int Day
    {
        get => DayReactive.Value;
        set => DayReactive.OnNext(value);
    }

    public bool Available
    {
        get => AvailableReactive.Value;
        set => AvailableReactive.OnNext(value);
    }

    public int Next
    {
        get => NextTimeStamp.Value;
        set => NextTimeStamp.OnNext(value);
    }
}
