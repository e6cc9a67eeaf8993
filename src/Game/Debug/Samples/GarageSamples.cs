/*
 * Leads to the home screen and to the windows for trucks and fuel. Most need one event; the home
 * screen is filled with sample data first, and the preview needs a truck just bought.
 */
using Drayline.Core.Events;
using Drayline.Server;

namespace Drayline.Debugging;

sealed class GarageSamples : WindowSamples
{
    public override Dictionary<string, Func<Task>> Ways => new()
    {
        ["MainWindow"] = ShowAllButtons,
        ["TopPanel"] = Do(() => { }),
        ["GarageCollectionWindow"] = Do(MenuEventHelper.ShowTruckSelection),
        ["TrucksStoreWindow"] = Do(MainEventsHelper.ToStore),
        ["NewCarPreviewWindow"] = BuyTruck,
        ["NotEnoughFuelWindow"] = Do(MenuEventHelper.GetMoreFuel),
    };

    /// <summary>
    /// Open has already waited for the home screen, so this only supplies what its buttons depend
    /// on.
    /// </summary>
    static async Task ShowAllButtons()
    {
        await SampleEvents.Unlock();
        SampleEvents.BeginSeason();
        SampleEvents.FillMailbox();
    }

    /// <summary>Only a new truck drives in.</summary>
    static async Task BuyTruck()
    {
        // The cheapest truck sold for gold; rows with a gold price of 0 are passed over, so of 0,
        // 300 and 120 it takes 120.
        var offer = ConfigManager.StoreTrucks.Where(static row => row.Gold > 0).MinBy(static row => row.Gold)!;
        // The new truck is selected here, before the garage is told to change what it shows.
        Managers.Player.AddCar((await Backend.ProfileTruckBuy(offer.ShopId, forGold: true)).Contains!.Trucks[0], selectCar: true);
        MenuEventHelper.ChangeGarageInstance();
    }
}
