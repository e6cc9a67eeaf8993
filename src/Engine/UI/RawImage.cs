using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

public enum PictureFit
{
    /// <summary>Takes the shape of the rectangle.</summary>
    Stretch,

    /// <summary>All of the picture, with room at two sides.</summary>
    Inside,

    /// <summary>Fills the rectangle; what does not fit is cut off.</summary>
    Cover,
}

/// <summary>A whole texture, such as a photo from the net or a picture that a camera drew.</summary>
public sealed class RawImage : Graphic
{
    ITexture? picture;
    PictureFit fit;
    Rect part = new(0, 0, 1, 1);

    public ITexture? Picture
    {
        get => picture;
        set
        {
            picture = value;
            if (Object != null)
                MarkMeshChanged();
        }
    }

    public PictureFit Fit { get => fit; set { fit = value; if (Object != null) MarkMeshChanged(); } }

    /// <summary>The part that is shown, 0 to 1 from the upper left corner; a negative height turns it over.</summary>
    public Rect Part { get => part; set { part = value; if (Object != null) MarkMeshChanged(); } }

    public override ITexture? Texture => picture;

    protected override void BuildMesh(UiMesh mesh)
    {
        if (picture == null)
            return;
        var body = RectTransform.Rect;
        var (uvMin, uvMax) = (part.Min, part.Max);

        // What the game has drawn itself begins with its lowest row.
        if (picture is Rendering.RenderTexture)
            (uvMin.Y, uvMax.Y) = (1 - uvMin.Y, 1 - uvMax.Y);
        var size = new Vector2(picture.Width * MathF.Abs(part.Width), picture.Height * MathF.Abs(part.Height));
        if (fit == PictureFit.Inside)
        {
            var half = size * MathF.Min(body.Width / size.X, body.Height / size.Y) / 2;
            body = Rect.FromCorners(body.Centre - half, body.Centre + half);
        }
        else if (fit == PictureFit.Cover)
        {
            var seen = body.Size / (size * MathF.Max(body.Width / size.X, body.Height / size.Y));
            var cut = (uvMax - uvMin) * (Vector2.One - seen) / 2;
            (uvMin, uvMax) = (uvMin + cut, uvMax - cut);
        }
        mesh.AddQuad(body.Min, body.Max, uvMin, uvMax, 0xffffffff);
    }
}
