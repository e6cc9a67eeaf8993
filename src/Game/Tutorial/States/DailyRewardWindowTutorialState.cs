namespace Drayline.Core.States;

public sealed class DailyRewardWindowTutorialState() : ComingTutorialState("DailyRewardWindowTutorialState");
