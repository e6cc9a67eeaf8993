namespace Drayline.Core.States;

public sealed class DailyRewardState() : ComingState("DailyRewardState");
