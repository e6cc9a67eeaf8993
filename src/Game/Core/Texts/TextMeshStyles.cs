/*
 * Wraps amounts and texts in rich-text tags, so that one string carries its own look into a label.
 * The amount methods give a style name to one of the two private Style overloads: the one for
 * numbers groups the digits first, the one for strings puts the tag around its content unchanged.
 * Nothing here escapes that content, so text a player has typed has to go through Plain before it
 * is styled or coloured.
 */
using Drayline.Config;
using Velmora.Engine.Maths;

namespace Drayline.UI;

/// <summary>Amounts in the colours and with the icons of what they count.</summary>
public static class TextMeshStyles
{
    public static string CashStyle(int amount) => Style("Cash", amount);
    public static string CashTopPanelStyle(int amount) => Style("CashTopPanel", amount);
    public static string RaceMarkCashStyle(int amount) => Style("CashMap", amount);
    public static string GoldStyle(int amount) => Style("Gold", amount);
    public static string GoldTopPanelStyle(int amount) => Style("GoldTopPanel", amount);
    public static string FuelStyle(int amount) => Style("Fuel", amount);
    public static string RespectStyle(int amount) => Style("Respect", amount);
    public static string ChipStyle(int amount) => Style("Chip", amount);
    public static string ChipTopPanelStyle(int amount) => Style("ChipTopPanel", amount);
    /// <summary>
    /// Passes a string and so skips the grouping: 1500 reads x1500 here, but 1,500 in CashStyle
    /// with English separators.
    /// </summary>
    public static string ItemUncommonStyle(int amount) => Style("Uncommon", $"x{amount}");
    public static string ItemRareStyle(int amount) => Style("Rare", $"x{amount}");
    public static string ItemEpicStyle(int amount) => Style("Epic", $"x{amount}");
    /// <summary>Nothing in the game uses it today.</summary>
    public static string RecordStyle(string text) => Style("Record", text);

    /// <summary>
    /// A reward type without an arm comes out as the bare number, with neither tag nor grouping.
    /// </summary>
    public static string Format(RewardType rewardType, int amount) => rewardType switch
    {
        RewardType.Cash => CashStyle(amount),
        RewardType.Gold => GoldStyle(amount),
        RewardType.ItemUncommon => ItemUncommonStyle(amount),
        RewardType.ItemRare => ItemRareStyle(amount),
        RewardType.ItemEpic => ItemEpicStyle(amount),
        _ => amount.ToString(),
    };

    public static string TruckStars(int count) => "<sprite name=\"icon_star_truck\">".Repeat(count);

    /// <summary>What a player has typed, to stand within a text that has tags.</summary>
    public static string Plain(string typed) => typed.Replace("<", "<lt>");

    public static string Color(string text, Colour colour) => $"<color=#{colour.ToHexStringColor()}>{text}</color>";

    static string Style(string name, int amount) => Style(name, amount.Grouped());

    static string Style(string name, string content) => $"<style=\"{name}\">{content}</style>";
}
