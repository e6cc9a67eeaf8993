using Newtonsoft.Json;
using R3;

namespace Drayline.Profiles;

/// <summary>
/// The tank. Like all records here it is filled in place, and every stored number is told on, also an equal one:
/// a count-down starts anew with each answer.
/// </summary>
public sealed class FuelServerData
{
    [JsonIgnore]
    public ReactiveProperty<int> CountReactive { get; } = new(0);

    [JsonIgnore]
    public ReactiveProperty<int> NextReactive { get; } = new(0);

    [JsonIgnore]
    public ReactiveProperty<int> NextAdAvailableReactive { get; } = new(0);

    public int Count
    {
        get => CountReactive.Value;
        set => CountReactive.OnNext(value);
    }

    /// <summary>Stamp of the next refill.</summary>
    public int Next
    {
        get => NextReactive.Value;
        set => NextReactive.OnNext(value);
    }

    /// <summary>Stamp from which a video fills the tank again.</summary>
    public int NextAdAvailable
    {
        get => NextAdAvailableReactive.Value;
        set => NextAdAvailableReactive.OnNext(value);
    }

    public override string ToString() => $"Count: {Count}, Next: {Next}, NextAdAvailable: {NextAdAvailable}";
}
