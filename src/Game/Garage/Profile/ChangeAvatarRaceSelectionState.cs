namespace Drayline.Core.States;

public sealed class ChangeAvatarRaceSelectionState() : ComingState("ChangeAvatarRaceSelectionState", isPreviousState: true);
