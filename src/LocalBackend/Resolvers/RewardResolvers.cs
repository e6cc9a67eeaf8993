/*
 * Pays rewards that wait on the player's state: the next rank, the day's entry, and the video
 * bonus that a won race left behind. Each handler refuses when nothing is due, marks the reward as
 * taken, and only then gives it through Wallet.
 */
using Drayline.Economy;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>Rewards for ranks, for coming back each day, and for watched videos.</summary>
static class RewardResolvers
{
    public static void Register(OperationTable table)
    {
        table["profile_rank_reward"] = (context, args) => RewardRank(context, args.Number("Rank"));
        table["profile_daily_reward"] = (context, _) => RewardDay(context);
        table["profile_ads_reward"] = (context, _) => RewardVideo(context);
    }

    static Gain RewardRank(RequestContext context, int rank)
    {
        // Ranks are taken one by one: with 4 rewarded and 7 reached, only 5 is accepted.
        if (rank != context.Profile.RankRewarded + 1 || rank > context.Rows.Rank.GetRankData(context.Profile.Exp).Rank)
            throw Refusal.OutOfStep("this rank has no reward to take");
        context.Profile.RankRewarded = rank;
        var rules = context.Settings.Rank;
        // Every fifth rank pays GoldEveryFifthRank in place of the usual gold, not on top of it.
        return new Gain(context.Profile, Wallet.Give(context, new ChestContains
        {
            Silver = rules.SilverPerRank * rank,
            Gold = rank % 5 == 0 ? rules.GoldEveryFifthRank : rules.Gold,
        }));
    }

    static Gain RewardDay(RequestContext context)
    {
        var reward = context.Profile.DailyReward;
        if (!reward.Available)
            throw Refusal.OutOfStep("today's reward was taken");
        // The day moves on at midnight: this answer cannot carry it.
        reward.Available = false;
        context.Player.DailyRewardDays.Add(context.Today);
        return new Gain(context.Profile, Wallet.Give(context, Wallet.Draw(context, context.Draw(), reward.List[reward.DayIndex])));
    }

    static Gain RewardVideo(RequestContext context)
    {
        if (!context.Player.HasVideoBonus)
            throw Refusal.OutOfStep("no race has a bonus to take");
        context.Player.HasVideoBonus = false;
        // The amount follows the last rank whose reward was taken, which may lie below the rank
        // reached.
        var cash = Prices.RaceVideoBonus(context.Rows.Globals, context.Profile.RankRewarded);
        return new Gain(context.Profile, Wallet.Give(context, new ChestContains { Silver = cash }));
    }
}
