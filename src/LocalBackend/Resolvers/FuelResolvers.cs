/*
 * Takes fuel for races and refills the tank for gold or for a video. Both refills end in Fill,
 * which hands the units to the wallet, while Burn changes the tank in the profile itself.
 */
using Drayline.Economy;
using Drayline.LocalBackend.Graph;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Resolvers;

static class FuelResolvers
{
    public static void Register(OperationTable table)
    {
        table["profile_refuel"] = (context, _) =>
        {
            Wallet.ChargeGold(context, context.Rows.Fuel.FuelRefuelGoldCost);
            // Adds the full FuelMax, whatever is still in the tank.
            return Fill(context, context.Rows.Fuel.FuelMax);
        };
        table["profile_refuel_ads"] = (context, _) =>
        {
            if (!context.IsReached(context.Profile.Fuel.NextAdAvailable))
                throw Refusal.OutOfStep("the next video is not due yet");
            // Set only after the check has passed, so a refused request does not push the next
            // video back.
            context.Profile.Fuel.NextAdAvailable = context.Now + context.Settings.Fuel.VideoSeconds;
            return Fill(context, context.Rows.Fuel.FuelRefuelAdsCount);
        };
    }

    /// <summary>A race start takes fuel, a restart too.</summary>
    public static void Burn(RequestContext context, int units)
    {
        var tank = context.Profile.Fuel;
        // TryTake works on copies, which are written back only when it succeeds, so a refused race
        // leaves the tank as it was.
        var (count, next) = (tank.Count, tank.Next);
        if (!FuelRefill.TryTake(context.Rows.Fuel, units, context.Now, ref count, ref next))
            throw new Refusal("NotEnoughFuel", "There is not enough fuel for this race.");
        (tank.Count, tank.Next) = (count, next);
    }

    // Above the maximum, too: bought fuel is never lost.
    static Profile Fill(RequestContext context, int units)
    {
        Wallet.Give(context, new ChestContains { Fuel = units });
        return context.Profile;
    }
}
