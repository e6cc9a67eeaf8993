using Drayline.Core.Events;

namespace Drayline.Debugging;

sealed class GarageSamples : WindowSamples
{
    public override Dictionary<string, Func<Task>> Ways => new()
    {
        ["MainWindow"] = Do(() => { }),
        ["TopPanel"] = Do(() => { }),
        ["GarageCollectionWindow"] = Do(MenuEventHelper.ShowTruckSelection),
        ["TrucksStoreWindow"] = Do(MainEventsHelper.ToStore),
        ["NewCarPreviewWindow"] = Do(() => MenuEventHelper.ShowNewCarPreview(Truck)),
        ["NotEnoughFuelWindow"] = Do(MenuEventHelper.GetMoreFuel),
    };
}
