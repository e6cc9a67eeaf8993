/*
 * Turns rectangles, colours and sprites into quads for the controls that derive from it. A derived
 * setter hands its value to Set, which stores it and marks the mesh and, if asked, the layout; a
 * derived BuildMesh then draws through Fill and Put, and calls Slant last where the drawing shall
 * lean. Layout reads NaturalSize through ILayoutElement. Y grows upwards, so MinY of a rectangle
 * is its lower edge.
 */
using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>Something drawn from rounded areas in plain colours. It shares the draw call of the sprites.</summary>
public abstract class Shape : Graphic, ILayoutElement
{
    // Thinner things have sharp corners.
    const float LeastRounded = 24;

    /// <summary>
    /// Looked up anew at each access. Texture and the coordinates in Fill both come from it, so
    /// they belong to the same texture.
    /// </summary>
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

        // The sprite's own edge at both ends, so that leaning ones are smooth.
        var (area, texel) = (Area, new Vector2(1f / Area.Texture.Width, 1f / Area.Texture.Height));
        // Half the width of the end stripes, which reach this far beyond the rectangle too. A
        // width of 100 gives stripes from -1 to 1, 1 to 99 and 99 to 101; a width of 1 gives an
        // edge of 0.5, and the middle stripe, from 0.5 to 0.5, drops out.
        var edge = MathF.Min(1, rect.Width / 2);
        var v = area.Area.Centre.Y * texel.Y;
        var (first, last) = (area.Area.MinX * texel.X, area.Area.MaxX * texel.X);
        AddStripe(mesh, rect, -edge, edge, first, first + texel.X * 2, v, above, below);
        AddStripe(mesh, rect, edge, rect.Width - edge, first + texel.X * 4, first + texel.X * 4, v, above, below);
        AddStripe(mesh, rect, rect.Width - edge, rect.Width + edge, last - texel.X * 2, last, v, above, below);
    }

    static void AddStripe(UiMesh mesh, Rect rect, float from, float to, float uFrom, float uTo, float v, Colour above, Colour below)
    {
        if (to <= from)
            return;
        mesh.AddQuad(new(rect.X + from, rect.MinY), new(rect.X + to, rect.MaxY), new(uFrom, v), new(uTo, v), above.ToRgba());
        // The quad just added is the last four vertices: lower left, upper left, upper right,
        // lower right. So 0 and 3 take the lower colour.
        var quad = mesh.Vertices[^4..];
        quad[0].Colour = quad[3].Colour = below.ToRgba();
        foreach (ref var corner in quad)
            corner.Softness = -4;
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
        // Vertices on the middle line stay, others shift in proportion to their height above or
        // below it. What is added afterwards stays upright.
        var middle = RectTransform.Rect.Centre.Y;
        foreach (ref var vertex in mesh.Vertices)
            vertex.Position.X += (vertex.Position.Y - middle) * Image.SlantTangent;
    }

    protected void Set<T>(ref T field, T value, bool changesSize = false)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        // Without an object, as in a constructor, the value is only stored.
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
