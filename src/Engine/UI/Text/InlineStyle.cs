namespace Velmora.Engine.UI;

/// <summary>What <c>&lt;style="Cash"&gt;</c> does inside a text: another font, size or colour, and a sprite before it.</summary>
/// <param name="Size">Factor to the text's own size.</param>
public sealed record InlineStyle(string? Colour = null, string? Sprite = null, float Size = 1, string? Font = null)
{
    /// <summary>The styles that texts may name; a game adds its own.</summary>
    public static Dictionary<string, InlineStyle> All { get; } = new(StringComparer.OrdinalIgnoreCase)
    {
        ["Cash"] = new("cash", "icons/cash"),
        ["CashTopPanel"] = new("cash"),
        ["CashMap"] = new("cash", "icons/cash"),
        ["Gold"] = new("gold", "icons/gold"),
        ["GoldTopPanel"] = new("gold"),
        ["Fuel"] = new("fuel", "icons/fuel"),
        ["Respect"] = new("respect", "icons/respect"),
        ["Chip"] = new("chip", "icons/chip"),
        ["ChipTopPanel"] = new("chip"),
        ["Uncommon"] = new("uncommon", "icons/settings"),
        ["Rare"] = new("rare", "icons/settings"),
        ["Epic"] = new("epic", "icons/settings"),
        ["Record"] = new("headlight"),
        ["Good"] = new("good"),
        ["Bad"] = new("bad"),
    };
}
