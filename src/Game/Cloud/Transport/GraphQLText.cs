using System.Globalization;
using System.Text;

namespace AWS;

/// <summary>Texts inside a GraphQL document.</summary>
public static class GraphQLText
{
    /// <summary>
    /// A string value that reads back to exactly this text. Besides what must be escaped in any string, it escapes what the
    /// request would change on its way: backquotes, "#" and all white space but single blanks.
    /// </summary>
    public static string Quote(string? text)
    {
        var quoted = new StringBuilder("\"");
        var previous = '\0';
        foreach (var character in text ?? "")
        {
            if (character is '"' or '\\')
                quoted.Append('\\').Append(character);
            else if (character is '`' or '#' || char.IsControl(character)
                || (char.IsWhiteSpace(character) && (character != ' ' || previous == ' ')))
                quoted.Append(CultureInfo.InvariantCulture, $"\\u{(int)character:x4}");
            else
                quoted.Append(character);
            previous = character;
        }
        return quoted.Append('"').ToString();
    }
}
