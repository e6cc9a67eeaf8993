using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.UI;

namespace Drayline.Core.States;

/// <summary>Takes trucks that have arrived, or one that shall come at once, and goes home, where they drive in.</summary>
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
        var taken = isSurprise ? Best(trucks) : trucks[^1];
        MainEventsHelper.SelectTruck(taken.TruckServerData!.TUID, showHomeMenu: true, goToMainMenu: true, applyToProfile: true);
        Finish();
    }

    /// <summary>
    /// A truck that comes by itself takes the place of the one that the player races with only when it is the one for the next races of
    /// the career, or the stronger of two that are as good for them.
    /// </summary>
    static CarModel Best(List<CarModel> arrived)
    {
        var (tier, raced) = (Managers.Player.MaxUnlockedTierModel.CurrentValue?.Tier, Managers.Player.SelectedCarModel.CurrentValue);
        // From a race of a tournament the player goes back there, for which that truck was chosen.
        if (raced is not null && HomeMenuState.AfterEnter is not null && Managers.Player.SelectedLevelModel.Value is { TournamentId.Length: > 0 })
            return raced;
        return arrived.Append(raced).OfType<CarModel>()
            .MaxBy(truck => (truck.Tier == tier, truck.CurrentPPIndex.Value + truck.CurrentPPindexBonus.Value))!;
    }
}
