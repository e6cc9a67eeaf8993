using Drayline.Config;

namespace Velmora.Utils;

/// <summary>Which parts of a truck's look can be changed from which tier on, and what that costs by rule.</summary>
public static class CustomizationUtils
{
    static readonly Dictionary<CarTierEnum, CustomizablePart[]> partsByTier = new()
    {
        [CarTierEnum.TIER_1] = [CustomizablePart.Tubes, CustomizablePart.Wheels],
        [CarTierEnum.TIER_2] = [CustomizablePart.Lights, CustomizablePart.Tubes, CustomizablePart.Wheels],
        [CarTierEnum.TIER_3] =
            [CustomizablePart.Lights, CustomizablePart.Tubes, CustomizablePart.Mirrors, CustomizablePart.Cabine, CustomizablePart.Wheels],
        [CarTierEnum.TIER_4] = Enum.GetValues<CustomizablePart>(),
    };

    public static IReadOnlyList<CustomizablePart> CustomizableParts { get; } = Enum.GetValues<CustomizablePart>();

    public static CarTierEnum GetMinTier(CustomizablePart part) => partsByTier.First(row => row.Value.Contains(part)).Key;

    /// <summary>Nothing in the game uses it today.</summary>
    public static IReadOnlyList<CustomizablePart> GetAvailablePartsByTier(CarTierEnum tier) => partsByTier[tier];

    public static int GetCashCost(int basePrice, int selectedVariant, CarTierEnum carTier) =>
        basePrice * (selectedVariant + 1) * (int)carTier;

    public static int GetCashCost(int basePrice, CarTierEnum carTier) => basePrice * (int)carTier;

    /// <param name="goldCoeff">Gold for a thousand cash.</param>
    public static int GetGoldCost(int cashCost, int goldCoeff) => (int)MathF.Floor(goldCoeff / 1000f * cashCost);
}
