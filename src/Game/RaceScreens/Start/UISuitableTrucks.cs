using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.UI.Windows;
using Velmora.Engine.UI;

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
        _buttonImportDetails.OnClick.AddListener(static _ => MenuEventHelper.ShowShopChestTab());
        _buttonTrucksStore.OnClick.AddListener(_ =>
        {
            TrucksStoreWindow.TierToSelect = _tier;
            MainEventsHelper.ToStore();
        });
    }

    /// <param name="race">The race's own tier; the store opens there.</param>
    /// <param name="tiers">Those whose trucks may enter.</param>
    public void Show(CarTierEnum race, IReadOnlyList<CarTierEnum> tiers)
    {
        Show(race, tiers, truck => tiers.Contains(truck.baseCarTier));
        _storyElementListView.TakeStrongest();
    }

    /// <summary>For a tournament, whose lists are in lower case.</summary>
    public void Show(CarTierEnum tier, List<string> brands, List<string> trucksKeys) =>
        Show(tier, [tier], truck => TournamentEntry.Admits(truck, tier, brands, trucksKeys));

    void Show(CarTierEnum race, IReadOnlyList<CarTierEnum> tiers, Func<CarInfo, bool> isSuitable)
    {
        _tier = race;
        _title.SetParameter("TierLabel", TierConstants.GetLabel(tiers));
        foreach (var hidden in InvisibleOnShow)
            hidden.ActiveSelf = false;
        Object.ActiveSelf = true;
        _storyElementListView.Show(isSuitable);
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
