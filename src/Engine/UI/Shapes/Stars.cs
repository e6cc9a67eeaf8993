/*
 * Draws a row of equal star sprites, the first Lit of them bright and the rest faint grey,
 * starting at the left edge and centred in height. Changes of Count or Size also ask for a new
 * layout.
 */
using System.Numerics;

namespace Velmora.Engine.UI;

/// <summary>Stars, the first ones lit.</summary>
public sealed class Stars : Shape
{
    int count = 5, lit;
    float size = 34;

    public int Count { get => count; set => Set(ref count, value, true); }
    public int Lit { get => lit; set => Set(ref lit, value); }
    public float Size { get => size; set => Set(ref size, value, true); }

    public override ITexture? Texture => Platform.Ui.FindSprite("icons/star")?.Texture;
    /// <summary>
    /// No gap follows the last star: 5 * 38 - 4 = 186.
    /// </summary>
    protected override Vector2 NaturalSize => new(count * (size + 4) - 4, size);

    protected override void BuildMesh(UiMesh mesh)
    {
        for (var i = 0; i < count; i++)
            Put(mesh, new(RectTransform.Rect.X + i * (size + 4), RectTransform.Rect.Centre.Y - size / 2, size, size), "icons/star",
                i < lit ? Named("headlight") : Grey(0.2f));
    }
}
