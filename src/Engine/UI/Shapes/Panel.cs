/*
 * Turns a style name into sprite, colour and slant through the Surfaces table, and leaves the
 * drawing to Image for most styles. The four styles with gloss build their own mesh instead: a
 * shaded nine-slice, a bright stripe on top, then the lean.
 */
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>A surface of the design to put things on.</summary>
public class Panel : Image
{
    static readonly Dictionary<string, (string Sprite, string Colour, bool Slanted)> Surfaces = new(StringComparer.OrdinalIgnoreCase)
    {
        ["panel"] = ("panel", "white", false),
        ["card"] = ("card", "white", false),
        ["cardOn"] = ("card_on", "white", false),
        ["cell"] = ("cell", "white", false),
        ["cellOn"] = ("cell_on", "white", false),
        ["flat"] = ("white", "#0B0E12C7", false),
        ["well"] = ("white", "#06080B9E", false),
        ["pill"] = ("pill", "white", true),
        ["lit"] = ("btn_main", "white", true),
        ["balloon"] = ("balloon", "white", false),
        ["tier"] = ("white", "tier1", true),
        ["good"] = ("white", "zoneGreen", true),
        ["early"] = ("white", "zoneOrange", true),
        ["late"] = ("white", "zoneRed", true),
    };

    string style = "panel";

    public string Style
    {
        get => style;
        set
        {
            // Looked up before anything is written, so an unknown name throws and leaves the panel
            // as it was.
            if (!Surfaces.TryGetValue(value, out var surface))
                throw new FormatException($"There is no surface \"{value}\". The surfaces are {string.Join(", ", Surfaces.Keys)}.");
            style = value;
            Sprite = Platform.Ui.FindSprite("ui/" + surface.Sprite);
            Colour = Colour.TryParse(surface.Colour, out var colour) ? colour : Colour.White;
            Slanted = surface.Slanted;
        }
    }

    protected internal override void OnWake()
    {
        // Applies the default style when nothing has set a sprite by now; a sprite chosen earlier
        // stays.
        if (Sprite == null)
            Style = style;
    }

    bool HasGloss => style is "tier" or "good" or "early" or "late";

    // The gloss is white whatever the colour below it.
    protected override bool PaintsQuads => HasGloss;

    protected override void BuildMesh(UiMesh mesh)
    {
        // Without a sprite there is nothing to slice, so even a gloss style falls back to Image.
        if (!HasGloss || Sprite is not { } area)
        {
            base.BuildMesh(mesh);
            return;
        }
        var rect = RectTransform.Rect;
        var colour = Colour.WithAlpha(1);
        NineSlice.Add(mesh, rect, area, Colour.Lerp(colour, Colour.White, 0.22f).ToRgba(), (colour * 0.94f).ToRgba());
        var white = Platform.Ui.Atlas.White;
        // The gloss is two units high along the upper edge and ends five units short of either
        // side.
        mesh.AddQuad(new(rect.MinX + 5, rect.MaxY - 2), new(rect.MaxX - 5, rect.MaxY), white.UvMin, white.UvMax, Colour.White.WithAlpha(0.4f).ToRgba());
        // This path skips the base method, so it leans the vertices itself, after the stripe is
        // added so that both lean alike. Points move in proportion to their height over the
        // centre: at a height of 40, the top shifts by 20 * SlantTangent and the bottom by as much
        // the other way.
        foreach (ref var vertex in mesh.Vertices)
            vertex.Position.X += (vertex.Position.Y - rect.Centre.Y) * SlantTangent;
    }
}
