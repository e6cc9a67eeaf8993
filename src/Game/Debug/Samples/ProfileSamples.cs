using Drayline.Core.Events;
using Drayline.UI.Dialogs;

namespace Drayline.Debugging;

sealed class ProfileSamples : WindowSamples
{
    public override Dictionary<string, Func<Task>> Ways => new()
    {
        ["LocalProfileWindow"] = Do(MenuEventHelper.ShowProfileLocalWindow),
        ["PlayerProgressConflictWindow"] = Ask(() => Managers.Dialogs.ShowPlayerProgressConflictWindow(
            new LocalPlayerProgress(showConfirm: false), new NewEmptyProgress(), "", "")),
        ["GDPRWindow"] = Ask(() => Managers.Dialogs.ShowGDPR()),
    };
}
