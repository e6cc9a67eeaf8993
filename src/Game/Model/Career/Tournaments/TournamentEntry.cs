using Drayline.Config;
using Drayline.Profiles;
using Drayline.Server;

namespace Drayline.MVVM.Models;

/// <summary>Which trucks may enter a tournament, and what those of the other players are.</summary>
public static class TournamentEntry
{
    static readonly ILogger _logger = LoggingService.GetLogger<TierTournamentModel>();

    /// <summary>Named trucks count in place of the brands. Both lists are in lower case.</summary>
    public static bool Admits(CarInfo truck, CarTierEnum tier, List<string> brands, List<string> keys) => truck.baseCarTier == tier
        && (keys.Count > 0 ? keys.Contains(truck.Key?.ToLowerInvariant() ?? "") : brands.Contains(truck.Brand?.ToLowerInvariant() ?? ""));

    /// <summary>None for a look that cannot be read, or that names a truck which this game does not have.</summary>
    public static TruckServerData? ReadTruck(this DailyTournamentPlayer player)
    {
        if (string.IsNullOrEmpty(player.TruckVisuals))
            return null;
        if (TournamentTruckVisuals.TryRead(player.TruckVisuals) is { } look)
            return look.GetTruckServerData();
        _logger.LogWarning("The Player:{0} has BAD TruckVisuals", player.UserID);
        return null;
    }

    /// <inheritdoc cref="ReadTruck"/>
    public static CarModel? ReadTruckModel(this DailyTournamentPlayer player)
    {
        if (player.ReadTruck() is not { } record)
            return null;
        var truck = new CarModel(record, ConfigManager.Config.Cars[record.ConfigKey], isNew: false);
        truck.ApplyConfig(ConfigManager.Config, ConfigManager.AdditionalConfig);
        return truck;
    }

    /// <summary>What is missing of it is taken from the one that everybody begins with.</summary>
    public static Avatar WholeAvatar(this DailyTournamentPlayer player) => new()
    {
        Face = player.Avatar.Face ?? "avatar_free_1",
        Frame = player.Avatar.Frame ?? "frame_free",
        Badge = player.Avatar.Badge ?? "badge_free",
    };
}
