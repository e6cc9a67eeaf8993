namespace Velmora.Engine.Texts;

/// <summary>
/// Every text the player reads, by its term: a path such as "Windows/Settings/Title". Where several tables know a term, the
/// first of them counts.
/// </summary>
public interface ILocalization
{
    /// <summary>The names of the languages, as the tables write them: "English", "Russian".</summary>
    IReadOnlyList<string> Languages { get; }

    string CurrentLanguage { get; set; }

    /// <summary>The language of the computer, or the first one when no table has it.</summary>
    string DeviceLanguage { get; }

    /// <summary>All texts are to be written again: another language, another table.</summary>
    event Action? TextsChanged;

    bool Has(string term);

    /// <summary>
    /// The text in the current language. One that is missing there comes from another language, or as a warning when the table
    /// wants that; an unknown term is its own text.
    /// </summary>
    string Translate(string term);

    /// <summary>The tables in force, the one that counts most first.</summary>
    IReadOnlyList<LanguageTable> Tables { get; }

    void SetTables(params IEnumerable<LanguageTable> tables);
}
