/*
 * Shows an icon and a label side by side, both made as child objects when first asked for. Size is
 * the one measure from which Dress derives gap, icon and text, so it runs again whenever the size
 * changes or a child is made.
 */
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>A sign with a number in its colour: money, fuel, respect.</summary>
public class Amount : Row
{
    string kind = "";
    Icon? icon;
    Text? label;
    float size = 44;

    /// <summary>cash, gold, fuel, respect or chip: the icon and the colour of that name.</summary>
    public string Kind
    {
        get => kind;
        set
        {
            // Icon is used first because its getter fills the field read in the next line. A name
            // that is no colour gives white, and a Colour set earlier is overwritten.
            kind = value;
            Icon.Name = value;
            Label.Colour = icon!.Colour = Colour.TryParse(value, out var colour) ? colour : Colour.White;
        }
    }

    public string Text { get => Label.Text; set => Label.Text = value; }
    public float Size { get => size; set { size = value; Dress(); } }

    /// <summary>The kind's own unless it is set afterwards.</summary>
    public Colour Colour { get => Label.Colour; set => Label.Colour = Icon.Colour = value; }

    public Icon Icon
    {
        get
        {
            if (icon == null)
            {
                // The field must be filled before Dress, which skips a child that is still null.
                icon = Make<Icon>("icon");
                Dress();
            }
            return icon;
        }
    }

    public Text Label
    {
        get
        {
            if (label == null)
            {
                label = Make<Text>("label");
                Dress();
            }
            return label;
        }
    }

    protected internal override void OnWake() => Dress();

    T Make<T>(string name) where T : Graphic, new()
    {
        var made = new SceneObject(name, Transform, transform: new RectTransform()).Add<T>();
        made.CatchesPointer = false;
        return made;
    }

    void Dress()
    {
        // At the usual size of 44 the gap is 9.68 and the icon 36.08.
        Gap = size * 0.22f;
        if (icon != null)
            icon.Size = size * 0.82f;
        if (label != null)
            (label.Style, label.Size, label.Wraps) = ("number", size, false);
    }
}
