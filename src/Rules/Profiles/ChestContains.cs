using Newtonsoft.Json;

namespace Drayline.Profiles;

/// <summary>What is in a chest, a letter or a prize.</summary>
public sealed class ChestContains
{
    /// <summary>One id for each part.</summary>
    public List<string> Items = [];

    public int Gold;
    public int Silver;
    public List<TruckServerData> Trucks = [];
    public int Fuel;
    public int Exp;
    public int Halloween2021Chips;

    /// <summary>The chips to show now; depends on the state of the event.</summary>
    [JsonIgnore]
    public Func<int>? RouletteChipsGetter;
}
