/*
 * Leads to the windows for profile, accounts, help and consent. Avatar, name and accounts are
 * opened from LocalProfileWindow, which is reached first; the others are called directly.
 */
using Drayline.Core.Events;
using Drayline.UI.Dialogs;

namespace Drayline.Debugging;

sealed class ProfileSamples : WindowSamples
{
    public override Dictionary<string, Func<Task>> Ways => new()
    {
        ["LocalProfileWindow"] = Do(MenuEventHelper.ShowProfileLocalWindow),
        ["ChangeAvatarWindow"] = () => Then("LocalProfileWindow", MenuEventHelper.ShowChangeAvatarWindow),
        ["ChangeNameWindow"] = () => Then("LocalProfileWindow", () => Managers.Windows.GetWindow<ChangeNameWindow>().ChangeName()),
        ["AccountsWindow"] = () => Then("LocalProfileWindow", ShowAccounts),
        ["HelpWindow"] = Do(() => HelpshiftComponent.Instance.onShowFAQClick()),
        ["PlayerProgressConflictWindow"] = Ask(() => Managers.Dialogs.ShowPlayerProgressConflictWindow(
            new LocalPlayerProgress(showConfirm: false), new NewEmptyProgress(), "", "")),
        ["GDPRWindow"] = Ask(() => Managers.Dialogs.ShowGDPR()),
    };

    static void ShowAccounts()
    {
        // Remembered before the login starts, so that there are accounts to choose from, one of
        // them in Cyrillic letters.
        foreach (var name in new[] { "Tarmac Tess", "Ёжик", "Big Walt" })
            new LocalAccount(name).Remember();
        // Not awaited: the way ends while the login is still running, and Reach can go on to look
        // for the window.
        Services.Analytics.FacebookService.FbLogin().RunLogged();
    }
}
