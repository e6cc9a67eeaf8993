using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>A letter, or a sprite in its place, with what the tags before it said.</summary>
struct Letter
{
    public char Character;
    public Font Font;
    public Glyph? Glyph;
    public Sprite? Sprite;

    /// <summary>Factor to the text's own size.</summary>
    public float Size;
    public float Kerning;
    public Colour? Colour;
    public float Alpha;
    public int Link;

    // Written by the layout, in units from the upper left corner, y down.
    public float X, Baseline, Advance;
}
