using Drayline.Config;
using Drayline.Store.Deliveries;

namespace Drayline.MVVM.Models.TrucksStore;

/// <summary>A truck in the shop. Two are equal when they show the same template.</summary>
public sealed class StoreTruck(string name, string? manufacturerLogoName, TruckStoreConfigServerData config, CarTierEnum tier)
    : IProduct, IEquatable<StoreTruck>, IEquatable<CarModel>
{
    public string Name { get; } = name;

    public string? ManufacturerLogoName { get; } = manufacturerLogoName;

    public CarTierEnum Tier { get; } = tier;

    public TruckStoreConfigServerData Config { get; } = config;

    public Value<Delivery?> Delivery { get; } = new(null);

    public int Gold => Config.Gold;

    public int Silver => Config.Silver;

    public bool CanBuyForGold => Config.CanBuyForGold;

    /// <summary>A new player is not shown a price out of reach; later the purchase itself looks at the money.</summary>
    public bool CanBuyForSilver => Config.CanBuyForSilver
        && (Managers.Player is not { } player || player.IsTutorialFinished.Value || player.Silver.Value >= Silver);

    public bool Equals(StoreTruck? other) => other is not null && other.Config.PrefabName == Config.PrefabName;

    public bool Equals(CarModel? other) => other is not null && other.PrefabName == Config.PrefabName;

    public override bool Equals(object? obj) => Equals(obj as StoreTruck);

    public override int GetHashCode() => Config.PrefabName.GetHashCode();
}
