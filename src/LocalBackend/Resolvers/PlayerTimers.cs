/*
 * Applies what time has done to a player since the last request. CatchUp first pulls back stamps
 * that lie too far ahead, then refills fuel, moves the daily reward on and lets the other
 * resolvers renew their own parts. The steps work directly on the profile in the context, and
 * later ones rely on the corrected stamps.
 */
using Drayline.Core.PerformanceIndex;
using Drayline.Economy;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>Brings a player up to the moment of a request: what happened by itself since the last one.</summary>
static class PlayerTimers
{
    public static void CatchUp(RequestContext context)
    {
        var profile = context.Profile;
        KeepStampsInReach(context, profile);
        // FuelRefill changes both values through ref parameters, so they go into locals and are
        // written back afterwards.
        var (fuel, next) = (profile.Fuel.Count, profile.Fuel.Next);
        FuelRefill.CatchUp(context.Rows.Fuel, context.Reached, ref fuel, ref next);
        (profile.Fuel.Count, profile.Fuel.Next) = (fuel, next);
        RenewDailyReward(context, profile.DailyReward);
        DailyRaceResolvers.Renew(context);
        PrizeParts.FitToTrucks(context);
        TournamentResolvers.DropEnded(context);
        WheelResolvers.Renew(context);
        FestivalResolvers.Renew(context);
        OfferResolvers.Renew(context);
        ProfileResolvers.RenewAvatars(context);
    }

    static void RenewDailyReward(RequestContext context, DailyRewardServerData reward)
    {
        if (context.IsReached(reward.Next))
        {
            var isNewRound = false;
            // A reward that still waits is not replaced, and a day already noted for the player
            // brings no other. Missed days therefore do not move the calendar on.
            if (!reward.Available && !context.Player.DailyRewardDays.Has(context.Today))
            {
                // With 7 days, index 6 is followed by 0, which starts a new round. The lower bound
                // of 1 avoids a division by zero when the list is empty.
                reward.DayIndex = (reward.DayIndex + 1) % Math.Max(1, reward.List.Count);
                reward.Available = true;
                isNewRound = reward.DayIndex == 0;
            }
            LetCalendarGrow(context, reward, isNewRound);
        }
        // Set even when the old stamp was not reached, so it cannot lie beyond the coming
        // midnight.
        reward.Next = context.Midnight;
    }

    /// <summary>Its cash and its truck are those of the highest open tier. The truck comes once.</summary>
    static void LetCalendarGrow(RequestContext context, DailyRewardServerData reward, bool isNewRound)
    {
        // Cash is worked out from the list of a new profile, not from the present one, because
        // this runs again and again and would otherwise multiply its own result. A pattern of 100
        // at tier value 3 gives 300 each time.
        var (tier, first) = (Career.HighestTier(context), context.Economy.NewProfile().DailyReward.List);
        string[] garage = [.. context.Trucks.Select(static truck => truck.ConfigKey)];
        // Truck days are matched first. In a new round they lose their truck for an epic one, and
        // from then on fall through to the last case, which keeps a day as it is.
        reward.List = [.. reward.List.Select((day, index) => day switch
        {
            { Trucks: [var truck, ..] } => isNewRound ? new PossibleReward { epic = 1 } : new PossibleReward { Trucks = [Presents.Lacking(context.Rows, truck, tier, garage)] },
            { Silver: > 0 } when first.ElementAtOrDefault(index) is { Silver: > 0 } pattern => new PossibleReward { Silver = pattern.Silver * (int)tier },
            _ => day,
        })];
    }

    /// <summary>
    /// A computer's clock may have been ahead and put right since: nobody waits longer than the rules say.
    /// </summary>
    static void KeepStampsInReach(RequestContext context, Profile profile)
    {
        // Stamps are only ever lowered. With Now at 1000 and a wait of 300, 5000 becomes 1300,
        // 1200 stays, and 0 stays 0, so an empty timer does not turn into an order.
        int InReach(int stamp, int seconds) => Math.Min(stamp, context.Now + seconds);

        // A refill that came early has put the next one as much further ahead.
        profile.Fuel.Next = Math.Min(profile.Fuel.Next, context.Reached + context.Rows.Fuel.FuelDeltaTime);
        profile.Fuel.NextAdAvailable = InReach(profile.Fuel.NextAdAvailable, context.Settings.Fuel.VideoSeconds);
        profile.FreeChestNext = InReach(profile.FreeChestNext, context.Settings.Chests.FreeSeconds);
        profile.AdChestNext = InReach(profile.AdChestNext, context.Settings.Chests.VideoSeconds);
        profile.DailyQuestsNext = Math.Min(profile.DailyQuestsNext, context.Midnight);
        profile.Offers = profile.Offers.ConvertAll(offer => offer with { Expire = InReach(offer.Expire, context.Settings.Offers.Seconds) });
        foreach (var truck in context.Trucks)
        {
            // The timer does not tell which level was ordered, so the longest wait of the tier is
            // the limit for each component. Without any waits that limit is 0, and the stamp falls
            // back to the present at most.
            var waits = context.Economy.Timers(context.Economy.TierOf(truck));
            truck.Timers.TruckDelivery = InReach(truck.Timers.TruckDelivery, waits.TruckDelivery);
            foreach (var component in CarUpgrades.ValidUpgrades)
                truck.Timers[component] = InReach(truck.Timers[component], waits.UpgradeLevels.DefaultIfEmpty().Max());
        }
    }
}
