/*
 * Refills the fuel tank for gold or for a video, and takes fuel from it for races. Both refills
 * end in Fill, which hands the units to Purse.Give, while Burn is called from outside with the
 * units a race needs.
 */
using Drayline.Economy;
using Drayline.LocalBackend.Graph;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Desks;

static class FuelDesk
{
    public static void Open(OperationTable table)
    {
        table["profile_refuel"] = (visit, _) =>
        {
            Purse.ChargeGold(visit, visit.Rows.Fuel.FuelRefuelGoldCost);
            return Fill(visit, visit.Rows.Fuel.FuelMax);
        };
        table["profile_refuel_ads"] = (visit, _) =>
        {
            if (!visit.IsReached(visit.Profile.Fuel.NextAdAvailable))
                throw Refusal.OutOfStep("the next video is not due yet");
            // The wait counts from this refill and not from the time the last one was due.
            visit.Profile.Fuel.NextAdAvailable = visit.Now + visit.Settings.Fuel.VideoSeconds;
            return Fill(visit, visit.Rows.Fuel.FuelRefuelAdsCount);
        };
    }

    /// <summary>A race start takes fuel, a restart too.</summary>
    public static void Burn(Visit visit, int units)
    {
        var tank = visit.Profile.Fuel;
        // TryTake works on these local copies, which are written back only when it succeeds, so a
        // refusal leaves the tank as it was.
        var (count, next) = (tank.Count, tank.Next);
        if (!FuelRefill.TryTake(visit.Rows.Fuel, units, visit.Now, ref count, ref next))
            throw new Refusal("NotEnoughFuel", "There is not enough fuel for this race.");
        (tank.Count, tank.Next) = (count, next);
    }

    // Above the maximum, too: bought fuel is never lost.
    static Profile Fill(Visit visit, int units)
    {
        Purse.Give(visit, new ChestContains { Fuel = units });
        return visit.Profile;
    }
}
