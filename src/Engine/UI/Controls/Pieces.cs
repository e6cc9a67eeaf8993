/*
 * Small display parts for counts, key names and tiers, built on the engine's rows, images, shapes
 * and panels. Each makes its child label when it is first needed and keeps it in a field, so the
 * properties can be set without building the children by hand. What depends on the text or size is
 * worked out again in the setters, while OnWake applies the defaults that hold even if no property
 * was set.
 */
using System.Numerics;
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
            kind = value;
            Icon.Name = value;
            // Reading Icon in the line above has made the icon, so the field is not null here. A
            // name that is no colour gives white, and a Colour set earlier is replaced.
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
                // The field is filled before Dress runs, because Dress sizes only the parts that
                // exist already.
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

    /// <summary>
    /// Works on the fields and not on the properties, so that it makes no missing part. A size of
    /// 44 gives a gap of 9.68 and an icon of 36.08.
    /// </summary>
    void Dress()
    {
        Gap = size * 0.22f;
        if (icon != null)
            icon.Size = size * 0.82f;
        if (label != null)
            (label.Style, label.Size, label.Wraps) = ("number", size, false);
    }
}

/// <summary>A count in a circle at the upper right corner of what it belongs to.</summary>
public class Badge : Image
{
    Text? label;
    bool isGood;

    /// <summary>Empty: nothing to tell, the badge is not drawn.</summary>
    public string Text
    {
        get => Label.Text;
        set
        {
            Label.Text = value;
            Enabled = value.Length > 0;
            // Text measuring 30 gives 54, while a single narrow digit stays at 44, as wide as the
            // default height. Label was read above, so the field is set.
            RectTransform.Width = MathF.Max(44, label!.Measure().X + 24);
        }
    }

    /// <summary>
    /// Text that is no whole number reads as 0. Writing 0 or less empties the text, which also
    /// switches the badge off.
    /// </summary>
    public int Count { get => int.TryParse(Text, out var count) ? count : 0; set => Text = value > 0 ? $"{value}" : ""; }

    /// <summary>Green: something is ready. Red: something is new.</summary>
    public bool IsGood
    {
        get => isGood;
        set
        {
            isGood = value;
            Sprite = Platform.Ui.FindSprite(value ? "ui/badge_ok" : "ui/badge");
        }
    }

    public Text Label
    {
        get
        {
            if (label != null)
                return label;
            label = new SceneObject("label", Transform, transform: new RectTransform()).Add<Text>();
            (label.Style, label.Wraps, label.CatchesPointer) = ("badge", false, false);
            return label;
        }
    }

    protected internal override void OnWake()
    {
        // Writing the value back looks up the sprite, which a badge whose IsGood was never set
        // would otherwise lack.
        IsGood = isGood;
        CatchesPointer = false;
        // A height that was given already means the badge has been placed, so its size and
        // position are left alone. Otherwise it leaves the layout and sits on the corner, 12 and
        // 16 beyond the edges.
        if (RectTransform.GivenSize(1) >= 0)
            return;
        RectTransform.IgnoresLayout = true;
        RectTransform.Size = new(44);
        (RectTransform.Right, RectTransform.Top) = (-12, -16);
    }
}

/// <summary>The name of a key that does the same.</summary>
public class KeyHint : Shape
{
    Text? label;

    public string Key
    {
        // Reading does not make the label; only the setter does.
        get => label?.Text ?? "";
        set
        {
            if (label == null)
            {
                label = new SceneObject("label", Transform, transform: new RectTransform()).Add<Text>();
                (label.Style, label.Wraps, label.CatchesPointer) = ("key", false, false);
                (label.RectTransform.CentreX, label.RectTransform.CentreY) = (0, 2);
            }
            label.Text = value;
            LayoutQueue.Mark(Transform);
        }
    }

    /// <summary>
    /// Room of 26 around the text, but never narrower than the height: 30 gives 56, and 10 gives
    /// 40.
    /// </summary>
    protected override Vector2 NaturalSize => new(MathF.Max(40, (label?.Measure().X ?? 0) + 26), 40);

    protected override void BuildMesh(UiMesh mesh)
    {
        var dark = new Colour(12 / 255f, 15 / 255f, 19 / 255f);
        Fill(mesh, RectTransform.Rect, Colour.Lerp(dark, Grey(1), 0.55f));
        // Covers all but a rim of the lighter fill beneath it.
        Fill(mesh, Inset(RectTransform.Rect, 2, 4, 2, 2), dark);
    }
}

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
            // Only the colour is clamped: a tier of 9 looks like tier 5, but Tier still reads 9.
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
        // Gives the plate the colour of its tier even if Tier was never set; the field starts at
        // 1.
        Tier = tier;
        // A row that is there already keeps its own padding and packing.
        if (Object.Get<Row>() != null)
            return;
        var row = Object.Add<Row>();
        (row.Padding, row.Pack) = (new(18, 4), Pack.Centre);
    }
}
