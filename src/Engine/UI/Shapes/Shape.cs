using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>Something drawn from rounded areas in plain colours. It shares the draw call of the sprites.</summary>
public abstract class Shape : Graphic, ILayoutElement
{
    // Thinner things have sharp corners.
    const float LeastRounded = 24;

    static Sprite Area => Platform.Ui.FindSprite("ui/white") ?? Platform.Ui.Atlas.White;

    public override ITexture? Texture => Area.Texture;

    /// <summary>The size it has when nobody gives one; below 0 where it takes any.</summary>
    protected virtual Vector2 NaturalSize => new(-1);

    int ILayoutElement.LayoutPriority => 0;
    void ILayoutElement.CalculateLayoutInput(int axis) { }
    float ILayoutElement.MinSize(int axis) => -1;
    float ILayoutElement.PreferredSize(int axis) => NaturalSize[axis];
    float ILayoutElement.FlexibleSize(int axis) => -1;

    protected static void Fill(UiMesh mesh, Rect rect, Colour colour) => Fill(mesh, rect, colour, colour);

    protected static void Fill(UiMesh mesh, Rect rect, Colour above, Colour below)
    {
        if (rect.Width <= 0 || rect.Height <= 0)
            return;
        if (rect.Height > LeastRounded)
        {
            NineSlice.Add(mesh, rect, Area, above.ToRgba(), below.ToRgba());
            return;
        }
        var white = Platform.Ui.Atlas.White;
        mesh.AddQuad(rect.Min, rect.Max, white.UvMin, white.UvMax, above.ToRgba());
        var quad = mesh.Vertices[^4..];
        quad[0].Colour = quad[3].Colour = below.ToRgba();
    }

    protected static void Put(UiMesh mesh, Rect rect, string sprite, Colour colour)
    {
        if (Platform.Ui.FindSprite(sprite) is not { } found)
            return;
        if (found.IsSliced)
            NineSlice.Add(mesh, rect, found, colour.ToRgba(), colour.ToRgba());
        else
            mesh.AddQuad(rect.Min, rect.Max, found.UvMin, found.UvMax, colour.ToRgba());
    }

    /// <summary>Leans everything that was drawn so far, about the middle of the rectangle.</summary>
    protected void Slant(UiMesh mesh)
    {
        var middle = RectTransform.Rect.Centre.Y;
        foreach (ref var vertex in mesh.Vertices)
            vertex.Position.X += (vertex.Position.Y - middle) * Image.SlantTangent;
    }

    protected void Set<T>(ref T field, T value, bool changesSize = false)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (Object == null)
            return;
        MarkMeshChanged();
        if (changesSize)
            LayoutQueue.Mark(Transform);
    }

    protected static Colour Named(string name) => Colour.TryParse(name, out var colour) ? colour : Colour.White;

    protected static Colour Grey(float alpha) => new(201 / 255f, 209 / 255f, 217 / 255f, alpha);

    protected static Rect Inset(Rect rect, float left, float bottom, float right, float top) =>
        new(rect.X + left, rect.Y + bottom, rect.Width - left - right, rect.Height - bottom - top);
}
