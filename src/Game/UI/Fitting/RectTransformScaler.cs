using System.Numerics;
using Velmora.Engine.UI;

namespace Drayline.UI;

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
