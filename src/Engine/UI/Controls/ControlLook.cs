using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>
/// The surfaces of a control in its states. A style is written as a kind and, if wanted, a size: "main", "steel small",
/// "cash square".
/// </summary>
/// <param name="Hover">None: the usual surface with a lit ring.</param>
/// <param name="Press">None: the usual surface, darker.</param>
/// <param name="On">For toggles.</param>
/// <param name="Dead">Grey of the surface while it cannot be used.</param>
sealed record ControlLook(
    string Surface, string? Hover, string? Press, string On, string Text, string TextOn, float Dead, bool Slanted = true, string TextStyle = "button")
{
    public float Height { get; init; } = 88;
    public float Padding { get; init; } = 44;
    public float Gap { get; init; } = 16;
    public float TextSize { get; init; } = 50;

    /// <summary>Colour of the plain surface that a pressed control without a sprite for it has.</summary>
    public string? PressColour { get; init; }

    /// <summary>A dark text on a light surface stays readable when the control is dead.</summary>
    public float DeadContentAlpha => IsLight ? 0.8f : DeadAlpha;

    public bool IsLight => Dead > 0.3f;
    const float DeadAlpha = 0.38f;
    public bool IsSquare { get; init; }

    /// <summary>0 follows the text.</summary>
    public float IconSize { get; init; }
    public Pack Packs { get; init; } = Pack.Centre;

    static readonly Dictionary<string, ControlLook> Kinds = new(StringComparer.OrdinalIgnoreCase)
    {
        ["main"] = new("btn_main", "btn_main_hover", "btn_main_press", "btn_held", "headlightInk", "white", 0.76f) { TextSize = 60 },
        ["steel"] = new("btn_steel", "btn_steel_hover", "btn_steel_press", "btn_held", "chrome100", "white", 0.17f),
        ["quiet"] = new("btn_quiet", null, null, "btn_held", "chrome100", "white", 0.04f) { PressColour = "#06080BD0" },
        ["warn"] = new("btn_warn", null, null, "btn_held", "#FF9A8C", "white", 0.05f) { PressColour = "#1C0806E0" },
        ["cash"] = new("btn_cash", null, "btn_cash_press", "btn_held", "#07210A", "white", 0.55f, true, "number"),
        ["gold"] = new("btn_gold", null, "btn_gold_press", "btn_held", "#2A1A00", "white", 0.6f, true, "number"),
        ["held"] = new("btn_held", null, null, "btn_held", "white", "white", 0.4f),
        ["tab"] = new("tab_off", null, null, "tab_on", "chrome300", "headlightInk", 0.08f, true, "tab") { Height = 68, Padding = 32, Gap = 14, TextSize = 40 },
        ["pill"] = new("pill", null, null, "btn_held", "chrome100", "white", 0.1f, true, "label") { TextSize = 34, IconSize = 46, Padding = 28, Gap = 18, Packs = Pack.Start },
        ["lit"] = new("tab_on", null, null, "tab_on", "headlightInk", "headlightInk", 0.76f, true, "label") { TextSize = 34, IconSize = 46, Padding = 28, Gap = 18, Packs = Pack.Start },
        ["hot"] = new("cell_on", null, null, "btn_held", "headlight", "white", 0.1f, true, "label") { TextSize = 34, IconSize = 46, Padding = 28, Gap = 18, Packs = Pack.Start },
        ["door"] = new("btn_steel", "btn_steel_hover", "btn_steel_press", "btn_held", "chrome100", "white", 0.17f, true, "label") { Height = 112, TextSize = 32, Padding = 20 },
        ["cell"] = new("cell", "cell_hover", "cell_hover", "cell_on", "chrome100", "headlight", 0.1f, false, "h3") { Packs = Pack.Start, Height = 100, Padding = 22, Gap = 20, TextSize = 40 },
        ["card"] = new("card", null, null, "card_on", "chrome100", "headlight", 0.1f, false, "h3") { Packs = Pack.Start, Height = 300, Padding = 20, TextSize = 40 },
        ["bare"] = new("", null, null, "", "chrome100", "headlight", 0.1f, false),
    };

    public static ControlLook Find(string style)
    {
        ControlLook? look = null;
        foreach (var word in style.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (Kinds.TryGetValue(word, out var kind))
                look = look == null ? kind : throw new FormatException($"\"{style}\" names two kinds of control.");
        look ??= Kinds["steel"];
        foreach (var word in style.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            look = word.ToLowerInvariant() switch
            {
                "small" => look with { Height = 64, Padding = 28, Gap = 12, TextSize = 38 },
                "big" => look with { Height = 120, Padding = 64, TextSize = 84 },
                "square" => look with { IsSquare = true, Padding = 0 },
                _ when Kinds.ContainsKey(word) => look,
                _ => throw new FormatException(
                    $"There is no control style \"{word}\". Kinds are {string.Join(", ", Kinds.Keys)}; sizes are small, big, square."),
            };
        return look;
    }

    /// <summary>The sprite of a surface, and whether a ring has to be drawn around it.</summary>
    public (string Sprite, Colour Tint, bool HasRing) Show(bool isDead, bool isPressed, bool isLit, bool isOn)
    {
        if (isDead)
            return ("white", new(Dead, Dead, Dead, DeadAlpha / DeadContentAlpha), false);
        var rest = isOn ? On : Surface;
        if (isPressed && !isOn && PressColour != null)
            return ("white", Colour.Parse(PressColour), false);
        if (isPressed)
            return isOn || Press == null ? (rest, Colour.White * 0.78f, false) : (Press, Colour.White, false);
        if (isLit)
            return isOn || Hover == null ? (rest, Colour.White, true) : (Hover, Colour.White, false);
        return (rest, Colour.White, false);
    }
}
