/*
 * Compares trucks by the TUID in their server data, alone or paired with a component type, so that
 * separate model objects of one owned truck count as equal in sets and dictionaries. Both Equals
 * methods throw when a TUID is missing, rather than let two trucks without one pass as the same.
 */
using Drayline.Config;

namespace Drayline.MVVM.Models;

/// <summary>Two models of one owned truck are the same truck.</summary>
public sealed class OwnedCarsEqualityComparer : IEqualityComparer<CarModel>
{
    public const string ExMsg = "TUID must not be empty.";

    public bool Equals(CarModel? first, CarModel? second) => Id(first) == Id(second);

    public int GetHashCode(CarModel car) => Id(car).GetHashCode();

    /// <summary>
    /// Null car, missing server data and empty TUID all end in the throw, so comparing null with
    /// null throws too.
    /// </summary>
    static string Id(CarModel? car) =>
        car?.TruckServerData?.TUID is { Length: > 0 } id ? id : throw new InvalidOperationException(ExMsg);
}

/// <summary>The same for a component of a truck.</summary>
public sealed class CarWithComponentsComparer : IEqualityComparer<(CarModel Car, CarComponentTypeEnum Component)>
{
    public const string ExMsg = "Invalid TUID or component type";

    public bool Equals((CarModel Car, CarComponentTypeEnum Component) first, (CarModel Car, CarComponentTypeEnum Component) second)
    {
        var (firstId, secondId) = (first.Car.TruckServerData?.TUID, second.Car.TruckServerData?.TUID);
        if (string.IsNullOrEmpty(firstId) || string.IsNullOrEmpty(secondId)
            || IsRandomOrInvalid(first.Component) || IsRandomOrInvalid(second.Component))
            throw new InvalidOperationException(ExMsg);
        return firstId == secondId && first.Component == second.Component;
    }

    /// <summary>
    /// Built from the same two values that Equals compares, so equal pairs hash alike.
    /// </summary>
    public int GetHashCode((CarModel Car, CarComponentTypeEnum Component) pair) =>
        pair.Car.TruckServerData!.TUID.GetHashCode() ^ (int)pair.Component;

    public static bool IsRandomOrInvalid(CarComponentTypeEnum component) =>
        component is CarComponentTypeEnum.INVALID or CarComponentTypeEnum.RANDOM;
}
