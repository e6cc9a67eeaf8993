/*
 * Lists the unclaimed trucks of the gold or the silver ladder, with buttons to claim one or to see
 * it in the store. OnActivate joins the rows and trucks from LoyaltyExtractDataHelper, sets up a
 * LoyaltyRewardElement for each pair and hints how many chests the first still takes. Claim
 * requests the chest and opens it, and IsGoldChestDetail chooses the ladder for both.
 */
using System.Globalization;
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>The trucks that chests of one kind still bring. One that is reached can be claimed here.</summary>
public sealed class LoyaltyRewardDetailsWindow : Window
{
    ScrollRect _scrollRect = null!;
    Text _title = null!;
    Localized _hintParam = null!;

    /// <summary>Set before the window is shown.</summary>
    public bool IsGoldChestDetail { get; set; }

    public override string LocalizedName => IsGoldChestDetail ? "Labels/GoldChest" : "Labels/SilverChest";

    protected override void OnActivate()
    {
        base.OnActivate();
        _title.Term = LocalizedName;
        var opened = LoyaltyExtractDataHelper.GetOpened(IsGoldChestDetail);
        // Zip pairs by position, so GetTrucks has to give one entry, null or not, for each
        // unclaimed row in the same order. Rows without a truck are left out only after that.
        var rows = LoyaltyExtractDataHelper.GetUnclaimed(IsGoldChestDetail).Zip(LoyaltyExtractDataHelper.GetTrucks(IsGoldChestDetail))
            .Select(static row => (Row: row.First, Truck: row.Second is { } truck ? DisplayTruck.Create(truck) : null))
            .Where(static entry => entry.Truck is not null).ToList();
        CollectionInstantiator.Update<LoyaltyRewardElement, (LoyaltyChestTrucksRewards Row, CarModel? Truck)>(_scrollRect.Content!, rows, (view, entry) =>
        {
            var needed = entry.Row.ChestsToOpen;
            // The progress is capped at what the row needs. With 12 chests opened, a row for 10
            // shows 10 of 10 and can be claimed, while a row for 20 shows 12 of 20 and cannot.
            view.Setup(needed, Math.Min(opened, needed), isNowCollect: opened >= needed, entry.Truck!);
            OnClick(view.ButtonCollect, () => Claim(view, needed));
            OnClick(view.ButtonView, () => ShowInStore(entry.Truck!));
        });

        // Zero or less means that the first truck can be claimed already, and the hint is hidden.
        var toGo = rows.Count == 0 ? 0 : rows[0].Row.ChestsToOpen - opened;
        _hintParam.Object.ActiveSelf = toGo > 0;
        _hintParam.SetParameter("NeedToOpen", toGo.ToString(CultureInfo.InvariantCulture));
    }

    async Task Claim(LoyaltyRewardElement view, int chestsToOpen)
    {
        ChestContains? contents;
        using (GlobalWindowBlockerDisposable.SetBlockerWithWaiter())
            (_, contents) = await ChestsManager.GetLoyaltyTruckChest(IsGoldChestDetail, chestsToOpen);
        // Without contents there is nothing to open, and the row stays for another try.
        if (contents is null)
            return;
        // The list is built only in OnActivate, so the claimed row has to be hidden by hand.
        view.Object.ActiveSelf = false;
        var chest = IsGoldChestDetail ? ChestEnum.GoldTruck : ChestEnum.SilverTruck;
        await new ChestOpener(_manager, chest).Open(contents, showHomeMenu: true, goToMainMenu: true, changeClientModel: true, selectNewTruck: true);
    }

    static void ShowInStore(CarModel truck)
    {
        // Set before the store is entered. If the store model does not have the truck, the earlier
        // choice is left as it is.
        if (Managers.Player.TrucksStoreModel.TryGetTruck(truck.PrefabName, out var entry))
            TrucksStoreWindow.TruckToSelect = entry;
        if (GameManager.Instance?.MainStateMachine.Current is MainStoreState)
            MenuEventHelper.ShowHomeMenu();
        else
            MainEventsHelper.ToStore();
    }
}
