/*
 * Adds only a name and the previous-state mark to ComingState.
 */
namespace Drayline.Core.States;

public sealed class LoyaltyRewardDetailsState() : ComingState("LoyaltyRewardDetailsWindow", isPreviousState: true);
