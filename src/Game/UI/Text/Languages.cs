using System.Globalization;

namespace Drayline.UI;

/// <summary>Remembers the player's language from one start to the next.</summary>
public static class Languages
{
    const string Key = "Language";

    /// <summary>How the player's language writes dates and numbers.</summary>
    public static CultureInfo Culture =>
        CultureInfo.GetCultures(CultureTypes.AllCultures).FirstOrDefault(static culture => culture.EnglishName == Platform.Texts.CurrentLanguage)
        ?? CultureInfo.InvariantCulture;

    public static void Choose(string language)
    {
        Platform.Texts.CurrentLanguage = language;
        Platform.Store.Write(Key, language);
        Platform.Store.Flush();
    }

    /// <summary>Takes up the language of the last time; without one the computer's counts.</summary>
    public static void Restore()
    {
        if (Platform.Store.Read(Key) is { Length: > 0 } language)
            Platform.Texts.CurrentLanguage = language;
    }
}
