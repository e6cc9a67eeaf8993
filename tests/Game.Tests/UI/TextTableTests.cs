/*
 * Reads the static string properties of LocalizationTerms and its nested types by reflection, once
 * in each language of the table, and lists those that yield no real text.
 */
using System.Reflection;
using Drayline.Core;
using Velmora.Engine;
using Velmora.Engine.Texts;

namespace Drayline.Game.Tests.UI;

public class TextTableTests
{
    [Fact]
    public void EveryTermThatCodeReadsIsInTheTableInAllLanguages()
    {
        var table = new LanguageTable(File.ReadAllText(Path.Combine(Velmora.Utils.ContentFolder.Path, "texts/localization.csv"))) { WarnsOfMissingTexts = true };
        Platform.Texts = new Localization("en");
        Platform.Texts.SetTables(table);

        var missing = new List<string>();
        foreach (var language in table.Languages)
        {
            Platform.Texts.CurrentLanguage = language;
            // A property fails if it gives no string, if it gives a path that ends in its own
            // name, as "Buttons/Yes" would for Yes, or if its text begins with "[no ".
            foreach (var group in typeof(LocalizationTerms).GetNestedTypes().Append(typeof(LocalizationTerms)))
                foreach (var term in group.GetProperties(BindingFlags.Public | BindingFlags.Static))
                    if (term.GetValue(null) is not string text || text.Contains('/') && text.EndsWith('/' + term.Name) || text.StartsWith("[no "))
                        missing.Add($"{language}: {group.Name}.{term.Name}");
        }
        Assert.Empty(missing);
    }
}
