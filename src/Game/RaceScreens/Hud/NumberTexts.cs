using System.Globalization;

namespace Drayline.UI;

/// <summary>The texts of small whole numbers, made once: the dials write new ones in every frame of a race.</summary>
public static class NumberTexts
{
    static readonly string?[] whole = new string[10_000];
    static readonly string?[] hundredths = new string[10_000];

    public static string Of(int number) => (uint)number < whole.Length ? whole[number] ??= Write(number) : Write(number);

    /// <summary>1234 is "12.34".</summary>
    public static string OfHundredths(int number) =>
        (uint)number < hundredths.Length ? hundredths[number] ??= WriteHundredths(number) : WriteHundredths(number);

    static string Write(int number) => number.ToString(CultureInfo.InvariantCulture);

    static string WriteHundredths(int number) => (number / 100f).ToString("F2", CultureInfo.CurrentCulture);
}
