/*
 * Declares the states around the podium as thin subclasses that hand a name and flags to their
 * base. EnterTournamentRewardingState alone adds behaviour: leaving it sends the player to the
 * main menu.
 */
using Drayline.Core.Events;

namespace Drayline.Core.States;

/// <summary>The podium after a tournament.</summary>
public sealed class MainTournamentRewardingState() : MainNestedState("MainTournamentRewarding");

public sealed class EnterTournamentRewardingState() : ComingState("EnterTournamentRewarding")
{
    protected override void _Leave() => MainEventsHelper.ToMainMenu();
}

public sealed class TournamentRewardingProfileState() : ComingState("TournamentRewardingProfileState", isPreviousState: true);
public sealed class TournamentRewardingChangeAvatarState() : ComingState("ChangeAvatarRaceSelectionState", isPreviousState: true);
