/*
 * Shows a profile window for as long as the state is active. Entering gives the top panel a back
 * button that returns to the previous state and starts the window without awaiting it; leaving
 * hides the window.
 */
using Drayline.Core.Events;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>The profile of somebody in the standings, over the podium.</summary>
public sealed class TournamentRewardingProfileState() : DraylineState("TournamentRewardingProfileState", isPreviousState: true)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        topPanel.Setup(TopPanelState.BackButton);
        topPanel.SetBackButtonAction(CommonEventsHelper.ReturnToPreviousState);
        TournamentProfileWindow.ShowFor(this).RunLogged();
    }

    protected override void _OnExitInternal()
    {
        Managers.Windows.Hide<TournamentProfileWindow>();
        base._OnExitInternal();
    }
}
