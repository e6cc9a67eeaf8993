/*
 * Sets up the three chest cards and keeps the parts card in step with the free timer, the video
 * timer and the readiness of ads. OnEnable gives the parts card its click actions, shows the cards
 * and subscribes to the combined streams. Each change then runs UpdateFreeChestTimer, which
 * decides whether a video is offered.
 */
using Drayline.Ads;
using Drayline.Config;
using Drayline.Core.Events;
using Helpers;

namespace Drayline.UI.Windows;

/// <summary>The three chests. That with parts is free now and then, and in between a video may open it.</summary>
public sealed class UIShopSectionChests : AbstractShopSection
{
    readonly CompositeDisposable _bindings = [];
    UIShopElementChest _chestParts = null!, _chestSilver = null!, _chestGold = null!;
    UIButton _buttonInside = null!;
    SceneObject _videoHint = null!;

    public override ShopTab Tab => ShopTab.Chest;
    public UIButton FreeChestButton => _chestParts.ButtonOpenForFree!;

    protected override void OnEnable()
    {
        _chestParts.OpenForFreeClickAction = static () => MenuEventHelper.OpenChest(ChestEnum.Free);
        _chestParts.OpenForAdClickAction = WatchAdForChest;
        _chestParts.Show(ChestEnum.Parts);
        _chestSilver.Show(ChestEnum.SilverTruck);
        _chestGold.Show(ChestEnum.GoldTruck);

        _buttonInside.WhenClicked(static () => HelpshiftComponent.Instance.onShowSingleFAQ(HelpshiftQuestionIds.PartsBoxPublishId)).AddTo(_bindings);

        var player = Managers.Player;
        // The value of the third stream is dropped: it is there to run the update again when ad
        // readiness changes, and the update asks AdHandler itself.
        Observable.CombineLatest(player.SecondsToNextFreeChest, player.SecondsToNextAdChest, AdHelper.GetAdReadyReactive().AddTo(_bindings),
                static (free, ad, _) => (free, ad))
            .Subscribe(wait => UpdateFreeChestTimer(wait.free, wait.ad)).AddTo(_bindings);
    }

    protected override void OnDisable() => _bindings.Clear();

    void UpdateFreeChestTimer(int secondsToFree, int secondsToAd)
    {
        var isFree = secondsToFree < 1;
        // Excluding isFree keeps ShowFreeChest to one button: 0 and 0 seconds give the free one,
        // 300 and 0 the video if an ad is ready and the test allows it.
        var isForVideo = !isFree && secondsToAd < 1 && AdHandler.IsAdsChestReady && !ConfigManager.AdditionalConfig.ABTests.AdChestDisable;
        _chestParts.ShowFreeChest(secondsToFree, isForVideo);
        _videoHint.ActiveSelf = isForVideo;
    }

    static void WatchAdForChest() => AdHelper.ShowWithBlocker(AdHandler.ShowChestAd, static _ => MenuEventHelper.OpenChest(ChestEnum.Ad));
}
