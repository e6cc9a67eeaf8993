namespace Drayline.Core.States;

/// <summary>The map with the races of all tiers.</summary>
public sealed class RaceSelectionState() : ComingState("RaceSelectionState");

public sealed class InitRaceSelectionState() : DraylineState("InitRaceSelectionState")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        Finish();
    }
}

public sealed class StartCareerRaceState() : ComingState("StartCareerRaceState");
public sealed class StartLadderRaceState() : ComingState("StartLadderRaceState");
public sealed class StartSeriesRaceState() : ComingState("StartSeriesRaceState");
public sealed class StartDailyRaceState() : ComingState("StartDailyRaceState");
public sealed class StartTournamentRaceState() : ComingState("StartTournamentRaceState");
public sealed class StartZorereRadu2021RaceState() : ComingState("StartZorereRadu2021RaceState");
public sealed class TournamentProfileState() : ComingState("TournamentProfileWindow", isPreviousState: true);
public sealed class ChangeAvatarRaceSelectionState() : ComingState("ChangeAvatarRaceSelectionState", isPreviousState: true);
