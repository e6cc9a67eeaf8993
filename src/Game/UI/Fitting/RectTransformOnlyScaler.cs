using System.Numerics;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Scales what was designed for one size to the size of its parent. Place and size stay as the template says.</summary>
public class RectTransformOnlyScaler : Component, ILayoutController
{
    Vector2 _parentSize;

    public Vector2 ReferenceResolution { get; set; } = new(1136, 640);

    /// <summary>0 follows the width, 1 the height.</summary>
    public float MatchWidthOrHeight { get; set; }
    public bool DontUpScale { get; set; }

    protected Vector2 ParentSize => (Transform.Parent as RectTransform)?.Size ?? default;

    public virtual void SetLayout(int axis)
    {
        var factor = _GetScaleFactor();
        Transform.LocalScale = new(factor, factor, 1);
    }

    protected override void OnEnable() => LayoutQueue.Mark(Transform);

    // The own rectangle need not change when the parent's does.
    protected override void OnLateUpdate()
    {
        if (_parentSize == ParentSize)
            return;
        _parentSize = ParentSize;
        LayoutQueue.Mark(Transform);
    }

    protected float _GetScaleFactor()
    {
        var ratio = Vector2.Max(Vector2.Truncate(ParentSize), Vector2.One) / ReferenceResolution;
        var factor = MathF.Pow(2, float.Lerp(MathF.Log2(ratio.X), MathF.Log2(ratio.Y), Math.Clamp(MatchWidthOrHeight, 0, 1)));
        return DontUpScale ? MathF.Min(1, factor) : factor;
    }
}
