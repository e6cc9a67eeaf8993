namespace Drayline.Core.States;

public sealed class RouletteChallengesWindowState() : ComingState("RouletteChallenges", isPreviousState: true);
