/*
 * Walks through the profile and the help by pressing real controls with the TimedHand it is given.
 * Each step names a control that must become pressable before the step is over, often the one that
 * the next step presses. The two walks are reached through a table of names and functions, and
 * both finish by waiting for the home path of GarageWalks.
 */
namespace Drayline.Bench.Menus;

/// <summary>The ways through the player's own things and the help.</summary>
static class ProfileWalks
{
    const string Name = "LocalProfileWindow/_buttonChangeName", Support = "SettingsWindow/_buttonSupport";

    public static readonly (string Name, Func<TimedHand, Task> Walk)[] All = [("profile", Profile), ("help", Help)];

    static async Task Profile(TimedHand hand)
    {
        await hand.Click("profile", "TopPanel/_buttonProfile", Name);
        await hand.Click("avatar editor", "LocalProfileWindow/_buttonChangeAvatar", "ChangeAvatarWindow/avatar_free_2");
        await hand.Click("another face", "ChangeAvatarWindow/avatar_free_2", "ChangeAvatarWindow/_buttonApplyChanges");
        await hand.Click("wear it", "ChangeAvatarWindow/_buttonApplyChanges", Name);
        await hand.Click("name", Name, "ChangeNameWindow/_buttonCancel");
        // The back key closes the name window here; its cancel button served only as the sign that
        // the window was open.
        await hand.Back("keep the name", Name);
        await hand.Click("accounts", "LocalProfileWindow/_buttonSignInFacebook", "AccountsWindow/_buttonCancel");
        await hand.Back("no account", Name);
        await hand.Back("home from the profile", GarageWalks.Home);
    }

    static async Task Help(TimedHand hand)
    {
        await hand.Click("settings", "TopPanel/_buttonSettings", Support);
        await hand.Click("help", Support, "HelpWindow/_buttonClose");
        await hand.Click("the articles", "HelpWindow/_articlesTab", "HelpWindow/244");
        await hand.Back("close the help", Support);
        await hand.Back("home from the settings", GarageWalks.Home);
    }
}
