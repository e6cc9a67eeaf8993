namespace Drayline.Ads;

/// <summary>The places for which an ad can be asked. The game has one.</summary>
public static class AdZones
{
    public const string RewardedVideo = "rewardedVideo";

    public static IReadOnlyList<string> RewardedZones { get; } = [RewardedVideo];
    public static IReadOnlyList<string> AllZones { get; } = [.. RewardedZones];

    public static bool IsRewarded(string zone) => RewardedZones.Contains(zone);
}
