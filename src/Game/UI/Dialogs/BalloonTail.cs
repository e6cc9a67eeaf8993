using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI.Dialogs;

/// <summary>The tip by which a balloon points to who speaks: to the left, or mirrored to the right. It sits near the lower corner.</summary>
public sealed class BalloonTail : Graphic
{
    /// <summary>Units over which its edges fade, so that they have no steps.</summary>
    const float Smooth = 1.6f;

    public bool Mirrored { get; set; }

    public override ITexture? Texture => null;
    public override UiShading Shading => UiShading.Plain;

    protected override void OnWake()
    {
        base.OnWake();
        CatchesPointer = false;
        (RectTransform.IgnoresLayout, RectTransform.Size, RectTransform.Bottom) = (true, new(46, 52), 26);
    }

    protected override void BuildMesh(UiMesh mesh)
    {
        var rect = RectTransform.Rect;
        var (root, end) = Mirrored ? (rect.MinX, rect.MaxX) : (rect.MaxX, rect.MinX);
        Vector2 tip = new(end, rect.MinY), upper = new(root, rect.MaxY), lower = new(root, rect.MinY + rect.Height / 8), soft = new(0, Smooth);
        var (solid, clear) = (Colour.White.ToRgba(), Colour.White.WithAlpha(0).ToRgba());
        Add(tip, upper, lower, tip, solid);
        Add(tip, upper, upper + soft * 1.4f, tip + soft * 1.4f, clear);
        Add(tip, lower, lower - soft, tip - soft, clear);

        void Add(Vector2 a, Vector2 b, Vector2 c, Vector2 d, uint outer)
        {
            var quad = mesh.AddQuad();
            (quad[0], quad[1]) = (new() { Position = a, Colour = solid }, new() { Position = b, Colour = solid });
            (quad[2], quad[3]) = (new() { Position = c, Colour = outer }, new() { Position = d, Colour = outer });
        }
    }
}
