namespace Drayline.Ads;

/// <summary>The places for which an ad can be asked. The game has one.</summary>
public static class AdZones
{
    public const string RewardedVideo = "rewardedVideo";

    public static IReadOnlyList<string> RewardedZones { get; } = [RewardedVideo];
    /// <summary>Nothing in the game uses it today.</summary>
    public static IReadOnlyList<string> AllZones { get; } = [.. RewardedZones];

    /// <summary>Nothing in the game uses it today.</summary>
    public static bool IsRewarded(string zone) => RewardedZones.Contains(zone);
}
