using Drayline.Core.Events;

namespace Drayline.Core.States;

public sealed class EnterTournamentRewardingState() : ComingState("EnterTournamentRewarding")
{
    protected override void Leave() => MainEventsHelper.ToMainMenu();
}
