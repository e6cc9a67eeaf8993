using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.MVVM.Models;

/// <summary>What the player's model itself asks of the backend. Answers come back as changes of the profile.</summary>
public interface IPlayerBackend
{
    Task SelectTruck(TruckServerData truck);

    Task RenewDailyQuests();

    /// <summary>A new day has begun for the daily race.</summary>
    Task RenewDailyRace();

    /// <summary>A new day has begun for the daily reward.</summary>
    Task RenewDailyReward();

    /// <summary>The tournaments that are open now.</summary>
    Task RenewTournamentsInfo();

    /// <summary>The tournaments that the player has entered.</summary>
    Task RenewTournamentsRegistered();

    /// <summary>A new day has begun for the wheel and the festival.</summary>
    Task RenewEvents();

    /// <summary>Tells the seconds played today. It fails unless the backend has them.</summary>
    Task ReportPlayTime(long seconds);

    Task ShortenTruckDelivery(int truckIndex, string tuid);

    Task ShortenUpgradeDelivery(int truckIndex, string tuid, CarComponentTypeEnum component);

    Task ChangeAvatar(Avatar avatar);

    Task UpdateStatistics(GameStatistics statistics);

    Task<ChestContains> TakeRankReward(int rank);
}
