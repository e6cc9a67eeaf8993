/*
 * Scales its object by width over MinWidth, at most 1: at MinWidth 200, a width of 150 gives 0.75.
 */
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Shrinks what has become too narrow.</summary>
public sealed class RectTransformFitterByWidth : Component
{
    public float MinWidth { get; set; } = 1;

    protected override void OnEnable() => OnRectChanged();
    protected override void OnRectChanged() => Transform.LocalScale = new(Math.Clamp(((RectTransform)Transform).Width / MinWidth, 0, 1));
}
