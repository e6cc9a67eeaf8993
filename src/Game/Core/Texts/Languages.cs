using System.Globalization;
using System.Text;
using Velmora.Engine.Resources;
using Velmora.Engine.Texts;

namespace Drayline.UI;

/// <summary>Remembers the player's language from one start to the next.</summary>
public static class Languages
{
    const string Key = "Language";

    static (string? Language, NumberFormatInfo Format) _numbers;

    /// <summary>The separators of the player's language, in signs that the fonts have.</summary>
    public static NumberFormatInfo Numbers
    {
        get
        {
            if (_numbers.Language == Platform.Texts.CurrentLanguage)
                return _numbers.Format;
            var own = Culture.NumberFormat;
            _numbers = (Platform.Texts.CurrentLanguage, new NumberFormatInfo
            {
                NumberDecimalSeparator = own.NumberDecimalSeparator,
                NumberGroupSeparator = string.IsNullOrWhiteSpace(own.NumberGroupSeparator) ? "\u00a0" : own.NumberGroupSeparator,
            });
            return _numbers.Format;
        }
    }

    /// <summary>How the player's language writes dates.</summary>
    public static CultureInfo Culture =>
        CultureInfo.GetCultures(CultureTypes.AllCultures).FirstOrDefault(static culture => culture.EnglishName == Platform.Texts.CurrentLanguage)
        ?? CultureInfo.InvariantCulture;

    /// <summary>A language as those call it who speak it, so that they find it while the game speaks another.</summary>
    public static string OwnName(string language) => language switch
    {
        "German" => "Deutsch",
        "French" => "Français",
        "Spanish" => "Español",
        "Portuguese (Brazil)" => "Português",
        "Polish" => "Polski",
        "Russian" => "Русский",
        _ => language,
    };

    public static void Choose(string language)
    {
        Platform.Texts.CurrentLanguage = language;
        Platform.Store.Write(Key, language);
        Platform.Store.Flush();
    }

    /// <summary>The texts that come with the game, for all that is said before the server sends its own.</summary>
    public static void LoadShipped() => Platform.Texts.SetTables(ContentFile.Read(
        Path.Combine(Platform.Content.Folder, "texts", "localization.csv"), static bytes => new LanguageTable(Encoding.UTF8.GetString(bytes))));

    /// <summary>Takes up the language of the last time; without one the computer's counts.</summary>
    public static void Restore()
    {
        if (Platform.Store.Read(Key) is { } language && Platform.Texts.Languages.Contains(language))
            Platform.Texts.CurrentLanguage = language;
    }
}
