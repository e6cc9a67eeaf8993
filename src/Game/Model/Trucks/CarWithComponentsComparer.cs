/*
 * Matches pairs of truck and component by the truck's TUID and the component type, so two separate
 * models of one owned truck count as equal.
 */
using Drayline.Config;

namespace Drayline.MVVM.Models;

/// <summary>The same for a component of a truck.</summary>
public sealed class CarWithComponentsComparer : IEqualityComparer<(CarModel Car, CarComponentTypeEnum Component)>
{
    public const string ExMsg = "Invalid TUID or component type";

    public bool Equals((CarModel Car, CarComponentTypeEnum Component) first, (CarModel Car, CarComponentTypeEnum Component) second)
    {
        // A pair without a usable id or real component throws instead of comparing unequal, so two
        // trucks lacking ids never pass as one.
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
