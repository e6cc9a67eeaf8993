using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>
/// Cuts what lies below its object at the edges of its rectangle, and fades it out towards them when they are soft. What is cut
/// off is not hit either. The rectangle has to stand upright on its canvas.
/// </summary>
public class RectMask : Component
{
    Edges softness;

    /// <summary>Width of the faded stripe at each edge, inside the rectangle.</summary>
    public Edges Softness
    {
        get => softness;
        set
        {
            softness = value;
            MarkChanged();
        }
    }

    protected internal override void OnEnable() => MarkChanged();
    protected internal override void OnDisable() => MarkChanged();

    void MarkChanged()
    {
        if (Object != null)
            (Transform as RectTransform)?.Canvas?.MarkChanged();
    }
}
