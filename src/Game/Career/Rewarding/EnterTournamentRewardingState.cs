/*
 * Clears the top panel and its back action on each entry, then opens the podium's window for the
 * tier noted on the blackboard.
 */
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Shows the podium's window, which stays while the player looks at a profile.</summary>
public sealed class EnterTournamentRewardingState() : DraylineState("EnterTournamentRewarding")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        topPanel.Setup(TopPanelState.None);
        topPanel.SetBackButtonAction(null);
        var window = Managers.Windows.GetWindow<TournamentRewardingWindow>();
        // On a return from a profile the window is still open and keeps its tier.
        if (window.IsShowing)
            return;
        // Set before Show, so the window knows its tier when it opens.
        window.TierToOpen = DraylineBlackboard.TournamentTierToOpen;
        Managers.Windows.Show(window);
    }
}
