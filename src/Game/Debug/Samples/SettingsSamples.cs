/*
 * Leads to the settings by their menu event, and to the choice of language from the settings
 * window.
 */
using Drayline.Core.Events;

namespace Drayline.Debugging;

sealed class SettingsSamples : WindowSamples
{
    public override Dictionary<string, Func<Task>> Ways => new()
    {
        ["SettingsWindow"] = Do(MenuEventHelper.ShowSettingsWindow),
        ["LanguageSelectWindow"] = () => Then("SettingsWindow", MenuEventHelper.ShowLanguageSelectWindow),
    };
}
