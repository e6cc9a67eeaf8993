namespace Drayline.MVVM.Models;

/// <summary>Two models of one owned truck are the same truck.</summary>
public sealed class OwnedCarsEqualityComparer : IEqualityComparer<CarModel>
{
    public const string ExMsg = "TUID must not be empty.";

    public bool Equals(CarModel? first, CarModel? second) => Id(first) == Id(second);

    public int GetHashCode(CarModel car) => Id(car).GetHashCode();

    static string Id(CarModel? car) =>
        car?.TruckServerData?.TUID is { Length: > 0 } id ? id : throw new InvalidOperationException(ExMsg);
}
