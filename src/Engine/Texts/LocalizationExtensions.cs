/*
 * Adds parameters to translated texts: the term is looked up first, then its placeholders are
 * replaced one after another.
 */
namespace Velmora.Engine.Texts;

public static class LocalizationExtensions
{
    /// <summary>A text with its parameters filled in: {Reward} by name, {0} by place.</summary>
    public static string Translate(this ILocalization texts, string term, IReadOnlyDictionary<string, string> parameters) =>
        FillIn(texts.Translate(term), parameters);

    public static string Translate(this ILocalization texts, string term, params IReadOnlyList<object?> parameters)
    {
        var text = texts.Translate(term);
        // Doubled braces stand for literal ones, so i = 0 looks for "{0}". A null parameter
        // removes its placeholder.
        for (var i = 0; i < parameters.Count; i++)
            text = text.Replace($"{{{i}}}", parameters[i]?.ToString());
        return text;
    }

    public static string FillIn(string text, IReadOnlyDictionary<string, string> parameters)
    {
        foreach (var (name, value) in parameters)
            text = text.Replace($"{{{name}}}", value);
        return text;
    }
}
