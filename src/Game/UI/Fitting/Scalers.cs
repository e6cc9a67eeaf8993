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

/// <summary>Lays its content out at the size of the design, and scales it so that it covers the parent exactly.</summary>
public sealed class RectTransformScaler : RectTransformOnlyScaler
{
    public override void SetLayout(int axis)
    {
        var rect = (RectTransform)Transform;
        (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition) = (Vector2.Zero, Vector2.One, Vector2.Zero);
        rect.SetSize(axis, ParentSize[axis] / _GetScaleFactor());
        base.SetLayout(axis);
    }
}

/// <summary>Shrinks what has become too narrow.</summary>
public sealed class RectTransformFitterByWidth : Component
{
    public float MinWidth { get; set; } = 1;

    protected override void OnEnable() => OnRectChanged();
    protected override void OnRectChanged() => Transform.LocalScale = new(Math.Clamp(((RectTransform)Transform).Width / MinWidth, 0, 1));
}

/// <summary>Asks a row or a column for as much room as the whole canvas has: a page of a list that is turned over.</summary>
public sealed class CanvasSizeLayoutElement : LayoutElement
{
    protected override void OnEnable()
    {
        base.OnEnable();
        OnLateUpdate();
    }

    protected override void OnLateUpdate()
    {
        if (((RectTransform)Transform).Canvas is { } canvas)
            (PreferredWidth, PreferredHeight) = (canvas.RectTransform.Width, canvas.RectTransform.Height);
    }
}
