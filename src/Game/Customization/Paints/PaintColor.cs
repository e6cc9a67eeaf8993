using Drayline.Config;
using Velmora.Engine.Maths;

namespace Drayline.Customization;

/// <summary>One colour of a paint type.</summary>
/// <param name="CartVariant">The paint in the cart, if any.</param>
/// <param name="IsVariantReal">It is the one that is paid for.</param>
public sealed record PaintColor(
    CarPaintTypeEnum PaintType, int ColorIndex, PaintInfo PaintInfo, Observable<PaintData?> CartVariant, Observable<bool> IsVariantReal)
{
    /// <summary>The truck will wear it once the cart is paid.</summary>
    public Observable<bool> IsFitted => CartVariant.CombineLatest(
        IsVariantReal, (inCart, isReal) => inCart is { } chosen ? (chosen.PaintType, chosen.ColorIndex) == (PaintType, ColorIndex) : isReal);

    /// <summary>What the sliders have mixed, for the entry that takes the player's own colour.</summary>
    public Value<Colour> CustomColor { get; } = new(PaintInfo.AlbedoColor);

    public bool IsCustom => PaintInfo.ColorName == CarPaintColorEnum.Custom;

    /// <summary>With the colour as the backend will store it.</summary>
    public PaintData Paint => new(PaintType, ColorIndex, PackedColour.Unpack(PackedColour.Pack(CustomColor.Value)));
}
