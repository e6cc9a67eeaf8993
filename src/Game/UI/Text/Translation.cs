using Velmora.Engine.Texts;

namespace Drayline.Core;

/// <summary>Short ways to the texts of the current language.</summary>
public static class Translation
{
    public static string Text(string term) => Platform.Texts.Translate(term);

    /// <param name="parameters">What {0}, {1} ... in the text stand for.</param>
    public static string Text(string term, params IReadOnlyList<object?> parameters) => Platform.Texts.Translate(term, parameters);
}
