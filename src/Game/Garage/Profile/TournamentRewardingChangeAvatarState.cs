/*
 * Shows the avatar editor with a back button in the top bar, and takes both away on leaving.
 */
using Drayline.Core.Events;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>The avatar editor above the podium.</summary>
public sealed class TournamentRewardingChangeAvatarState() : DraylineState("ChangeAvatarRaceSelectionState", isPreviousState: true)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        // The bar may be up already from the state below, and is then only set up anew.
        if (!topPanel.IsShowing)
            Managers.Windows.Show(topPanel);
        topPanel.Setup(TopPanelState.BackButton);
        topPanel.SetBackButtonAction(CommonEventsHelper.ReturnToPreviousState);
        Managers.Windows.Show<ChangeAvatarWindow>();
    }

    protected override void _OnExitInternal()
    {
        Managers.Windows.Hide<ChangeAvatarWindow>();
        // Only the back action is removed; the bar itself stays, and if there is none nothing
        // happens.
        Managers.Windows.FindWindow<TopPanel>()?.SetBackButtonAction(null);
        base._OnExitInternal();
    }
}
