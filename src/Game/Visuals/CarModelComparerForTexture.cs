using Drayline.MVVM.Models;

namespace Drayline.Visuals;

/// <summary>Trucks are equal when they look alike; decals do not count.</summary>
public sealed class CarModelComparerForTexture : IEqualityComparer<CarModel>
{
    public static CarModelComparerForTexture Default { get; } = new();

    public bool Equals(CarModel? x, CarModel? y)
    {
        if (ReferenceEquals(x, y))
            return true;
        if (x is null || y is null || x.ConfigKey != y.ConfigKey || x.PrefabName != y.PrefabName)
            return false;
        var (first, second) = (x.CustomizationModel, y.CustomizationModel);
        if (first.PaintModel.CurrentPaint.CurrentValue != second.PaintModel.CurrentPaint.CurrentValue)
            return false;
        foreach (var (part, variant) in first.PartsModel.VisualParts)
            if (!second.PartsModel.VisualParts.TryGetValue(part, out var other) || other != variant)
                return false;
        return true;
    }

    public int GetHashCode(CarModel truck)
    {
        var hash = new HashCode();
        hash.Add(truck.ConfigKey);
        hash.Add(truck.PrefabName);
        hash.Add(truck.CustomizationModel.PaintModel.CurrentPaint.CurrentValue);
        foreach (var (part, variant) in truck.CustomizationModel.PartsModel.VisualParts)
            hash.Add((part, variant));
        return hash.ToHashCode();
    }
}
