namespace Drayline.Core.States;

public sealed class ChallengeMenuState() : ComingState("Challenge Menu");
