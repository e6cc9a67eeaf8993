using System.Diagnostics.CodeAnalysis;
using System.Text;
using System.Text.RegularExpressions;

namespace Velmora.Utils;

public static partial class StringExtensions
{
    /// <summary>CarTier gives car_tier. Every capital after the first letter gets an underscore: ABC gives a_b_c.</summary>
    public static string ToSnakeCase(this string str)
    {
        var name = new StringBuilder(str.Length + 8);
        foreach (var letter in str)
        {
            if (name.Length > 0 && char.IsUpper(letter))
                name.Append('_');
            name.Append(char.ToLowerInvariant(letter));
        }
        return name.ToString();
    }

    /// <summary>car_tier gives CarTier. Nothing in the game uses it today.</summary>
    public static string ToCamelCase(this string str)
    {
        var name = new StringBuilder(str.Length);
        var isWordStart = true;
        foreach (var letter in str)
        {
            if (letter == '_')
            {
                isWordStart = true;
                continue;
            }
            name.Append(isWordStart ? char.ToUpperInvariant(letter) : letter);
            isWordStart = false;
        }
        return name.ToString();
    }

    public static string Repeat(this string text, int amount) => new StringBuilder().Insert(0, text, amount).ToString();

    /// <summary>
    /// The member with that name or number; anything else is an <see cref="ArgumentException"/>.
    /// Nothing in the game uses it today.
    /// </summary>
    public static T ToEnum<T>(this string str) where T : struct, Enum => Enum.Parse<T>(str);

    /// <summary>Nothing in the game uses it today.</summary>
    public static bool TryGetEnum<T>([NotNullWhen(true)] this string? str, out T val) where T : struct, Enum =>
        Enum.TryParse(str, out val);

    /// <summary>Takes the colour and alpha tags out of a rich text and leaves the others.</summary>
    public static string RemoveColorsAndAlpha(this string text) => ColourOrAlphaTag().Replace(text, "");

    /// <summary>
    /// Gives the characters of a rich text from a position on an alpha, two hexadecimal digits, and moves the position on by
    /// one: dialogs reveal their text letter by letter with it. A position inside a tag moves behind the tag first.
    /// </summary>
    public static string SetOpacity(this string text, string alphaValue, ref int firstCharWithOpacity)
    {
        foreach (var tag in Tag().EnumerateMatches(text))
        {
            if (tag.Index > firstCharWithOpacity)
                break;
            firstCharWithOpacity = Math.Max(firstCharWithOpacity, tag.Index + tag.Length);
        }
        var split = Math.Min(firstCharWithOpacity, text.Length);
        firstCharWithOpacity++;
        return $"{text[..split]}<alpha=#{alphaValue}>{text[split..].RemoveColorsAndAlpha()}</color>";
    }

    public static string SetTransparency(this string text, int firstTransparentChar = 0) =>
        text.SetTransparency(ref firstTransparentChar);

    public static string SetTransparency(this string text, ref int firstTransparentChar) =>
        text.SetOpacity("00", ref firstTransparentChar);

    [GeneratedRegex("</?(color|alpha).*?>")]
    private static partial Regex ColourOrAlphaTag();

    [GeneratedRegex("<.*?>")]
    private static partial Regex Tag();
}
