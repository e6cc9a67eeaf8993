using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.MVVM.Models;
using Drayline.UI.Windows;
using Drayline.Visuals;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>Lets the player take a truck that may enter the race, or go and buy one.</summary>
public sealed class UISuitableTrucks : Component
{
    UIButton _buttonTrucksStore = null!, _buttonImportDetails = null!;
    Localized _title = null!;
    UISuitableTrucksScrollView _storyElementListView = null!;
    CarTierEnum _tier;

    /// <summary>What makes room for the trucks.</summary>
    public IReadOnlyList<SceneObject> InvisibleOnShow { get; set; } = [];

    protected override void OnWake()
    {
        _buttonImportDetails.Object.ActiveSelf = ComingScreens.Offers<ShopState>();
        _buttonImportDetails.OnClick.AddListener(static _ => MenuEventHelper.ShowShopChestTab());
        _buttonTrucksStore.OnClick.AddListener(_ =>
        {
            TrucksStoreWindow.TierToSelect = _tier;
            MainEventsHelper.ToStore();
        });
    }

    public void Show(CarTierEnum tier)
    {
        _tier = tier;
        _title.SetParameter("TierLabel", TierConstants.GetLabel(tier));
        foreach (var hidden in InvisibleOnShow)
            hidden.ActiveSelf = false;
        Object.ActiveSelf = true;
        _storyElementListView.Show(truck => truck.baseCarTier == tier);
    }

    public void Hide()
    {
        Object.ActiveSelf = false;
        foreach (var hidden in InvisibleOnShow)
            hidden.ActiveSelf = true;
    }
}

/// <summary>A truck for the race: one of the player's, or one of the store.</summary>
public sealed class SuitableTruckPresentation(CarModel carModel)
{
    public CarModel CarModel { get; } = carModel;

    /// <summary>The player does not have it.</summary>
    public bool OnlyShop { get; } = carModel.TruckServerData is null;
    public Value<bool> IsSelected { get; } = new(false);

    /// <summary>It is bought and on its way.</summary>
    public bool ActiveDelivery => !OnlyShop && Managers.Deliveries.TruckDeliveries.ContainsKey(CarModel);
}

public sealed class UISuitableTrucksScrollView : AbstractScrollView<UISuitableTrucksClickableScrollViewCell, SuitableTruckPresentation>
{
    /// <summary>So many trucks are offered beside those that are on their way.</summary>
    const int MAX_TRUCK_PREVIEW = 3;

    CarModel? _originalSelectedCarModel;
    SuitableTruckPresentation? _selectedSuitableTruckPresentation;
    ReactiveList<SuitableTruckPresentation> _suitableTruckPresentations = [];

    static IPlayerModelService Player => Managers.Player;

    /// <summary>The strongest of the player's trucks first, then as many of the store as there is room for.</summary>
    public void Show(Func<CarInfo, bool> isSuitable)
    {
        var owned = Player.Garages.SelectMany(static garage => garage.Cars).Where(truck => truck.CarInfo is { } info && isSuitable(info))
            .OrderByDescending(static truck => truck.CurrentPPIndex.Value + truck.CurrentPPindexBonus.Value)
            .Select(static truck => new SuitableTruckPresentation(truck)).ToList();
        var room = owned.Count(static truck => truck.ActiveDelivery) + MAX_TRUCK_PREVIEW;
        var shown = owned.Take(room).ToList();
        shown.AddRange(ConfigManager.AdditionalConfig.ShopTrucks
            .Where(row => (row.CanBuyForGold || row.CanBuyForSilver) && ConfigManager.Config.Cars.TryGetValue(row.ConfigKey, out var info)
                && isSuitable(info) && !owned.Exists(truck => truck.CarModel.PrefabName == row.PrefabName))
            .Select(FromStore).OrderByDescending(static truck => truck.CurrentPPIndex.Value)
            .Take(room - shown.Count).Select(static truck => new SuitableTruckPresentation(truck)));

        _originalSelectedCarModel = Player.SelectedCarModel.CurrentValue;
        _selectedSuitableTruckPresentation = null;
        _suitableTruckPresentations.Dispose();
        _suitableTruckPresentations = new(shown);
        ResetData(_suitableTruckPresentations);
        ScrollRect.HorizontalNormalizedPosition = 0;
    }

    protected override void OnDestroy()
    {
        _suitableTruckPresentations.Dispose();
        base.OnDestroy();
    }

    /// <summary>A second click gives the former truck back.</summary>
    protected override void _OnCellClick(SuitableTruckPresentation data)
    {
        Player.TrucksStoreModel.TryGetTruck(data.CarModel.PrefabName, out var offer);
        if (data.ActiveDelivery)
        {
            if (offer is not null)
                MenuEventHelper.ShowSpecialDelivery(new UIGarageTruckCard.PurchasesHandler(data.CarModel, offer), "", "");
            return;
        }
        if (data.OnlyShop)
        {
            TrucksStoreWindow.TruckToSelect = offer;
            MainEventsHelper.ToStore();
            return;
        }
        if (_selectedSuitableTruckPresentation is { } before)
            before.IsSelected.Value = false;
        _selectedSuitableTruckPresentation = data == _selectedSuitableTruckPresentation ? null : data;
        if (_selectedSuitableTruckPresentation is { } selected)
            selected.IsSelected.Value = true;
        Player.SelectCar(_selectedSuitableTruckPresentation?.CarModel ?? _originalSelectedCarModel, applyToProfile: true);
    }

    static CarModel FromStore(TruckStoreConfigServerData row)
    {
        var truck = new CarModel(row.ConfigKey, row.PrefabName, ConfigManager.Config.Cars[row.ConfigKey], isNew: false, stars: 1);
        truck.ApplyConfig(ConfigManager.Config, ConfigManager.AdditionalConfig);
        truck.RefreshPerformance();
        return truck;
    }
}

public sealed class UISuitableTrucksClickableScrollViewCell : AbstractClickableScrollViewCell<SuitableTruckPresentation>
{
    Text _truckName = null!;
    RawImage _truckPreview = null!;
    SceneObject _shopBadge = null!, _ownBadge = null!, _panelDelivery = null!, _selection = null!;
    UITruckCharacteristicsPanel _characteristicsPanel = null!;
    UITimerValue _timerDelivery = null!;
    readonly CompositeDisposable _resetDataDisposable = [];

    public override void ResetData(SuitableTruckPresentation data)
    {
        base.ResetData(data);
        _resetDataDisposable.Clear();
        _truckName.Text = data.CarModel.CarName;
        _shopBadge.ActiveSelf = data.OnlyShop;
        _characteristicsPanel.UpdateValues(new TruckData(data.CarModel));
        data.IsSelected.Subscribe(isSelected => _selection.ActiveSelf = isSelected).AddTo(_resetDataDisposable);
        Observable.EveryValueChanged(data, static truck => truck.ActiveDelivery)
            .Subscribe(isOnItsWay => (_panelDelivery.ActiveSelf, _ownBadge.ActiveSelf) = (isOnItsWay, !isOnItsWay && !data.OnlyShop))
            .AddTo(_resetDataDisposable);
        if (!data.OnlyShop && Managers.Deliveries.TruckDeliveries.TryGetValue(data.CarModel, out var delivery))
            delivery.DeliveryTimer.Subscribe(_timerDelivery.Set).AddTo(_resetDataDisposable);

        var preview = CarPreviewCache.Get(data.CarModel, SnapshotType.GarageSuiatableTruck).AddTo(_resetDataDisposable);
        preview.Texture.Subscribe(picture => _truckPreview.Picture = picture).AddTo(_resetDataDisposable);
        preview.UpdatePreviewTextureAsync().RunLogged();
    }

    protected override void OnDestroy()
    {
        _resetDataDisposable.Dispose();
        base.OnDestroy();
    }
}
