using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.UI;
using Velmora.Services;

namespace Drayline.Core.States;

/// <summary>Takes trucks that have arrived, or one that shall come at once, and goes home with the last of them.</summary>
public sealed class ClaimArrivedTrucksState() : DraylineState("ClaimArrivedTrucksState", isPreviousState: true)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var one = DraylineBlackboard.ShowConcreteTruck;
        DraylineBlackboard.ShowConcreteTruck = null;
        (one is null
            ? Confirm([.. Services.DeliveriesWatcher.ArrivedTrucks], isSurprise: true)
            : Confirm([one], isSurprise: false)).RunLogged();
    }

    /// <summary>What was taken before a failure stays taken.</summary>
    /// <param name="isSurprise">The player did not ask for them, so each is presented.</param>
    async Task Confirm(List<CarModel> trucks, bool isSurprise)
    {
        var isTaken = false;
        try
        {
            foreach (var truck in trucks)
            {
                if (await Managers.Store.Deliver(truck) != StoreManagerStatus.Successful)
                    return;
                if (isSurprise)
                    await new TruckDeliveryOpener().Open(new ChestContains { Trucks = [truck.TruckServerData!] });
            }
            isTaken = trucks.Count > 0;
        }
        finally
        {
            if (!isTaken)
            {
                // Only what came by itself would be asked for again and again.
                DraylineBlackboard.HasClaimFailed |= isSurprise;
                Finish(false);
            }
        }
        // On the home screen they drive in through the door, one after the other.
        MainEventsHelper.SelectTruck(trucks[^1].TruckServerData!.TUID, showHomeMenu: true, goToMainMenu: true, applyToProfile: true);
        Finish();
    }
}

/// <summary>Takes upgrades that have arrived, or one that shall come at once.</summary>
public sealed class ClaimArrivedUpgradesState() : AbstractGarageState("ClaimArrivedUpgradesState", isPreviousState: true)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var one = DraylineBlackboard.ShowConcreteUpgrade;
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
