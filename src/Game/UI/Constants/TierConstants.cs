using Drayline.Config;
using Velmora.Engine.Maths;

namespace Drayline.UI;

/// <summary>Number and colour of the career tiers.</summary>
public static class TierConstants
{
    public sealed record TierAttributes(string Label, Colour Color);

    static readonly Dictionary<CarTierEnum, TierAttributes> _attributes = Enumerable.Range(1, 5)
        .ToDictionary(static tier => (CarTierEnum)tier, static tier => new TierAttributes($"{tier}", Colour.Parse($"tier{tier}")));

    /// <summary>Events stand outside the tiers and look like the first one.</summary>
    public static TierAttributes GetAttributes(CarTierEnum tier) => _attributes.GetValueOrDefault(tier, _attributes[CarTierEnum.TIER_1]);
    public static Colour GetColor(CarTierEnum tier) => GetAttributes(tier).Color;
    public static string GetLabel(CarTierEnum tier) => GetAttributes(tier).Label;

    /// <summary>"1–4", for tiers that follow one another.</summary>
    public static string GetLabel(IReadOnlyList<CarTierEnum> tiers) =>
        tiers.Count == 1 ? GetLabel(tiers[0]) : $"{GetLabel(tiers[0])}–{GetLabel(tiers[^1])}";
}
