using Drayline.Core.PerformanceIndex;
using Drayline.Economy;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Desks;

/// <summary>Brings a player up to the moment of a request: what happened by itself since the last one.</summary>
static class Present
{
    public static void BringUp(Visit visit)
    {
        var profile = visit.Profile;
        KeepStampsInReach(visit, profile);
        var (fuel, next) = (profile.Fuel.Count, profile.Fuel.Next);
        FuelRefill.CatchUp(visit.Rows.Fuel, visit.Reached, ref fuel, ref next);
        (profile.Fuel.Count, profile.Fuel.Next) = (fuel, next);
        RenewDailyReward(visit, profile.DailyReward);
        DailyRaceDesk.Renew(visit);
        TournamentDesk.DropEnded(visit);
        EventDesk.Renew(visit);
        OfferDesk.Renew(visit);
        PersonDesk.RenewAvatars(visit);
    }

    static void RenewDailyReward(Visit visit, DailyRewardServerData reward)
    {
        if (visit.IsReached(reward.Next))
        {
            if (!reward.Available)
                reward.DayIndex = (reward.DayIndex + 1) % Math.Max(1, reward.List.Count);
            reward.Available = true;
        }
        reward.Next = visit.Midnight;
    }

    /// <summary>
    /// A computer's clock may have been ahead and put right since: nobody waits longer than the rules say.
    /// </summary>
    static void KeepStampsInReach(Visit visit, Profile profile)
    {
        int InReach(int stamp, int seconds) => Math.Min(stamp, visit.Now + seconds);

        // A refill that came early has put the next one as much further ahead.
        profile.Fuel.Next = Math.Min(profile.Fuel.Next, visit.Reached + visit.Rows.Fuel.FuelDeltaTime);
        profile.Fuel.NextAdAvailable = InReach(profile.Fuel.NextAdAvailable, visit.Settings.Fuel.VideoSeconds);
        profile.FreeChestNext = InReach(profile.FreeChestNext, visit.Settings.Chests.FreeSeconds);
        profile.AdChestNext = InReach(profile.AdChestNext, visit.Settings.Chests.VideoSeconds);
        profile.DailyQuestsNext = Math.Min(profile.DailyQuestsNext, visit.Midnight);
        profile.Offers = profile.Offers.ConvertAll(offer => offer with { Expire = InReach(offer.Expire, visit.Settings.Offers.Seconds) });
        foreach (var truck in visit.Trucks)
        {
            var waits = visit.Economy.Timers(visit.Economy.TierOf(truck));
            truck.Timers.TruckDelivery = InReach(truck.Timers.TruckDelivery, waits.TruckDelivery);
            foreach (var component in CarUpgrades.ValidUpgrades)
                truck.Timers[component] = InReach(truck.Timers[component], waits.UpgradeLevels.DefaultIfEmpty().Max());
        }
    }
}
