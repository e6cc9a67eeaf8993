/*
 * Shows a tier as a slanted panel whose colour follows the number, with a centred label that is
 * made when first asked for.
 */
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>The leaning plate of a tier in its colour.</summary>
public class TierPlate : Panel
{
    int tier = 1;
    Text? label;

    public int Tier
    {
        get => tier;
        set
        {
            tier = value;
            // Only the colour is limited to 1 to 5; Tier still returns the number as it was set,
            // so 7 looks like 5 but reads as 7.
            Colour = Colour.Parse($"tier{Math.Clamp(value, 1, 5)}");
        }
    }

    public string Text { get => Label.Text; set => Label.Text = value; }
    public string Term { get => Label.Term; set => Label.Term = value; }
    public float Size { get => Label.Size; set => Label.Size = value; }

    public Text Label
    {
        get
        {
            if (label != null)
                return label;
            label = new SceneObject("label", Transform, transform: new RectTransform()).Add<Text>();
            (label.Style, label.Wraps, label.CatchesPointer) = ("tier", false, false);
            return label;
        }
    }

    protected internal override void OnWake()
    {
        Style = "tier";
        // Runs the setter once, so that a plate whose tier was never set gets its colour too.
        Tier = tier;
        // A row that is already there keeps its own padding and packing.
        if (Object.Get<Row>() != null)
            return;
        var row = Object.Add<Row>();
        (row.Padding, row.Pack) = (new(18, 4), Pack.Centre);
    }
}
