/*
 * Pays three kinds of reward, each guarded by a mark in the player's data: the last rank rewarded,
 * the daily reward's Available flag and the video bonus flag. Each method checks its mark, changes
 * it, and then gives the contents through Purse.
 */
using Drayline.Economy;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Desks;

/// <summary>Rewards for ranks, for coming back each day, and for watched videos.</summary>
static class RewardDesk
{
    public static void Open(OperationTable table)
    {
        table["profile_rank_reward"] = (visit, ask) => RewardRank(visit, ask.Number("Rank"));
        table["profile_daily_reward"] = (visit, _) => RewardDay(visit);
        table["profile_ads_reward"] = (visit, _) => RewardVideo(visit);
    }

    static Gain RewardRank(Visit visit, int rank)
    {
        // Ranks are taken one by one: after rank 4 only rank 5 is accepted, and only once the
        // experience has reached it.
        if (rank != visit.Profile.RankRewarded + 1 || rank > visit.Rows.Rank.GetRankData(visit.Profile.Exp).Rank)
            throw Refusal.OutOfStep("this rank has no reward to take");
        visit.Profile.RankRewarded = rank;
        var rules = visit.Settings.Rank;
        // Ranks 5, 10, 15 and so on give GoldEveryFifthRank in place of the usual gold, not on top
        // of it.
        return new Gain(visit.Profile, Purse.Give(visit, new ChestContains
        {
            Silver = rules.SilverPerRank * rank,
            Gold = rank % 5 == 0 ? rules.GoldEveryFifthRank : rules.Gold,
        }));
    }

    static Gain RewardDay(Visit visit)
    {
        var reward = visit.Profile.DailyReward;
        if (!reward.Available)
            throw Refusal.OutOfStep("today's reward was taken");
        // The day moves on at midnight: this answer cannot carry it.
        reward.Available = false;
        return new Gain(visit.Profile, Purse.Give(visit, Purse.Draw(visit, visit.Draw(), reward.List[reward.DayIndex])));
    }

    static Gain RewardVideo(Visit visit)
    {
        if (!visit.Player.HasVideoBonus)
            throw Refusal.OutOfStep("no race has a bonus to take");
        visit.Player.HasVideoBonus = false;
        // Reckoned from the last rank rewarded, not from the rank the experience has reached.
        var cash = Prices.RaceVideoBonus(visit.Rows.Globals, visit.Profile.RankRewarded);
        return new Gain(visit.Profile, Purse.Give(visit, new ChestContains { Silver = cash }));
    }
}
