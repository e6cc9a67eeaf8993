using System.Numerics;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>
/// Shows the graphics on and below its object only as far as a sprite is opaque: round avatars, torn edges. Of two masks the nearer
/// one counts. It costs a draw call of its own; for straight edges a <see cref="RectMask"/> costs none.
/// </summary>
public sealed class SoftAlphaMask : Component, IHitFilter
{
    /// <summary>Stretched over the rectangle; its borders keep their size. Without it the mask is the plain rectangle.</summary>
    public Sprite? AlphaMask { get; set; }

    /// <summary>Where the mask is fainter than this, nothing is shown.</summary>
    public float CutOff { get; set; }

    /// <summary>All that passes the cut-off is shown in full.</summary>
    public bool HardBlend { get; set; }
    public bool FlipAlphaMask { get; set; }

    /// <summary>Around the rectangle the mask goes on as at its edge, and the pointer is let through.</summary>
    public bool DontClipMaskScalingRect { get; set; }

    RectTransform RectTransform => (RectTransform)Transform;

    public bool IsHit(Vector2 screenPoint) => DontClipMaskScalingRect
        || RectTransform.Canvas is { } canvas && Platform.Ui.ToWorld(canvas, screenPoint) is { } point && RectTransform.Contains(point);

    /// <summary>The corners of the whole mask and of its middle part: x and y on the canvas, then their place in the texture.</summary>
    public (Vector4 Min, Vector4 BorderMin, Vector4 BorderMax, Vector4 Max) CornersOn(Canvas canvas)
    {
        var (own, area) = (RectTransform.Rect, AlphaMask?.Area ?? new(0, 0, 1, 1));
        var border = AlphaMask?.Border ?? default;
        var near = Vector2.Min(own.Size / 2, new Vector2(border.Left, border.Bottom) / (AlphaMask?.PixelsPerUnit ?? 1));
        var far = Vector2.Min((own.Size - near) / 2, new Vector2(border.Right, border.Top) / (AlphaMask?.PixelsPerUnit ?? 1));
        return (Corner(own.Min, area.MinX, area.MaxY), Corner(own.Min + near, area.MinX + border.Left, area.MaxY - border.Bottom),
            Corner(own.Max - far, area.MaxX - border.Right, area.MinY + border.Top), Corner(own.Max, area.MaxX, area.MinY));

        Vector4 Corner(Vector2 local, float across, float down)
        {
            var place = canvas.Transform.ToLocal(Transform.ToWorld(new(local, 0)));
            return new(place.X, place.Y, across / (AlphaMask?.Texture.Width ?? 1), down / (AlphaMask?.Texture.Height ?? 1));
        }
    }

    protected internal override void OnEnable() => RectTransform.Canvas?.MarkChanged();
    protected internal override void OnDisable() => RectTransform.Canvas?.MarkChanged();
}
