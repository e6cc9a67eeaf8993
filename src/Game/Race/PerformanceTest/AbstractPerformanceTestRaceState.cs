namespace Drayline.Core.States;

/// <summary>A phase of the race that drives itself.</summary>
public abstract class AbstractPerformanceTestRaceState(string step, RaceStatusEnum raceStatus) : RaceState("PerformanceTest-" + step, raceStatus);
