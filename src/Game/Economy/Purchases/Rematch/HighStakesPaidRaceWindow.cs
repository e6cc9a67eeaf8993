/*
 * Asks whether the player takes the boss's truck, with a store button as the way to accept.
 * ShowMessage first looks for the truck's configuration row and a product that can be bought, and
 * answers false without opening when either is missing. A purchase through the button finishes the
 * inherited confirmation task and then runs the caller's action.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.UI.Dialogs;
using Velmora.Services.Store;

namespace Drayline.UI.Windows;

/// <summary>Offers the boss's truck, and a rematch in it.</summary>
public sealed class HighStakesPaidRaceWindow : CharacterQuestionWindow
{
    UITruckCard _truckCard = null!;
    UICollectibleTruck _truckImage = null!;
    ButtonHighStakesTruck _iapButton = null!;

    /// <returns>Whether the player has taken the truck. One that is not on sale is not offered.</returns>
    public Task<bool> ShowMessage(Message message, CarModel carModel, Action onAccept)
    {
        if (GetIAPDataAndSetProductIdToStoreButton(carModel) is not { } product)
            return Task.FromResult(false);
        carModel.TruckServerData?.Stars = product.Stars;
        _iapButton.AfterPurchase = () =>
        {
            // The answer is set first, so it is already true if onAccept leads away and the window
            // closes.
            ConfirmationTask.Finish(true);
            onAccept();
        };
        // Kept and returned instead of awaited, because the card and the image below have to be
        // filled while the question is open.
        var answer = ShowMessage(message);
        // The player gets it without the boss's levels.
        _truckCard.UpdateValues(new TruckData(DisplayTruck.Create(product.Truck!) ?? carModel, carModel.PrefabName));
        _truckImage.Show(carModel);
        Analytics.OfferBannerShow(product);
        return answer;
    }

    IAPServerData? GetIAPDataAndSetProductIdToStoreButton(CarModel truck)
    {
        // Both keys must match, so a truck with the same ConfigKey but another prefab is not
        // offered.
        var product = ConfigManager.AdditionalConfig.IAP.Find(row => row.ConfigKey == truck.ConfigKey && row.PrefabName == truck.PrefabName);
        if (product is null)
        {
            Logger.LogWarning($"Truck with ConfigKey='{truck.ConfigKey}' and PrefabName='{truck.PrefabName}' doesn't exist in iap config.");
            return null;
        }
        _iapButton.ProductShopId = product.ID;
        // No service, an unknown product and an unavailable one all end as null.
        return Services.ServiceContainer.TryResolve<IStoreService>()?.TryGetProductInfoByShopId(product.ID) is { IsAvailableToPurchase: true } ? product : null;
    }
}
