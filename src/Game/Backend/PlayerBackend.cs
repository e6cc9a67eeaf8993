/*
 * Passes each request of the player's model on to Backend and keeps no state. Most methods hand
 * back Backend's own task, so a failure reaches whoever awaits it. Two do more: UpdateStatistics
 * translates the model's type into a request argument, and TakeRankReward unwraps the answer.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.Profiles;

namespace Drayline.Server;

/// <summary>Connects the player's model to the backend.</summary>
public sealed class PlayerBackend : IPlayerBackend
{
    public Task SelectTruck(TruckServerData truck) => Backend.ProfileTruckSelect(truck);

    public Task RenewDailyQuests() => Backend.QueryDailyQuests();

    public Task RenewDailyRace() => Backend.QueryDailyRace();

    public Task RenewDailyReward() => Backend.QueryDailyReward();

    public Task RenewTournamentsInfo() => Backend.DailyTournamentRefreshInfo();

    public Task RenewTournamentsRegistered() => Backend.DailyTournamentRefreshRegistered();

    public Task RenewEvents() => Backend.QueryEvents();

    public Task ReportPlayTime(long seconds) => Backend.ProgressPlayTimeQuest(seconds);

    public Task ShortenTruckDelivery(int truckIndex, string tuid) => Backend.ProfileTruckDeliveryDecreaseWithAd(truckIndex, tuid);

    public Task ShortenUpgradeDelivery(int truckIndex, string tuid, CarComponentTypeEnum component) =>
        Backend.ProfileUpgradeDeliveryDecreaseWithAd(truckIndex, tuid, component);

    public Task ChangeAvatar(Avatar avatar) => Backend.ChangeAvatar(avatar);

    /// <summary>
    /// Copies the four totals at the moment of the call, so later changes to the statistics do not
    /// alter this request.
    /// </summary>
    public Task UpdateStatistics(GameStatistics statistics) => Backend.ProfileGameStatisticsUpdate(new GameStatisticsInput
    {
        SilverEarned = statistics.SilverEarned,
        TrucksOwned = statistics.TrucksOwned,
        TotalPlayingTime = statistics.TotalPlayingTime,
        TuningTime = statistics.TuningTime,
    });

    /// <summary>
    /// A missing answer and an answer without contents both end in the exception, so the caller
    /// never receives null.
    /// </summary>
    public async Task<ChestContains> TakeRankReward(int rank) =>
        (await Backend.TakeRankReward(rank))?.Contains ?? throw new InvalidOperationException("The backend gave no reward.");
}
