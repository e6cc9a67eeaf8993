/*
 * Drives one chest card of the shop: its gold price, its help article and the extras of its kind.
 * The owner calls Show first, which stores the chest type that the price, the article and the
 * click handlers read. ShowFreeChest then switches between the free, video and gold buttons as the
 * timers move. Clicks are bound in OnEnable and released in OnDisable.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Economy;
using Drayline.UI.Components;

namespace Drayline.UI.Windows;

/// <summary>The card of one chest. That of parts has the free chest's pieces, those of trucks the loyalty bar.</summary>
public sealed class UIShopElementChest : Component
{
    readonly CompositeDisposable _bindings = [];
    UIButton _buttonOpenForGold = null!, _buttonDropInfo = null!;

    /// <summary>
    /// The nullable pieces are bound with a null check but used without one in ShowFreeChest and
    /// SetupLoyaltyInfo, so each of those may run only on a card that has its pieces.
    /// </summary>
    UIButton? _buttonOpenForAd = null;
    UIButtonWithNotifications? _buttonOpenForFree = null;
    SceneObject? _timerPanel = null, _freeMark = null, _freeLabel = null;
    UITimerValue? _timerValue = null;

    UIButtonWithNotifications? _loyaltyDetailsButton = null;
    UIProgressBarOnImage? _loyaltyProgressBar = null;
    SceneObject? _loyaltyRewardHighlight = null;
    UICollectibleTruck? _loyaltyTruckPreview = null;

    /// <summary>
    /// The handlers read this at the click, not when they are bound, so they follow the latest
    /// Show.
    /// </summary>
    ChestEnum _chestType;

    public UIButton? ButtonOpenForFree => _buttonOpenForFree;
    public Action? OpenForFreeClickAction { get; set; }
    public Action? OpenForAdClickAction { get; set; }

    static GlobalConfigServerData Prices => ConfigManager.AdditionalConfig.Globals;
    bool IsGold => _chestType == ChestEnum.GoldTruck;

    (int GoldPrice, string Article) Terms => _chestType switch
    {
        ChestEnum.SilverTruck => (Prices.SilverChestPrice, HelpshiftQuestionIds.SilverContainerPublishId),
        ChestEnum.GoldTruck => (Prices.GoldChestPrice, HelpshiftQuestionIds.GoldContainerPublishId),
        _ => (Prices.ItemsChestPrice, HelpshiftQuestionIds.PartsBoxPublishId),
    };

    public void Show(ChestEnum chestType)
    {
        _chestType = chestType;
        _buttonOpenForGold.Text = Terms.GoldPrice.Grouped();
        if (ChestHelper.IsTruckChest(chestType))
            SetupLoyaltyInfo();
    }

    /// <summary>One way to open it is shown, the cheapest.</summary>
    public void ShowFreeChest(int secondsToFree, bool isForVideo)
    {
        // With 0 seconds left the free button shows, with a count of 1. With 40 left the timer
        // shows, beside the video button if isForVideo is set and the gold button if not.
        var isFree = secondsToFree < 1;
        _freeMark!.ActiveSelf = _freeLabel!.ActiveSelf = _buttonOpenForFree!.Object.ActiveSelf = isFree;
        _buttonOpenForFree.NotificationCounter.Count = isFree ? 1 : 0;
        // Not checked against isFree: the caller must pass false while the chest is free, or two
        // buttons would show.
        _buttonOpenForAd!.Object.ActiveSelf = isForVideo;
        _buttonOpenForGold.Object.ActiveSelf = !isFree && !isForVideo;
        _timerPanel!.ActiveSelf = !isFree;
        _timerValue!.SetSeconds(secondsToFree);
    }

    protected override void OnEnable()
    {
        _buttonOpenForGold.WhenClicked(() => MenuEventHelper.OpenChest(_chestType)).AddTo(_bindings);
        _buttonDropInfo.WhenClicked(() => HelpshiftComponent.Instance.onShowSingleFAQ(Terms.Article)).AddTo(_bindings);
        _buttonOpenForFree?.WhenClicked(() => OpenForFreeClickAction?.Invoke()).AddTo(_bindings);
        _buttonOpenForAd?.WhenClicked(() => OpenForAdClickAction?.Invoke()).AddTo(_bindings);
        _loyaltyDetailsButton?.WhenClicked(() => MenuEventHelper.ShowLoyaltyRewardDetailsWindow(IsGold)).AddTo(_bindings);
    }

    protected override void OnDisable() => _bindings.Clear();

    void SetupLoyaltyInfo()
    {
        var (_, next) = LoyaltyExtractDataHelper.GetRewardsConfig(IsGold);
        // Without a next reward the button is hidden and the method ends, so the bar, the count
        // and the truck keep what they had.
        _loyaltyDetailsButton!.Object.ActiveSelf = next is not null;
        if (next is null)
            return;
        var (completed, total) = LoyaltyExtractDataHelper.GetProgressBarValuesRelative(IsGold);
        _loyaltyProgressBar!.SetProgress(completed, total, Translation.Text("Windows/Shop/Loyalty/TapToClaim"));
        _loyaltyDetailsButton.NotificationCounter.Count = LoyaltyExtractDataHelper.GetReadyCount(IsGold);
        _loyaltyRewardHighlight!.ActiveSelf = completed >= total;
        // Index 0 is read directly, so the list needs at least one entry; a null entry leaves the
        // preview unchanged.
        if (LoyaltyExtractDataHelper.GetTrucks(IsGold)[0] is { } truck)
            _loyaltyTruckPreview!.Show(truck);
    }
}
