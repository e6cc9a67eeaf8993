using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.UI.Dialogs;
using Drayline.UI.Windows;

namespace Drayline.UI;

/// <summary>The trucks that events have as prizes can be looked at in the store.</summary>
public static class PrizeTrucks
{
    /// <param name="afterwards">Leads from the home screen back to the event.</param>
    public static void Show(string prefabName, Action afterwards)
    {
        if (Managers.Player.TrucksStoreModel.TryGetTruck(prefabName, out var truck))
            TrucksStoreWindow.TruckToSelect = truck;
        HomeMenuState.AfterEnter = afterwards;
        MainEventsHelper.ToStore();
    }

    /// <inheritdoc cref="Show"/>
    public static async Task OfferToShow(string prefabName, Action afterwards)
    {
        if (await Managers.Dialogs.ShowCharacterQuestionWindow(new ShowRouletteTrucksMessage()))
            Show(prefabName, afterwards);
    }
}
