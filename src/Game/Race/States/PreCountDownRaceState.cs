namespace Drayline.Core.States;

/// <summary>Everybody waits for the player's foot.</summary>
public sealed class PreCountDownRaceState() : RaceState("PreCountDown", RaceStatusEnum.PreCountDown);
