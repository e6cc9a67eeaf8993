using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>A fine line between neighbours: leaning in a row, lying in a column.</summary>
public sealed class Divider : Shape
{
    public Divider() => Colour = Grey(0.14f);

    bool Lies => Transform.Parent?.Object.Get<Column>() != null;
    protected override Vector2 NaturalSize => Lies ? new(-1, 2) : new(2, 44);

    protected override void BuildMesh(UiMesh mesh)
    {
        Fill(mesh, RectTransform.Rect, Colour.White);
        if (!Lies)
            Slant(mesh);
    }
}
