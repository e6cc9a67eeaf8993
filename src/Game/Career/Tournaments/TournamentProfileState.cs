/*
 * Opens the profile window on entering and hides it on leaving, with a back button that returns to
 * the previous state.
 */
using Drayline.Core.Events;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>The profile of somebody in the standings, over the race map.</summary>
public sealed class TournamentProfileState() : AbstractRaceSelectionState("TournamentProfileWindow", isPreviousState: true)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        SetTopPanelState(TopPanelState.BackButton);
        SetBackButtonAction(CommonEventsHelper.ReturnToPreviousState);
        // Not awaited: the fetch outlasts this method, so ShowFor itself checks that the state is
        // still current.
        TournamentProfileWindow.ShowFor(this).RunLogged();
    }

    protected override void _OnExitInternal()
    {
        Managers.Windows.Hide<TournamentProfileWindow>();
        ResetTopPanelState();
        ResetBackButtonAction();
        base._OnExitInternal();
    }
}
