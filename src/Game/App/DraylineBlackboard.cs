using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Server;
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
    public static BuyUpgradeEvent? BuyUpgradeEvent { get; set; }
    public static SpecialDeliveryEvent? SpecialDeliveryEvent { get; set; }
    public static DailyTournamentPlayer? DailyTournamentPlayer { get; set; }

    /// <summary>The new truck that drives in.</summary>
    public static CarModel? PreviewCarModel { get; set; }

    /// <summary>The one delivery to take; none: all that have arrived.</summary>
    public static CarModel? ShowConcreteTruck { get; set; }
    public static (CarModel? Car, CarComponentTypeEnum Component)? ShowConcreteUpgrade { get; set; }

    /// <summary>The reward of a new rank could not be paid; the next visit to the garage tries again.</summary>
    public static bool HasRankRewardFailed { get; set; }

    /// <summary>A claim of arrived goods has failed; the next visit to the garage tries again.</summary>
    public static bool HasClaimFailed { get; set; }
}
