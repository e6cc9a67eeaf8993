/*
 * Runs the truck store's window. OnActivate settles on a tier and a truck and fills the list; the
 * list reports a chosen truck through SelectEvent, and SelectTruckAsync darkens the picture, fills
 * in figures and prices, has the showroom load the model and lights it again. Static fields carry
 * wishes and the last choices from one opening to the next. The counter _change lets a newer
 * choice, or the closing of the window, overtake a load that is still running. PurchasesHandler
 * links the purchase block to the store manager.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Core.PerformanceIndex;
using Drayline.Economy;
using Drayline.MVVM.Models;
using Drayline.MVVM.Models.TrucksStore;
using Drayline.Store.Deliveries;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>
/// The trucks of one tier beside the one that stands in the showroom, with its figures and prices. It opens where the player was last.
/// </summary>
public sealed class TrucksStoreWindow : Window
{
    /// <summary>Seconds in which the light goes out for another truck, and on again.</summary>
    const float FadeInTime = 0.2f, FadeOutTime = 0.35f;

    static readonly PerHost<StoreTruck?> _truckToSelect = new();
    static readonly PerHost<CarTierEnum?> _tierToSelect = new();
    /// <summary>
    /// The truck last chosen in each tier. SelectTruckAsync writes it; OnActivate and ShowTier read
    /// it, so that coming back to a tier finds the same truck.
    /// </summary>
    static readonly PerHost<Dictionary<CarTierEnum, StoreTruck>> _lastSelectedTrucksPerTiers = new(static () => []);

    UIUpgradeCharacteristics _uiCharacteristics = null!;
    UITruckCard _truckCard = null!;
    UIPurchaseBlock _purchaseBlock = null!;
    UITrucksStorefrontsScrollView _uiTrucksStorefronts = null!;
    ToggleGroup _tiersToggleGroup = null!;
    CanvasGroup _selection = null!, _purchaseBlockCanvasGroup = null!;
    Image _fadeImage = null!;

    ITrucksStoreModel _model = null!;
    CarTierEnum _currentTier;
    StoreTruck? _currentTruck;
    Tween? _fading;

    /// <summary>Counts the trucks that were asked for; only the last one is shown.</summary>
    int _change;

    /// <summary>Shown at the next opening.</summary>
    public static StoreTruck? TruckToSelect { get => _truckToSelect.Value; set => _truckToSelect.Value = value; }

    /// <summary>The tier to open with, when no truck is asked for.</summary>
    public static CarTierEnum? TierToSelect { get => _tierToSelect.Value; set => _tierToSelect.Value = value; }

    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;
    public override bool DisableMultiTouchOnShow => false;
    public override string LocalizedName => IsFirstTruck ? "Windows/TrucksStore/TutorialTitle" : "Windows/TrucksStore/Title";

    static bool IsFirstTruck => Managers.Tutorial.IsStepActive(TutorialGlobalStepsEnum.TruckBuy);

    public void Inject(ITrucksStoreModel trucksStoreModel) => _model = trucksStoreModel;

    protected override void OnActivate()
    {
        base.OnActivate();
        // A truck asked for decides the tier, then a tier asked for or left by the last choice,
        // then the last unlocked tier in the player's list.
        var tier = TruckToSelect?.Tier ?? TierToSelect ?? Managers.Player.Tiers.FindLast(static tier => !tier.IsLocked.CurrentValue)?.Tier;
        // A tier with no entry in the store gives way to the first one that has an entry; the list
        // below is looked up by this key.
        _currentTier = tier is { } wanted && _model.Trucks.ContainsKey(wanted) ? wanted : _model.Trucks.Keys.FirstOrDefault();
        _currentTruck = TruckToSelect ?? _lastSelectedTrucksPerTiers.Value.GetValueOrDefault(_currentTier);

        CollectionInstantiator.Update<TrucksStoreTierToggle, CarTierEnum>(
            _tiersToggleGroup.Transform, _model.Trucks.Keys, (toggle, tier) => toggle.Init(tier, tier == _currentTier, _tiersToggleGroup, ShowTier));
        // Hidden for the first truck, because the tutorial's list is shown then and a toggle would
        // replace it with a whole tier.
        _tiersToggleGroup.Object.ActiveSelf = !IsFirstTruck && _model.Trucks.Count > 1;

        // The showroom is empty until the first truck stands there.
        (_fadeImage.Alpha, _selection.Alpha, _purchaseBlockCanvasGroup.Alpha) = (1, 0, 0);
        // Subscribed before Show, so that a choice made while the list is being filled is heard as
        // well.
        _uiTrucksStorefronts.SelectEvent += SelectTruckAsync;
        _uiTrucksStorefronts.GoesOnTo = () => _purchaseBlock.MainButton;
        _uiTrucksStorefronts.ClickedAgain = truck =>
        {
            // A second click hurries a truck that is on its way. One without a delivery is left
            // alone, so that clicking twice buys nothing.
            if (truck.Delivery.Value is not null)
                _purchaseBlock.ButtonDeliver.Submit();
        };
        _uiTrucksStorefronts.Show(IsFirstTruck ? _model.TutorialTrucks : _model.Trucks[_currentTier], _currentTruck);
    }

    protected override void OnDeactivate()
    {
        _uiTrucksStorefronts.SelectEvent -= SelectTruckAsync;
        // A wish for a truck holds for one opening. TierToSelect stays, so the next opening begins
        // in the tier of the last truck shown.
        _currentTruck = TruckToSelect = null;
        // Makes a SelectTruckAsync that is still waiting fail its IsWanted check, so it does not
        // light up a closed window.
        _change++;
        base.OnDeactivate();
    }

    void ShowTier(CarTierEnum tier)
    {
        // A toggle may report the tier that is already shown; filling the list again would load
        // its truck once more.
        if (tier == _currentTier)
            return;
        _currentTier = tier;
        _uiTrucksStorefronts.Show(_model.Trucks[tier], _lastSelectedTrucksPerTiers.Value.GetValueOrDefault(tier));
    }

    /// <summary>The list stays alive meanwhile, so that the player can leaf through it; only the prices wait for their truck.</summary>
    async void SelectTruckAsync(StoreTruck truck)
    {
        // Each call keeps its own number. If truck A takes 1 and truck B takes 2 while A is still
        // waiting, A finds 1 != 2 after its wait and stops, leaving light and input to B.
        var change = ++_change;
        bool IsWanted() => change == _change && this.Alive();
        SetInput(false);
        try
        {
            // At the first opening the picture is dark already, so there is nothing to wait for.
            if (_fadeImage.Alpha < 1)
                await Light(isOn: false).Wait();
            if (!IsWanted())
                return;
            // Remembered after the check, so that trucks merely leafed past during the fade do not
            // count as the last choice.
            _currentTruck = _lastSelectedTrucksPerTiers.Value[truck.Tier] = truck;
            TierToSelect = truck.Tier;
            SetTruckInfo(truck);
            // Waits for the model, so that the camera is reset and the light comes on with the new
            // truck in place.
            if (StoreSceneController.Instance is { } showroom)
                await showroom.ShowAsync(truck.Config);
            StoreCameraManager.Instance?.OrbitFreeMoveCamera.ResetCamera();
        }
        catch (Exception e)
        {
            Logger.LogException(e);
        }
        // Whatever happened to the picture, the player can go on.
        if (!IsWanted())
            return;
        _ = Light(isOn: true);
        SetInput(true);
    }

    /// <summary>
    /// Starts the change of light and returns it, so that a caller can wait for it. The dark image
    /// runs against the other two: for isOn it goes to 0 while they go to 1, in 0.35 seconds. The
    /// earlier fade is stopped first, or both would pull at the same values.
    /// </summary>
    Tween Light(bool isOn)
    {
        _fading?.Kill();
        var time = isOn ? FadeOutTime : FadeInTime;
        return _fading = new Sequence()
            .Append(_fadeImage.FadeTo(isOn ? 0 : 1, time).With(Ease.OutCubic))
            .Join(_selection.FadeTo(isOn ? 1 : 0, time))
            .Join(_purchaseBlockCanvasGroup.FadeTo(isOn ? 1 : 0, time))
            .Of(this).InRealTime();
    }

    void SetInput(bool isOn) => _purchaseBlockCanvasGroup.Interactable = _purchaseBlockCanvasGroup.BlocksPointer = isOn;

    void SetTruckInfo(StoreTruck truck)
    {
        _uiCharacteristics.ShowStockCarCharacteristics(truck.Config.ConfigKey);
        // Nothing here names the truck: the points belong to the stock setup the shared calculator
        // holds at this moment, so they are read right after the call that shows this truck's
        // figures.
        var points = CarStatsCalculator.Instance.StockCarPhysicsSetup!.NewPerformanceIndex;
        _truckCard.UpdateValues(new TruckData(truck, points, truck.Config.Stars));
        // Must come before Set, which makes the block show the product at once and, for one that
        // has arrived, depends on whether delivery takes no time.
        _purchaseBlock.DeliveryTime = TimeSpan.FromSeconds(Prices.TruckDeliverySeconds(ConfigManager.AdditionalConfig.TrucksTimers, truck.Tier));
        _purchaseBlock.Set(new PurchasesHandler(Managers.Store, Managers.Player, truck));
        _purchaseBlock.TruckData = truck.Config;
    }

    /// <summary>Buys a truck of the store. One for gold is driven home at once.</summary>
    public sealed class PurchasesHandler(IStoreManager storeManager, IPlayerModelService player, StoreTruck storeTruck) : IDeliveryPurchasesHandler
    {
        /// <summary>
        /// The player's own copy of this truck while it is still on its way; null if there is none
        /// or it has arrived. OrderAsync fills it in after a new order.
        /// </summary>
        CarModel? _carModel = player.Trucks.FirstOrDefault(truck => storeTruck.Equals(truck) && !truck.TruckServerData.IsHere());

        public IProduct Product => storeTruck;

        public async Task<StoreManagerStatus> BuyAsync()
        {
            var (status, _) = await storeManager.Buy(storeTruck);
            // Leaves the store on success alone; after any other status the player stays and the
            // caller gets the reason.
            if (status == StoreManagerStatus.Successful)
                MainEventsHelper.ToMainMenu();
            return status;
        }

        public async Task<StoreManagerStatus> OrderAsync()
        {
            var (status, order) = await storeManager.Order(storeTruck);
            if (status == StoreManagerStatus.Successful)
                _carModel = order.Truck;
            return status;
        }

        public Task<StoreManagerStatus> DeliverAsync()
        {
            // With no truck on its way there is nothing to claim, and the call still reports
            // success.
            if (_carModel is not null)
                MenuEventHelper.ClaimArrivedTruckEvent(_carModel);
            return Task.FromResult(StoreManagerStatus.Successful);
        }
    }
}
