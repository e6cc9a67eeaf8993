using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>A frame in the colour of its rarity around a part, or around the place for one.</summary>
public sealed class Slot : Shape
{
    bool isEmpty;

    /// <summary>Darker, with the plus or the lock that lies in it.</summary>
    public bool IsEmpty { get => isEmpty; set => Set(ref isEmpty, value); }

    protected override Vector2 NaturalSize => new(92);

    protected override void BuildMesh(UiMesh mesh)
    {
        var dark = new Colour(16 / 255f, 20 / 255f, 26 / 255f);
        Fill(mesh, RectTransform.Rect, isEmpty ? Colour.Lerp(dark, Colour, 0.55f) : Colour);
        Fill(mesh, Inset(RectTransform.Rect, 3, 3, 3, 3), isEmpty ? dark * 0.6f : Colour.Lerp(dark, Colour, 0.38f), isEmpty ? dark * 0.6f : dark);
    }

    protected override bool PaintsQuads => true;
}
