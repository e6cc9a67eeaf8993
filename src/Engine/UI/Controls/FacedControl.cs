using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>
/// A control with a surface of the design, an icon and a text. It is a row: what a template puts into it stands beside them.
/// </summary>
public abstract class FacedControl : Control, ILayoutElement
{
    const float RingGap = 11;

    string style = "";
    ControlLook? look;
    Image? surface, ring;
    Icon? icon;
    Text? label;
    bool hasOwnIconSize, hasOwnTextSize;

    /// <summary>Kind and size, such as "main", "steel small" or "quiet square".</summary>
    public string Style
    {
        get => style;
        set
        {
            look = ControlLook.Find(value);
            style = value;
            Dress();
        }
    }

    public string Text { get => label?.Text ?? ""; set => Label.Text = value; }
    public string Term { get => label?.Term ?? ""; set => Label.Term = value; }

    /// <summary>Of the text; the style's own when it is not set.</summary>
    public float TextSize
    {
        get => Label.Size;
        set
        {
            hasOwnTextSize = true;
            Label.Size = value;
        }
    }

    /// <summary>Name of an icon before the text.</summary>
    public string Icon
    {
        get => icon?.Name ?? "";
        set
        {
            if (icon == null)
            {
                icon = Inside<Icon>("icon");
                icon.Transform.SiblingIndex = ring == null ? 0 : 1;
            }
            icon.Name = value;
            icon.Object.ActiveSelf = value.Length > 0;
            Dress();
        }
    }

    /// <summary>Of the icon; the style's own when it is not set.</summary>
    public float IconSize
    {
        get => icon?.Size ?? 0;
        set
        {
            hasOwnIconSize = true;
            if (icon == null)
                Icon = "";
            icon!.Size = value;
        }
    }

    public Image Surface => surface ??= Object.Get<Image>() ?? Object.Add<Image>();

    /// <summary>The text of the control; it is made when it is first asked for.</summary>
    public Text Label
    {
        get
        {
            if (label == null)
            {
                label = Inside<Text>("label");
                (label.Wraps, label.Align) = (false, Align.Centre);
                Dress();
            }
            return label;
        }
    }

    internal override float DeadContentAlpha => Look.DeadContentAlpha;

    /// <summary>A toggle that is on.</summary>
    protected virtual bool IsShownOn => false;

    internal ControlLook Look => look ??= ControlLook.Find(style);

    T Inside<T>(string name) where T : Graphic, new()
    {
        var made = new SceneObject(name, Transform, transform: new RectTransform()).Add<T>();
        made.CatchesPointer = false;
        return made;
    }

    protected internal override void OnWake()
    {
        if (Object.Get<LayoutGroup>() == null)
            Object.Add<Row>();
        Dress();
    }

    /// <summary>Gives surface, text and icon their sizes after a change of style.</summary>
    void Dress()
    {
        if (Object == null)
            return;
        if (Object.Get<Row>() is { } row)
            (row.Pack, row.Gap, row.Padding, row.YieldsPadding) = (Look.Packs, Look.Gap, new(Look.Padding, 0), true);
        if (label != null)
        {
            label.Style = Look.TextStyle;
            if (!hasOwnTextSize)
                label.Size = Look.TextSize;
            label.MinSize = label.Size * 0.5f;
        }
        if (icon != null && !hasOwnIconSize)
            icon.Size = Look.IconSize > 0 ? Look.IconSize : MathF.Round(Look.TextSize * 0.92f);
        LayoutQueue.Mark(Transform);
        Refresh();
    }

    protected override void ShowState()
    {
        var isOn = IsShownOn;
        var (sprite, tint, hasRing) = Look.Show(!Interactable, IsPressed && IsInteractable, IsLit, isOn);
        Surface.Sprite = Look.Surface.Length == 0 ? null : Platform.Ui.FindSprite("ui/" + sprite);
        Surface.Colour = Look.Surface.Length == 0 ? Colour.Clear : tint;
        Surface.Slanted = Look.Slanted;
        ShowRing(ShowsFocus || hasRing && (Look.Surface.Length > 0 || !IsHovered));
        var colour = Colour.Parse(isOn ? Look.TextOn : Look.Text);
        if (label != null)
            label.Colour = colour;
        if (icon != null)
            icon.Colour = colour;
    }

    protected void ShowRing(bool isShown)
    {
        if (ring == null)
        {
            if (!isShown)
                return;
            ring = Inside<Image>("ring");
            ring.RectTransform.IgnoresLayout = true;
            ring.Transform.SiblingIndex = 0;
            ring.Sprite = Platform.Ui.FindSprite("ui/focus_ring");
        }
        // On a light surface, or on a frame that glows, a white ring is lost: it stands off, with the dark between them.
        var inset = ShowsFocus && (Look.IsLight || Look.Surface == "cell_on") ? -RingGap : 0;
        ring.RectTransform.Fill(inset, inset, inset, inset);
        ring.Slanted = Surface.Slanted;
        ring.Object.ActiveSelf = isShown;
    }

    /// <summary>Below 0: as wide as its content.</summary>
    protected virtual float NaturalSize(int axis) => axis == 1 || Look.IsSquare ? Look.Height : -1;

    // Above the row's own wish, which knows only the height of the text.
    int ILayoutElement.LayoutPriority => 1;
    void ILayoutElement.CalculateLayoutInput(int axis) { }
    float ILayoutElement.MinSize(int axis) => -1;
    float ILayoutElement.PreferredSize(int axis) => NaturalSize(axis);
    float ILayoutElement.FlexibleSize(int axis) => -1;
}
