/*
 * Looks up texts by term in an ordered list of tables, in the chosen language or else the
 * device's. SetTables fills the tables and derives Languages and DeviceLanguage from them; before
 * that, Translate can only return the term itself. TextsChanged is raised after new tables and
 * after a change of language, so that shown texts can be read again.
 */
using System.Globalization;

namespace Velmora.Engine.Texts;

/// <inheritdoc/>
/// <param name="deviceLanguage">The code of the computer's language, such as "en".</param>
public sealed class Localization(string deviceLanguage) : ILocalization
{
    List<LanguageTable> tables = [];
    string? currentLanguage;

    public event Action? TextsChanged;

    public IReadOnlyList<LanguageTable> Tables => tables;
    public IReadOnlyList<string> Languages { get; private set; } = [];

    public string DeviceLanguage { get; private set; } = "English";

    public string CurrentLanguage
    {
        get => currentLanguage ?? DeviceLanguage;
        set
        {
            // Compares the language in effect, not the stored choice: picking "English" while
            // DeviceLanguage already gives "English" is stored but raises nothing.
            var before = CurrentLanguage;
            currentLanguage = value;
            if (before != value)
                TextsChanged?.Invoke();
        }
    }

    public void SetTables(params IEnumerable<LanguageTable> newTables)
    {
        tables = [.. newTables];
        Languages = [.. tables.SelectMany(table => table.Languages).Distinct()];
        // Has to follow Languages, which it searches.
        DeviceLanguage = FindDeviceLanguage();
        TextsChanged?.Invoke();
    }

    public bool Has(string term) => tables.Exists(table => table.Has(term));

    public string Translate(string term)
    {
        var language = CurrentLanguage;
        // The first table that has a text wins, so the order given to SetTables decides.
        foreach (var table in tables)
            if (table.Find(term, language) is { } text)
                return text;
        return term;
    }

    string FindDeviceLanguage()
    {
        // "Portuguese" finds "Portuguese (Brazil)", and the other way round.
        var name = FirstWord(EnglishName(deviceLanguage));
        // Without a match the first listed language serves, and "English" if the tables list none.
        return Languages.FirstOrDefault(language => FirstWord(language) == name) ?? Languages.FirstOrDefault() ?? "English";
    }

    static string EnglishName(string code)
    {
        try
        {
            return CultureInfo.GetCultureInfo(code).EnglishName;
        }
        catch (CultureNotFoundException)
        {
            return "English";
        }
    }

    static string FirstWord(string name) => name.Split(' ', 2)[0];
}
