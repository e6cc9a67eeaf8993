namespace Drayline.Core.States;

/// <summary>A state that stands for a phase of the race, and tells the track so.</summary>
public abstract class RaceState(string name, RaceStatusEnum raceStatus, bool isPreviousState = false)
    : DraylineState(name, isPreviousState)
{
    public RaceStatusEnum RaceStatus { get; } = raceStatus;

    protected static IGameWindow _GameWindow => RaceLinks.Screens.GameWindow;

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        if (RaceSceneController.Instance is { } race)
            race.RaceStatus.Value = RaceStatus;
    }
}
