/*
 * Puts the avatar editor over the race selection and lends the top bar a back button that leads to
 * the previous state.
 */
using Drayline.Core.Events;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>The avatar editor above the map, from the player's own profile in a tournament.</summary>
public sealed class ChangeAvatarRaceSelectionState() : AbstractRaceSelectionState("ChangeAvatarRaceSelectionState", isPreviousState: true)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        SetTopPanelState(TopPanelState.BackButton);
        SetBackButtonAction(CommonEventsHelper.ReturnToPreviousState);
        Managers.Windows.Show<ChangeAvatarWindow>();
    }

    protected override void _OnExitInternal()
    {
        // Leaving undoes the entry: the window and the bar's settings go before the base state
        // ends.
        Managers.Windows.Hide<ChangeAvatarWindow>();
        ResetTopPanelState();
        ResetBackButtonAction();
        base._OnExitInternal();
    }
}
