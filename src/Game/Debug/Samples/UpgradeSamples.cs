/*
 * Leads to the upgrade window and to those for parts, hints and deliveries. Part setup and hint
 * open from UpgradesWindow, and the arrival message is called directly with two components.
 * SpecialDeliveryWindow needs a delivery under way, which OrderUpgrade brings about with real
 * purchases.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Debugging;

sealed class UpgradeSamples : WindowSamples
{
    public override Dictionary<string, Func<Task>> Ways => new()
    {
        ["UpgradesWindow"] = Do(MenuEventHelper.ShowUpgrades),
        ["PartSetupWindow"] = () => Then("UpgradesWindow", () => MenuEventHelper.ShowPartSetup(
            Truck.CheapestAvailableComponentForSilver.Value!.SocketWithRarityCanFitted[CarItemRarityEnum.Uncommon])),
        ["HintWindow"] = () => Then("UpgradesWindow", () => Managers.Windows.GetWindow<HintWindow>().ShowHint(
            Translation.Text("Windows/Upgrades/SlotUnavailiableMessage", "3"), Managers.Windows.MenuCanvas.Transform, default)),
        ["SpecialDeliveryWindow"] = OrderUpgrade,
        ["UpgradesArrivedWindow"] = Ask(() => Managers.Dialogs.ShowUpgradesArrivedWindow(
            [(Truck, CarComponentTypeEnum.ENGINE), (Truck, CarComponentTypeEnum.BODY)])),
    };

    static async Task OrderUpgrade()
    {
        // The empty action is enough: only the window itself is needed before the purchases.
        await Then("UpgradesWindow", static () => { });
        // Read once and kept, so that purchases, order and window concern the same component even
        // if another becomes the cheapest meanwhile.
        var component = Truck.CheapestAvailableComponentForSilver.Value!;
        var seller = new UIUpgradeStages.PurchasesHandler(Managers.Store, Truck, component);
        // With a delivery already under way, nothing is bought and the window is shown at once.
        if (component.Delivery.Value == null)
        {
            // The first levels would come at once.
            for (var level = 0; level < 2; level++)
            {
                await seller.BuyAsync();
                await Platform.Loop.Delay(2, Platform.Clock.RealTime);
            }
            // Comes after the two bought levels: from level 0, levels 1 and 2 are bought and the
            // third is ordered.
            await seller.OrderAsync();
            await Platform.Loop.Delay(1, Platform.Clock.RealTime);
        }
        MenuEventHelper.ShowSpecialDelivery(seller, "", "");
    }
}
