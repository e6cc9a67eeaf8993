using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Core.PerformanceIndex;
using Drayline.Economy;
using Drayline.MVVM.Models;
using Drayline.MVVM.Models.TrucksStore;
using Drayline.Store.Deliveries;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;
using Velmora.Utils.Extensions;

namespace Drayline.UI.Windows;

/// <summary>
/// The trucks of one tier beside the one that stands in the showroom, with its figures and prices. It opens where the player was last.
/// </summary>
public sealed class TrucksStoreWindow : Window
{
    /// <summary>Seconds.</summary>
    const float TweensDuration = 0.25f;

    /// <summary>Milliseconds.</summary>
    const float FadeDuration = 500;

    static readonly Dictionary<CarTierEnum, StoreTruck> lastSelectedTrucksPerTiers = [];

    UIUpgradeCharacteristics _uiCharacteristics = null!;
    UITruckCard _truckCard = null!;
    UIPurchaseBlock _purchaseBlock = null!;
    UITrucksStorefrontsScrollView _uiTrucksStorefronts = null!;
    ToggleGroup _tiersToggleGroup = null!;
    CanvasGroup _selection = null!, _purchaseBlockCanvasGroup = null!;
    Image _fadeImage = null!;

    ITrucksStoreModel model = null!;
    CarTierEnum currentTier;
    StoreTruck? currentTruck;

    /// <summary>Shown at the next opening.</summary>
    public static StoreTruck? TruckToSelect { get; set; }

    /// <summary>The tier to open with, when no truck is asked for.</summary>
    public static CarTierEnum? TierToSelect { get; set; }

    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;
    public override bool DisableMultiTouchOnShow => false;
    public override string LocalizedName => IsFirstTruck ? "Windows/TrucksStore/TutorialTitle" : "Windows/TrucksStore/Title";

    static bool IsFirstTruck => Managers.Tutorial.IsStepActive(TutorialGlobalStepsEnum.TruckBuy);

    public void Inject(ITrucksStoreModel trucksStoreModel) => model = trucksStoreModel;

    protected override void OnActivate()
    {
        base.OnActivate();
        var tier = TruckToSelect?.Tier ?? TierToSelect ?? Managers.Player.Tiers.FindLast(static tier => !tier.IsLocked.CurrentValue)?.Tier;
        currentTier = tier is { } wanted && model.Trucks.ContainsKey(wanted) ? wanted : model.Trucks.Keys.FirstOrDefault();
        currentTruck = TruckToSelect ?? lastSelectedTrucksPerTiers.GetValueOrDefault(currentTier);

        CollectionInstantiator.Update<TrucksStoreTierToggle, CarTierEnum>(
            _tiersToggleGroup.Transform, model.Trucks.Keys, (toggle, tier) => toggle.Init(tier, tier == currentTier, _tiersToggleGroup, ShowTier));
        _tiersToggleGroup.Object.ActiveSelf = !IsFirstTruck && model.Trucks.Count > 1;

        _uiTrucksStorefronts.SelectEvent += SelectTruckAsync;
        _uiTrucksStorefronts.Show(IsFirstTruck ? model.TutorialTrucks : model.Trucks[currentTier], currentTruck);
    }

    protected override void OnDeactivate()
    {
        _uiTrucksStorefronts.SelectEvent -= SelectTruckAsync;
        currentTruck = TruckToSelect = null;
        base.OnDeactivate();
    }

    void ShowTier(CarTierEnum tier)
    {
        if (tier == currentTier)
            return;
        currentTier = tier;
        _uiTrucksStorefronts.Show(model.Trucks[tier], lastSelectedTrucksPerTiers.GetValueOrDefault(tier));
    }

    async void SelectTruckAsync(StoreTruck truck)
    {
        _SetInput(false);
        try
        {
            _ = _selection.FadeTo(0, TweensDuration);
            await _fadeImage.FadeTo(1, FadeDuration / 1000).With(Ease.OutCubic).Wait();
            if (!IsShowing)
                return;
            currentTruck = truck;
            SetTruckInfo(truck);
            lastSelectedTrucksPerTiers[truck.Tier] = truck;
            TierToSelect = truck.Tier;
            if (StoreSceneController.Instance is { } showroom)
                await showroom.ShowAsync(truck.Config);
            StoreCameraManager.Instance?.OrbitFreeMoveCamera.ResetCamera();
            _ = _selection.FadeTo(1, TweensDuration);
        }
        catch (Exception e)
        {
            Logger.LogException(e);
        }
        finally
        {
            // Whatever happened to the picture, the player can go on.
            if (Object is { IsDestroyed: false })
            {
                _fadeImage.FadeOut(FadeDuration, Ease.InExpo);
                _SetInput(true);
            }
        }
    }

    void _SetInput(bool isOn)
    {
        CanvasGroup!.Interactable = isOn;
        _purchaseBlockCanvasGroup.Interactable = _purchaseBlockCanvasGroup.BlocksPointer = isOn;
    }

    void SetTruckInfo(StoreTruck truck)
    {
        _uiCharacteristics.ShowStockCarCharacteristics(truck.Config.ConfigKey);
        var points = TruckPerformance.Of(
            ConfigManager.Config.Cars[truck.Config.ConfigKey], CarStatsCalculator.GetUpgradeSetupForCar(truck.Config)).Index;
        _truckCard.UpdateValues(new TruckData(truck, points, truck.Config.Stars));
        _purchaseBlock.DeliveryTime = TimeSpan.FromSeconds(Prices.TruckDeliverySeconds(ConfigManager.AdditionalConfig.TrucksTimers, truck.Tier));
        _purchaseBlock.Set(new PurchasesHandler(Managers.Store, Managers.Player, truck));
        _purchaseBlock.TruckData = truck.Config;
    }

    /// <summary>Buys a truck of the store. One for gold is driven home at once.</summary>
    public sealed class PurchasesHandler(IStoreManager storeManager, IPlayerModelService player, StoreTruck storeTruck) : IDeliveryPurchasesHandler
    {
        CarModel? carModel = player.Garages.SelectMany(static garage => garage.Cars)
            .FirstOrDefault(truck => storeTruck.Equals(truck) && truck.TruckServerData?.Timers.TruckDelivery > 0);

        public IProduct Product => storeTruck;

        public async Task<StoreManagerStatus> BuyAsync()
        {
            var (status, _) = await storeManager.Buy(storeTruck);
            if (status == StoreManagerStatus.Successful)
                MainEventsHelper.ToMainMenu();
            return status;
        }

        public async Task<StoreManagerStatus> OrderAsync()
        {
            var (status, order) = await storeManager.Order(storeTruck);
            if (status == StoreManagerStatus.Successful)
                carModel = order.Truck;
            return status;
        }

        public Task<StoreManagerStatus> DeliverAsync()
        {
            if (carModel is not null)
                MenuEventHelper.ClaimArrivedTruckEvent(carModel);
            return Task.FromResult(StoreManagerStatus.Successful);
        }
    }
}
