/*
 * Compares trucks by config key, prefab name and the look key of their customization, read anew at
 * each call. A truck's hash may therefore change with its looks, and an older hash no longer finds
 * it.
 */
using Drayline.MVVM.Models;

namespace Drayline.Visuals;

/// <summary>Trucks are equal when they look alike.</summary>
public sealed class CarModelComparerForTexture : IEqualityComparer<CarModel>
{
    public static CarModelComparerForTexture Default { get; } = new();

    public bool Equals(CarModel? x, CarModel? y) => ReferenceEquals(x, y)
        || x is not null && y is not null && x.ConfigKey == y.ConfigKey && x.PrefabName == y.PrefabName
        && LookKey.Of(x.CustomizationModel) == LookKey.Of(y.CustomizationModel);

    public int GetHashCode(CarModel truck) => HashCode.Combine(truck.ConfigKey, truck.PrefabName, LookKey.Of(truck.CustomizationModel));
}
