using Velmora.Engine.Texts;

namespace Drayline.Core;

/// <summary>
/// The one way from a term to its text in the current language. <see cref="LocalizationTerms"/> names the terms that many read.
/// </summary>
public static class Translation
{
    public static string Text(string term) => Platform.Texts.Translate(term);

    /// <param name="parameters">What {0}, {1} ... in the text stand for.</param>
    public static string Text(string term, params IReadOnlyList<object?> parameters) => Platform.Texts.Translate(term, parameters);

    /// <param name="parameters">What {Reward}, {Price} ... in the text stand for.</param>
    public static string Text(string term, IReadOnlyDictionary<string, string> parameters) => Platform.Texts.Translate(term, parameters);

    /// <summary>For a term that is put together from data, and so may be missing from the table.</summary>
    public static string? TextOrNone(string term) => Platform.Texts.Has(term) ? Text(term) : null;

    /// <summary>Another language or another table: all texts are to be read again.</summary>
    public static Observable<Unit> Changed =>
        Observable.FromEvent(static read => Platform.Texts.TextsChanged += read, static read => Platform.Texts.TextsChanged -= read);
}
