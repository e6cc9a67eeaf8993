namespace Drayline.Core.States;

public sealed class ChangeAvatarState() : ComingState("Change Avatar Window", isPreviousState: true);
