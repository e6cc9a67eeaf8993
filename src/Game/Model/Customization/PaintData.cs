using System.Globalization;
using Drayline.Config;
using Velmora.Engine.Maths;

namespace Drayline.Customization;

/// <summary>A truck's paint.</summary>
/// <param name="ColorIndex">Place in the colour list of the paint type.</param>
/// <param name="Color">Shows where the list has its free colour.</param>
public readonly record struct PaintData(CarPaintTypeEnum PaintType, int ColorIndex, Colour Color)
{
    /// <summary>Its entry in the catalogue; none for the factory's paint.</summary>
    public PaintInfo? Info => SharedPaintsContainer.Instance.SharedPaints.GetValueOrDefault(PaintType)?.List?.ElementAtOrDefault(ColorIndex);

    public bool HasOwnColour => Info is { ColorName: CarPaintColorEnum.Custom };

    /// <summary>The free colour counts only where it shows.</summary>
    public bool LooksLike(PaintData other) => (PaintType, ColorIndex) == (other.PaintType, other.ColorIndex)
        && (!HasOwnColour || PackedColour.Pack(Color) == PackedColour.Pack(other.Color));

    /// <summary>Goes into the names of preview pictures, so it must not depend on the language.</summary>
    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture,
        $"{PaintType}_{ColorIndex}_RGBA({Color.R:F3}, {Color.G:F3}, {Color.B:F3}, {Color.A:F3})");
}

/// <summary>Colours as the backend stores them: 0xAARRGGBB in a number with a sign.</summary>
public static class PackedColour
{
    public static int Pack(Colour colour) =>
        Byte(colour.A) << 24 | Byte(colour.R) << 16 | Byte(colour.G) << 8 | Byte(colour.B);

    public static Colour Unpack(int packed) => new(
        (packed >> 16 & 255) / 255f, (packed >> 8 & 255) / 255f, (packed & 255) / 255f, (packed >> 24 & 255) / 255f);

    static int Byte(float part) => (int)(Math.Clamp(part, 0, 1) * 255);
}

public enum BuyResult
{
    Success,
    NotEnoughCash,
    NotEnoughGold,
    InternalError,
}
