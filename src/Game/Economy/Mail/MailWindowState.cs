namespace Drayline.Core.States;

public sealed class MailWindowState() : ComingState("MailWindowState", isPreviousState: true);
