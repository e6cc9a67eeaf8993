/*
 * Fills its list with one button per language at each activation, and leads back to the settings.
 */
using Drayline.Core.Events;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>All languages of the tables, as buttons.</summary>
public sealed class LanguageSelectWindow : Window
{
    RectTransform _languages = null!;

    protected override void OnActivate()
    {
        base.OnActivate();
        // Assigning Language is what gives a button its text and its mark.
        CollectionInstantiator.Update<ButtonLanguage, string>(_languages, Platform.Texts.Languages, static (button, language) => button.Language = language);
    }

    public override bool OnBackKey()
    {
        MenuEventHelper.ShowSettingsWindow();
        return true;
    }
}
