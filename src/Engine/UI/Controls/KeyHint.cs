/*
 * Draws a small key cap that grows with its label. The label is made on the first write of Key or
 * Term, while reading them before gives an empty string. As the width comes from the measured
 * label, a change of text has to mark the layout again.
 */
using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>The name of a key that does the same.</summary>
public class KeyHint : Shape
{
    Text? label;

    public string Key
    {
        get => label?.Text ?? "";
        set
        {
            Label.Text = value;
            LayoutQueue.Mark(Transform);
        }
    }

    /// <summary>For a key whose name is a word.</summary>
    public string Term
    {
        get => label?.Term ?? "";
        set
        {
            Label.Term = value;
            // The words can be written again later, and the cap's width depends on them.
            Label.Get<Localized>()!.Written += _ => LayoutQueue.Mark(Transform);
        }
    }

    Text Label
    {
        get
        {
            if (label == null)
            {
                label = new SceneObject("label", Transform, transform: new RectTransform()).Add<Text>();
                (label.Style, label.Wraps, label.CatchesPointer) = ("key", false, false);
                (label.RectTransform.CentreX, label.RectTransform.CentreY) = (0, 2);
            }
            return label;
        }
    }

    /// <summary>
    /// A label 30 wide gives 56; one of 10, or none, stays at 40.
    /// </summary>
    protected override Vector2 NaturalSize => new(MathF.Max(40, (label?.Measure().X ?? 0) + 26), 40);

    protected override void BuildMesh(UiMesh mesh)
    {
        var dark = new Colour(12 / 255f, 15 / 255f, 19 / 255f);
        Fill(mesh, RectTransform.Rect, Colour.Lerp(dark, Grey(1), 0.55f));
        // Laid over the lighter fill, so that this shows only as a rim, 4 thick on one side and 2
        // on the others.
        Fill(mesh, Inset(RectTransform.Rect, 2, 4, 2, 2), dark);
    }
}
