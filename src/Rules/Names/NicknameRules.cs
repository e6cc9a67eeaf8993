using System.Globalization;
using System.Text.RegularExpressions;

namespace Drayline.Names;

/// <summary>The form of a nickname. Whether its words are fit for others to see is up to <see cref="ForbiddenWords"/>.</summary>
public static partial class NicknameRules
{
    public const string LengthFilter = "^.{3,16}$";

    /// <summary>One character: the letters of the languages that the game speaks, digits, and signs that no text format needs.</summary>
    public const string CharFilter =
        @"^[ !#$&-\*,->@-\[\]_a-z~\u00a1\u00b7\u00bf-\u00d6\u00d8-\u00f6\u00f8-\u0109\u010c-\u0113\u0116-\u011f\u0122-\u0125\u012a\u012b\u012e\u012f\u0131\u0134-\u0137\u0139-\u0148\u014c\u014d\u0150-\u0155\u0158-\u0165\u0168-\u016b\u016e-\u017e\u01cd\u01ce\u0218-\u021b\u02b9\u0301\u0308\u0370-\u0373\u0375-\u0377\u037a-\u037d\u037f\u0384-\u0386\u0388-\u038a\u038c\u038e-\u03a1\u03a3-\u03e1\u03f0-\u045f\u0490\u0491\u04ee\u04ef\u1e9e]$";

    /// <summary>3 to 16 UTF-16 units.</summary>
    public static bool HasRightLength(string nickname) => Length().IsMatch(nickname);

    public static bool IsAllowed(char letter) => Letter().IsMatch([letter]);

    /// <summary>Blanks, and accents without a letter below them, leave the door empty.</summary>
    public static bool CanBeSeen(string nickname) => nickname.Any(static letter => char.GetUnicodeCategory(letter) is not
        (UnicodeCategory.SpaceSeparator or UnicodeCategory.NonSpacingMark or UnicodeCategory.ModifierLetter or UnicodeCategory.ModifierSymbol));

    public static bool IsName(string nickname) => HasRightLength(nickname) && nickname.All(IsAllowed) && CanBeSeen(nickname);

    [GeneratedRegex(LengthFilter)]
    private static partial Regex Length();

    [GeneratedRegex(CharFilter)]
    private static partial Regex Letter();
}
