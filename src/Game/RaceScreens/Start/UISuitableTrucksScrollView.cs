/*
 * Decides which trucks are offered for a race and what a click on one does. Show lists the
 * player's suitable trucks and fills up with the store's; TakeStrongest may then select the first
 * that is ready. Clicking an owned truck makes it the player's car at once, while a truck on its
 * way leads to its delivery and a store truck to the store.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.UI.Windows;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

public sealed class UISuitableTrucksScrollView : AbstractScrollView<UISuitableTrucksClickableScrollViewCell, SuitableTruckPresentation>
{
    /// <summary>So many trucks are offered beside those that are on their way.</summary>
    const int MAX_TRUCK_PREVIEW = 3;

    /// <summary>
    /// The player's car when Show ran; it is selected again when a pick is taken back.
    /// </summary>
    CarModel? _originalSelectedCarModel;
    SuitableTruckPresentation? _selectedSuitableTruckPresentation;
    ReactiveList<SuitableTruckPresentation> _suitableTruckPresentations = [];

    static IPlayerModelService Player => Managers.Player;

    /// <summary>The strongest of the player's trucks first, then as many of the store as there is room for.</summary>
    public void Show(Func<CarInfo, bool> isSuitable)
    {
        var owned = Player.Trucks.Where(truck => truck.CarInfo is { } info && isSuitable(info))
            .OrderByDescending(static truck => truck.CurrentPPIndex.Value + truck.CurrentPPindexBonus.Value)
            .Select(static truck => new SuitableTruckPresentation(truck)).ToList();
        // Trucks on their way take no room from the others. Two owned with one on its way give
        // room for 4, so two come from the store; five owned and none on its way give 3, so the
        // weakest two are left out and the store adds nothing.
        var room = owned.Count(static truck => truck.ActiveDelivery) + MAX_TRUCK_PREVIEW;
        var shown = owned.Take(room).ToList();
        // The check runs against all owned trucks, not just those shown, so one that was cut off
        // does not return as an offer. The lookup in Cars also matters to FromStore, which indexes
        // it by the same key.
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
        // The keys begin at a truck that can be taken at once.
        Platform.Ui.Focus.Current =
            (CellList.FirstOrDefault(static cell => cell.Data is { OnlyShop: false, ActiveDelivery: false }) ?? CellList.FirstOrDefault())?.Get<Control>();
    }

    /// <summary>So that the race can start at once. The others are there for whoever wants another.</summary>
    public void TakeStrongest()
    {
        // The list is sorted, so the first match is the strongest. Call this after Show, which
        // clears the selection: on a truck already selected, the click would give it back.
        if (_suitableTruckPresentations.FirstOrDefault(static truck => truck is { OnlyShop: false, ActiveDelivery: false }) is { } strongest)
            _OnCellClick(strongest);
    }

    protected override void OnDestroy()
    {
        _suitableTruckPresentations.Dispose();
        base.OnDestroy();
    }

    /// <summary>A second click gives the former truck back.</summary>
    protected override void _OnCellClick(SuitableTruckPresentation data)
    {
        // May find nothing; a truck on its way then ignores the click.
        Player.TrucksStoreModel.TryGetTruck(data.CarModel.PrefabName, out var offer);
        if (data.ActiveDelivery)
        {
            if (offer is not null)
                MenuEventHelper.ShowSpecialDelivery(new UIGarageTruckCard.PurchasesHandler(data.CarModel, offer), "Labels/Arrives", "");
            return;
        }
        if (data.OnlyShop)
        {
            TrucksStoreWindow.TruckToSelect = offer;
            MainEventsHelper.ToStore();
            return;
        }
        // The old mark goes first, so a second click on the same truck leaves none marked.
        if (_selectedSuitableTruckPresentation is { } before)
            before.IsSelected.Value = false;
        _selectedSuitableTruckPresentation = data == _selectedSuitableTruckPresentation ? null : data;
        if (_selectedSuitableTruckPresentation is { } selected)
        {
            selected.IsSelected.Value = true;
            // Return goes on to the start, instead of giving the truck back.
            Platform.Ui.Focus.Current = null;
        }
        Player.SelectCar(_selectedSuitableTruckPresentation?.CarModel ?? _originalSelectedCarModel, applyToProfile: true);
    }

    /// <summary>
    /// The configuration and performance are worked out here because Show sorts by CurrentPPIndex.
    /// </summary>
    static CarModel FromStore(TruckStoreConfigServerData row)
    {
        var truck = new CarModel(row.ConfigKey, row.PrefabName, ConfigManager.Config.Cars[row.ConfigKey], isNew: false, stars: 1);
        truck.ApplyConfig(ConfigManager.Config, ConfigManager.AdditionalConfig);
        truck.RefreshPerformance();
        return truck;
    }
}
