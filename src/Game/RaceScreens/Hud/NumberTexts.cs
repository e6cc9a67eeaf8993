using System.Globalization;

namespace Drayline.UI;

/// <summary>The texts of small numbers, made before the first race: the dials write new ones in every frame.</summary>
public static class NumberTexts
{
    const int Count = 10_000;

    static readonly string[] _whole = [.. Enumerable.Range(0, Count).Select(Write)];
    static string[] _hundredths = [];
    static string? _decimalSeparator;

    public static string Of(int number) => (uint)number < Count ? _whole[number] : Write(number);

    /// <summary>1234 is "12.34".</summary>
    public static string OfHundredths(int number)
    {
        if (_decimalSeparator != Languages.Numbers.NumberDecimalSeparator)
            (_decimalSeparator, _hundredths) = (Languages.Numbers.NumberDecimalSeparator, [.. Enumerable.Range(0, Count).Select(WriteHundredths)]);
        return (uint)number < Count ? _hundredths[number] : WriteHundredths(number);
    }

    static string Write(int number) => number.ToString(CultureInfo.InvariantCulture);

    static string WriteHundredths(int number) => (number / 100f).ToString("F2", Languages.Numbers);
}
