/*
 * Claims upgrades from the store, either the single one named on the blackboard or all that the
 * deliveries watcher lists. _OnEnterInternal chooses between ConfirmOne and Confirm, which run on
 * after it returns. Both call Finish in a finally block, so the state ends even when a delivery
 * throws.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.UI;
using Velmora.Services;

namespace Drayline.Core.States;

/// <summary>Takes upgrades that have arrived, or one that shall come at once.</summary>
public sealed class ClaimArrivedUpgradesState() : AbstractGarageState("ClaimArrivedUpgradesState", isPreviousState: true)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var one = DraylineBlackboard.ShowConcreteUpgrade;
        // Cleared at once, or the next entry would claim this upgrade again instead of what has
        // arrived.
        DraylineBlackboard.ShowConcreteUpgrade = null;
        (one is { Car: { } truck, Component: var component }
            ? ConfirmOne(truck, component)
            : Confirm(Services.DeliveriesWatcher)).RunLogged();
    }

    async Task ConfirmOne(CarModel truck, CarComponentTypeEnum component)
    {
        var isTaken = false;
        try
        {
            isTaken = await Managers.Store.Deliver(truck, component, useBlocker: true) == StoreManagerStatus.Successful;
        }
        finally
        {
            Finish(isTaken);
        }
    }

    async Task Confirm(IDeliveriesWatcher watcher)
    {
        try
        {
            // Works on a copy, so the watcher's list may change while upgrades are delivered. One
            // that fails does not stop the others: with two of three taken, HasClaimFailed is set
            // and ClaimCondition holds back further claims.
            List<(CarModel Truck, CarComponentTypeEnum Component)> arrived = [.. watcher.ArrivedComponents], taken = [];
            using (GlobalWindowBlockerDisposable.SetBlockerWithWaiter(useFade: true))
                foreach (var upgrade in arrived)
                    if (await Managers.Store.Deliver(upgrade.Truck, upgrade.Component, useBlocker: false) == StoreManagerStatus.Successful)
                        taken.Add(upgrade);
            // The rest waits for the next visit to the garage.
            DraylineBlackboard.HasClaimFailed |= taken.Count < arrived.Count;
            if (taken.Count == 0)
                return;
            if (await Managers.Dialogs.ShowUpgradesArrivedWindow(taken) && taken is [var only])
            {
                // Only a single upgrade leads to its own screen. The step after entry is stored
                // before SelectTruck asks for the home menu, which is to run it.
                HomeMenuState.AfterEnter = () => MenuEventHelper.ShowUpgrades(only.Component);
                MainEventsHelper.SelectTruck(only.Truck.TruckServerData!.TUID, showHomeMenu: true, goToMainMenu: false, applyToProfile: true);
            }
        }
        finally
        {
            Finish();
        }
    }
}
