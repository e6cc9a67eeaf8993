using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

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
            RectTransform.Width = MathF.Max(44, label!.Measure().X + 24);
        }
    }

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
        IsGood = isGood;
        CatchesPointer = false;
        if (RectTransform.GivenSize(1) >= 0)
            return;
        RectTransform.IgnoresLayout = true;
        RectTransform.Size = new(44);
        (RectTransform.Right, RectTransform.Top) = (-12, -16);
    }
}
