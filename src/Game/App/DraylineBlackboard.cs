using Drayline.Config;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>
/// What a transition must hand over and its event does not carry. Written before the transition, read by the state or window
/// after it. Nobody empties the slots: each reader takes what the last writer left.
/// </summary>
public static class DraylineBlackboard
{
    public static CarTierEnum TournamentTierToOpen { get; set; }
    public static bool IsLoyaltyRewardGoldChest { get; set; }
    public static bool LettersForceReturnToHome { get; set; }
    public static string? ProductShopId { get; set; }
    public static Action? AfterPurchaseBeforeReward { get; set; }
    public static Action? AfterPurchaseAfterReward { get; set; }
    public static bool IsBuyIAPReturnToPreviousState { get; set; } = true;
    public static ChestEnum ChestToOpen { get; set; }
    public static LevelTypeEnum RaceToOpen { get; set; }
    public static CarTierEnum TierToOpen { get; set; }
    public static ShopTab TabToOpen { get; set; }
    public static bool IsShowNotEnoughMessage { get; set; }
    public static string? OfferId { get; set; }
    public static CarComponentTypeEnum SelectedCarComponent { get; set; } = CarComponentTypeEnum.BODY;
}
