using System.Runtime.CompilerServices;
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Server;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>
/// What a transition must hand over and its event does not carry. Written before the transition, read by the state or window
/// after it. Whoever carries out a request, such as a purchase, takes it out, so that it is done once; the rest stays until it is
/// written anew.
/// </summary>
public static class DraylineBlackboard
{
    static readonly PerHost<Dictionary<string, object?>> _slots = new(static () => []);

    public static CarTierEnum TournamentTierToOpen { get => Get<CarTierEnum>(); set => Set(value); }
    public static bool IsLoyaltyRewardGoldChest { get => Get<bool>(); set => Set(value); }
    public static ILetter? LetterToShow { get => Get<ILetter?>(); set => Set(value); }
    public static bool LettersForceReturnToHome { get => Get<bool>(); set => Set(value); }
    public static string? ProductShopId { get => Get<string?>(); set => Set(value); }
    public static Action? AfterPurchaseBeforeReward { get => Get<Action?>(); set => Set(value); }
    public static Action? AfterPurchaseAfterReward { get => Get<Action?>(); set => Set(value); }
    public static bool IsBuyIAPReturnToPreviousState { get => Get(true); set => Set(value); }
    public static ChestEnum ChestToOpen { get => Get<ChestEnum>(); set => Set(value); }
    public static LevelTypeEnum RaceToOpen { get => Get<LevelTypeEnum>(); set => Set(value); }
    public static CarTierEnum TierToOpen { get => Get<CarTierEnum>(); set => Set(value); }
    public static ShopTab TabToOpen { get => Get<ShopTab>(); set => Set(value); }
    public static bool IsShowNotEnoughMessage { get => Get<bool>(); set => Set(value); }
    public static string? OfferId { get => Get<string?>(); set => Set(value); }
    public static CarComponentTypeEnum SelectedCarComponent { get => Get(CarComponentTypeEnum.BODY); set => Set(value); }
    public static BuyUpgradeEvent? BuyUpgradeEvent { get => Get<BuyUpgradeEvent?>(); set => Set(value); }
    public static SpecialDeliveryEvent? SpecialDeliveryEvent { get => Get<SpecialDeliveryEvent?>(); set => Set(value); }
    public static DailyTournamentPlayer? DailyTournamentPlayer { get => Get<DailyTournamentPlayer?>(); set => Set(value); }

    /// <summary>The new truck that drives in.</summary>
    public static CarModel? PreviewCarModel { get => Get<CarModel?>(); set => Set(value); }

    /// <summary>The one delivery to take; none: all that have arrived.</summary>
    public static CarModel? ShowConcreteTruck { get => Get<CarModel?>(); set => Set(value); }
    public static (CarModel? Car, CarComponentTypeEnum Component)? ShowConcreteUpgrade { get => Get<(CarModel? Car, CarComponentTypeEnum Component)?>(); set => Set(value); }

    /// <summary>The reward of a new rank could not be paid; the next visit to the garage tries again.</summary>
    public static bool HasRankRewardFailed { get => Get<bool>(); set => Set(value); }

    /// <summary>A claim of arrived goods has failed; the next visit to the garage tries again.</summary>
    public static bool HasClaimFailed { get => Get<bool>(); set => Set(value); }

    static T Get<T>(T atFirst = default!, [CallerMemberName] string slot = "") =>
        _slots.Value.TryGetValue(slot, out var value) ? (T)value! : atFirst;

    static void Set<T>(T value, [CallerMemberName] string slot = "") => _slots.Value[slot] = value;
}
