using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

public enum FillMode
{
    /// <summary>All of it is shown.</summary>
    None,
    FromLeft,
    FromRight,
    FromBottom,
    FromTop,

    /// <summary>A pie, from the top with the clock.</summary>
    Clockwise,
    AgainstClock,
}

/// <summary>
/// A sprite in a rectangle. A sprite with borders keeps its corners; its glow and shadow reach over the edges. Without a sprite
/// it is a plain area of its colour.
/// </summary>
public class Image : Graphic, ILayoutElement
{
    /// <summary>Slanted pieces lean by 12 degrees: this much to the right for each unit up.</summary>
    public const float SlantTangent = 0.2126f;

    // Icons are drawn at a fraction of their size: rather a little too sharp than soft.
    private protected const float Crisp = -0.6f;

    Sprite? sprite;
    Picture? awaited;
    FillMode fill;
    float fillAmount = 1, fillStart;
    bool slanted, keepsRatio, mirrored;

    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (sprite == value)
                return;
            sprite = value;
            if (Object == null)
                return;
            MarkMeshChanged();
            LayoutQueue.Mark(Transform);
        }
    }

    /// <summary>Leans like the buttons and bars of the design; what lies on it stays upright.</summary>
    public bool Slanted { get => slanted; set => Set(ref slanted, value); }

    /// <summary>Keeps the sprite's ratio inside the rectangle.</summary>
    public bool KeepsRatio { get => keepsRatio; set => Set(ref keepsRatio, value); }

    /// <summary>Shown as in a mirror, left for right.</summary>
    public bool Mirrored { get => mirrored; set => Set(ref mirrored, value); }

    public FillMode Fill { get => fill; set => Set(ref fill, value); }

    /// <summary>How much is shown, 0 to 1.</summary>
    public float FillAmount { get => fillAmount; set => Set(ref fillAmount, Math.Clamp(value, 0, 1)); }

    /// <summary>Where a pie begins, in degrees from the top with the clock.</summary>
    public float FillStart { get => fillStart; set => Set(ref fillStart, value); }

    Sprite Shown => sprite ?? Platform.Ui.Atlas.White;

    // A plain area needs no texture, and most of them are large.
    public override ITexture? Texture => sprite?.Texture;
    public override UiShading Shading => sprite == null ? UiShading.Plain : UiShading.Picture;

    int ILayoutElement.LayoutPriority => 0;
    void ILayoutElement.CalculateLayoutInput(int axis) { }
    float ILayoutElement.MinSize(int axis) => -1;
    float ILayoutElement.PreferredSize(int axis) => sprite is { IsSliced: false } ? sprite.Size[axis] : -1;
    float ILayoutElement.FlexibleSize(int axis) => -1;

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (Object != null)
            MarkMeshChanged();
    }

    public override bool Covers(Vector2 localPoint)
    {
        if (slanted)
            localPoint.X -= (localPoint.Y - RectTransform.Rect.Centre.Y) * SlantTangent;
        return RectTransform.Rect.Contains(localPoint);
    }

    protected override void BuildMesh(UiMesh mesh)
    {
        var body = RectTransform.Rect;
        if (body.Width <= 0 || body.Height <= 0 || fill != FillMode.None && fillAmount <= 0)
            return;
        var shown = Shown;
        if (keepsRatio && sprite != null)
            body = KeepRatio(body, sprite.Size);

        if (shown.IsSliced)
            NineSlice.Add(mesh, body, shown, 0xffffffff, 0xffffffff);
        else
        {
            var scale = sprite == null ? Vector2.Zero : body.Size / shown.Size / shown.PixelsPerUnit;
            var outer = Rect.FromCorners(
                body.Min - new Vector2(shown.Outside.Left, shown.Outside.Bottom) * scale,
                body.Max + new Vector2(shown.Outside.Right, shown.Outside.Top) * scale);
            if (shown.Texture is Picture { IsAway: true } picture && picture != awaited && Platform.Graphics.Renderer.Draws)
                Await(picture);
            // A shader of its own may move the picture into what is clear.
            if (shown.Parts is { } parts && MaterialKey == null)
                foreach (var part in parts)
                    AddPart(mesh, outer, shown, part);
            else
                mesh.AddQuad(outer.Min, outer.Max, shown.UvMin, shown.UvMax, 0xffffffff);
            foreach (ref var corner in mesh.Vertices)
                corner.Softness = Crisp;
        }

        if (fill is FillMode.Clockwise or FillMode.AgainstClock && fillAmount < 1)
            PieCut.Apply(mesh, body, fillStart, fill == FillMode.Clockwise ? fillAmount : -fillAmount);
        else if (fill != FillMode.None && fillAmount < 1)
            CutSide(mesh, body);
        if (mirrored)
            foreach (ref var vertex in mesh.Vertices)
                vertex.Position.X = body.MinX + body.MaxX - vertex.Position.X;
        if (slanted)
            foreach (ref var vertex in mesh.Vertices)
                vertex.Position.X += (vertex.Position.Y - body.Centre.Y) * SlantTangent;
    }

    protected internal override void OnDisable()
    {
        Await(null);
        base.OnDisable();
    }

    /// <summary>
    /// Until the picture is read nobody knows where it is clear. Where nothing draws, it never is, nor is one that never comes into view:
    /// it must not keep an image that has gone.
    /// </summary>
    void Await(Picture? picture)
    {
        awaited?.Arrived -= ShowParts;
        awaited = picture;
        awaited?.Arrived += ShowParts;
    }

    void ShowParts()
    {
        awaited = null;
        MarkMeshChanged();
    }

    static void AddPart(UiMesh mesh, Rect outer, Sprite shown, Rect part) => mesh.AddQuad(
        outer.Min + outer.Size * new Vector2(part.MinX, 1 - part.MaxY), outer.Min + outer.Size * new Vector2(part.MaxX, 1 - part.MinY),
        Vector2.Lerp(shown.UvMin, shown.UvMax, part.Min), Vector2.Lerp(shown.UvMin, shown.UvMax, part.Max), 0xffffffff);

    static Rect KeepRatio(Rect body, Vector2 size)
    {
        var scale = MathF.Min(body.Width / size.X, body.Height / size.Y);
        var half = size * scale / 2;
        return Rect.FromCorners(body.Centre - half, body.Centre + half);
    }

    /// <summary>Moves the corners that lie beyond the filled part onto its edge.</summary>
    void CutSide(UiMesh mesh, Rect body)
    {
        var axis = fill is FillMode.FromLeft or FillMode.FromRight ? 0 : 1;
        var fromLow = fill is FillMode.FromLeft or FillMode.FromBottom;
        var (low, length) = axis == 0 ? (body.MinX, body.Width) : (body.MinY, body.Height);
        var limit = fromLow ? low + length * fillAmount : low + length * (1 - fillAmount);
        var vertices = mesh.Vertices;
        for (var i = 0; i < vertices.Length; i += 4)
        {
            // Corners 0 and 2 lie across each other, so they tell how the texture runs.
            var (a, c) = (vertices[i], vertices[i + 2]);
            var span = c.Position[axis] - a.Position[axis];
            for (var corner = i; corner < i + 4; corner++)
            {
                ref var vertex = ref vertices[corner];
                var beyond = fromLow ? vertex.Position[axis] > limit : vertex.Position[axis] < limit;
                if (!beyond || span == 0)
                    continue;
                var at = Math.Clamp(limit, MathF.Min(a.Position[axis], c.Position[axis]), MathF.Max(a.Position[axis], c.Position[axis]));
                vertex.Uv[axis] = a.Uv[axis] + (c.Uv[axis] - a.Uv[axis]) * (at - a.Position[axis]) / span;
                vertex.Position[axis] = at;
            }
        }
    }
}
