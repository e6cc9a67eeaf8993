using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Lines its children up along a slanted line; in a scrolling list the line stands still in the viewport.</summary>
public sealed class UISkewLayoutGroup : Component, ILayoutController
{
    /// <summary>Degrees; above 0 the upper ones stand further right.</summary>
    public float Angle { get; set; }

    ScrollRect? _scrollRect;

    public void SetLayout(int axis) => SetChildrensPositions();

    protected override void OnEnable()
    {
        _scrollRect = Object.GetAbove<ScrollRect>();
        _scrollRect?.ValueChanged += OnScrolled;
        LayoutQueue.Mark(Transform);
    }

    protected override void OnDisable() => _scrollRect?.ValueChanged -= OnScrolled;

    void OnScrolled(System.Numerics.Vector2 _) => SetChildrensPositions();

    void SetChildrensPositions()
    {
        var slope = MathF.Tan(float.DegreesToRadians(Angle));
        var through = _scrollRect == null ? default : Transform.ToLocal(_scrollRect.Viewport.Position);
        for (var i = 0; i < Transform.Children.Count; i++)
            if (Transform.Children[i] is RectTransform { IgnoresLayout: false } child)
                child.LocalPosition = child.LocalPosition with { X = through.X + (child.LocalPosition.Y - through.Y) * slope };
    }
}
