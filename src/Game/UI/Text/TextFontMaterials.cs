using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Letters like neon tubes: dark inside a glowing outline.</summary>
public static class TextFontMaterials
{
    /// <summary>Nothing in the game uses it today.</summary>
    public static void ApplyBlueOutlineAndGlow(Text text) => Apply(text, new(0, 0.897f, 1), 0.036f, new(0, 0.352f, 1), 1);
    /// <summary>Nothing in the game uses it today.</summary>
    public static void ApplyGreenOutlineAndGlow(Text text) => Apply(text, new(0.024f, 1, 0), 0.1f, new(0.004f, 1, 0.192f), 0.5f);
    /// <summary>Nothing in the game uses it today.</summary>
    public static void ApplyRedOutlineAndGlow(Text text) => Apply(text, new(1, 0, 0.491f), 0.036f, new(1, 0.004f, 0.061f), 1);

    /// <param name="outlineWidth">Share of the text's size, on both sides of a stroke together.</param>
    /// <param name="glowOuter">1: as far as an effect can reach.</param>
    static void Apply(Text text, Colour outline, float outlineWidth, Colour glow, float glowOuter)
    {
        text.Shadow = false;
        text.Gradient = [Colour.Black, Colour.Black];
        text.Effects = [TextEffect.Glow(glow, text.Size * 0.2f * glowOuter), TextEffect.Outline(outline, text.Size * outlineWidth / 2)];
    }
}

/// <summary>For trying a layout: each text below it shows the name of its object.</summary>
public sealed class TextsByNames : Component
{
    protected override void OnWake() => Object.GetAllBelow<Text>().ForEach(static text => text.Text = text.Object.Name);
}
