using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Store.Deliveries;
using Drayline.UI.Windows;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// Sells one product: for gold at once, or for cash with a delivery, whose way it shows afterwards. What no money buys shows where it
/// can be won instead.
/// </summary>
public sealed class UIPurchaseBlock : Component
{
    SceneObject _panelPurchaseButtons = null!, _offerGold = null!, _offerCash = null!, _panelDelivery = null!;
    SceneObject? _panelPurchaseWithDelivery = null, _panelEvent = null, _panelHighStakes = null, _panelShopContainer = null;
    UIButton _buttonBuyForGold = null!, _buttonBuyForCash = null!, _buttonDelivery = null!;
    UIButton? _buttonEvent = null, _buttonHighStakesRace = null, _buttonHighStakesHint = null, _buttonContainerShop = null, _buttonContainerInfo = null;
    UITimerValue _timerDelivery = null!;
    Localized? _deliveryTime = null, _paramHighStakesUnlock = null;

    readonly Value<IDeliveryPurchasesHandler?> _handler = new(null);
    readonly SerialDisposable _deliveryDisposable = new();
    readonly CompositeDisposable _bindings = [];
    bool _comesAtOnce;

    public UIButton ButtonBuyForGold => _buttonBuyForGold;
    public UIButton ButtonBuyForCash => _buttonBuyForCash;
    public UIButton ButtonDeliver => _buttonDelivery;

    /// <summary>With which the keyboard begins: gold is the dearer way, and what is not sold has a way to where it can be won.</summary>
    public UIButton? MainButton => Array.Find(
        [_buttonBuyForCash, _buttonBuyForGold, _buttonDelivery, _buttonEvent, _buttonHighStakesRace, _buttonHighStakesHint, _buttonContainerShop],
        static button => button is { IsRunning: true });

    /// <summary>Terms that stand before and after the remaining time.</summary>
    public string TimerDeliveryPrefix { get; set; } = "Labels/Arrives";
    public string TimerDeliveryPostfix { get; set; } = "";

    /// <summary>How long an order is on its way; what takes no time comes at once for cash, too.</summary>
    public TimeSpan DeliveryTime
    {
        set
        {
            _comesAtOnce = value == TimeSpan.Zero;
            _deliveryTime?.Term = value > TimeSpan.Zero ? "Labels/DeliveryTime" : "Labels/AtOnce";
            _deliveryTime?.SetParameters(TextFormatHelper.GetDuration(value));
        }
    }

    /// <summary>Where a truck of the store comes from.</summary>
    public TruckStoreConfigServerData TruckData
    {
        set
        {
            var isSold = value.CanBuyForCurrency;
            Show(_panelPurchaseWithDelivery, isSold);
            Show(_panelEvent, !isSold && value.IsEventTruck);
            Show(_panelHighStakes, !isSold && value.IsHighStakesTruck);
            Show(_panelShopContainer, !isSold && !value.IsEventTruck && !value.IsHighStakesTruck);
        }
    }

    public void Set(IDeliveryPurchasesHandler newHandler) => _handler.Value = newHandler;

    protected override void OnEnable()
    {
        _buttonBuyForGold?.WhenClicked(() => Purchase(forGold: true)).AddTo(_bindings);
        _buttonBuyForCash?.WhenClicked(() => Purchase(forGold: false)).AddTo(_bindings);
        _buttonDelivery?.WhenClicked(ShowSpecialDelivery).AddTo(_bindings);
        _buttonEvent?.WhenClicked(ShowRoulette).AddTo(_bindings);
        _buttonHighStakesRace?.WhenClicked(ShowDailyRaceOnMap).AddTo(_bindings);
        _buttonHighStakesHint?.WhenClicked(ShowDailyRaceOnMap).AddTo(_bindings);
        _buttonContainerShop?.WhenClicked(MenuEventHelper.ShowShopChestTab).AddTo(_bindings);
        if (_buttonEvent is not null)
            _bindings.Add(Managers.Player.Roulette.State.Subscribe(state => _buttonEvent.Object.ActiveSelf = state != EventState.Completed));
        _buttonContainerInfo?.WhenClicked(static () => HelpshiftComponent.Instance.onShowSingleFAQ(HelpshiftQuestionIds.SilverContainerPublishId))
            .AddTo(_bindings);
        if (_paramHighStakesUnlock is not null)
            _bindings.Add(Managers.Player.DailyRaceModel.IsUnlocked.Subscribe(ShowDailyRace));
        _bindings.Add(_handler.Subscribe(ShowProduct));
    }

    protected override void OnDisable()
    {
        _bindings.Clear();
        _deliveryDisposable.Disposable = null;
    }

    protected override void OnDestroy()
    {
        _bindings.Dispose();
        _deliveryDisposable.Dispose();
        _handler.Dispose();
    }

    static void Show(SceneObject? panel, bool isShown)
    {
        if (panel is not null)
            panel.ActiveSelf = isShown;
    }

    static void ShowRoulette()
    {
        if (Managers.Player.Roulette.State.CurrentValue == EventState.Active)
            MainEventsHelper.ToMainMenuAndTriggerEvent<RouletteEvent>();
        else
            MainEventsHelper.ToMainMenuAndTriggerEvent<RouletteBannerEvent>();
    }

    static void ShowDailyRaceOnMap() => MainEventsHelper.ToMainMenuAndShowRace(LevelTypeEnum.DailyBattle, CarTierEnum.UNKNOWN);

    /// <summary>The way to the daily race, or who stands in it.</summary>
    void ShowDailyRace(bool isUnlocked)
    {
        Show(_buttonHighStakesRace?.Object, isUnlocked);
        Show(_buttonHighStakesHint?.Object, !isUnlocked);
        _paramHighStakesUnlock!.Object.ActiveSelf = !isUnlocked;
        _paramHighStakesUnlock.SetParameter("RacerName", Translation.Text(Managers.Player.DailyRaceModel.UnlockRacerNameTerm));
    }

    void ShowProduct(IDeliveryPurchasesHandler? seller)
    {
        if (seller is null)
        {
            _deliveryDisposable.Disposable = null;
            ShowDelivery(null);
            return;
        }
        var product = seller.Product;
        _buttonBuyForGold.Text = product.Gold.Grouped();
        _buttonBuyForCash.Text = product.Silver.Grouped();
        _offerGold.ActiveSelf = product.CanBuyForGold;
        _offerCash.ActiveSelf = product.CanBuyForSilver;
        var time = new SerialDisposable();
        _deliveryDisposable.Disposable = Disposable.Combine(time, product.Delivery.Subscribe(delivery =>
        {
            ShowDelivery(delivery);
            time.Disposable = delivery?.DeliveryTimer.Subscribe(_timerDelivery.Set);
        }));
    }

    void ShowDelivery(Delivery? delivery)
    {
        // Buttons that went away for a moment would lose the keyboard, which may want the next level.
        var isOnItsWay = delivery is not null && !(_comesAtOnce && delivery.HasArrived);
        _panelPurchaseButtons.ActiveSelf = !isOnItsWay;
        _panelDelivery.ActiveSelf = isOnItsWay;
    }

    void ShowSpecialDelivery()
    {
        if (_handler.Value is { } seller)
            MenuEventHelper.ShowSpecialDelivery(seller, TimerDeliveryPrefix, TimerDeliveryPostfix);
    }

    async Task Purchase(bool forGold)
    {
        if (_handler.Value is not { Product.Delivery.Value: null } seller)
            return;
        // The top bar counts the money down when all is done, and lets go of it in any case.
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        topPanel.SetIgnoreNextProfileChange();
        var status = StoreManagerStatus.Fail;
        try
        {
            status = await (forGold ? seller.BuyAsync() : seller.OrderAsync());
        }
        finally
        {
            if (topPanel.Alive())
                topPanel.PlayProfileChangedAnimation();
        }
        if (forGold || status != StoreManagerStatus.Successful)
            return;
        // The state that has made the purchase gives way to the one that can hurry it.
        await Platform.Loop.NextFrame();
        await Platform.Loop.NextFrame();
        if (IsRunning && _handler.Value == seller)
            ShowSpecialDelivery();
    }
}
