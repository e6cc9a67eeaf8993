using Drayline.Core.Events;
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

public sealed class PartSetupWindowState() : DraylineState("PartSetupWindowState")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        SetUp().RunLogged();
    }

    protected override void _OnExitInternal()
    {
        Managers.Windows.HideAsync<PartSetupWindow>().RunLogged();
        base._OnExitInternal();
    }

    async Task SetUp()
    {
        var window = Managers.Windows.Show<PartSetupWindow>(priority: WindowPriority.Dialogs);
        var (_, isChanged) = await window.ShowSetup().SuppressThrow();
        if (isChanged)
            MenuEventHelper.SuccessfulPartSetup();
        else
            Finish(false);
    }
}
