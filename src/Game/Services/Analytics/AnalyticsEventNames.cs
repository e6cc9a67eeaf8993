/*
 * Holds the names under which events are reported. The reporting calls and the filter in
 * AnalyticsService use the same constants, so a withheld event matches by its text; changing a
 * value changes what receivers get.
 */
namespace Velmora.Services.Analytics;

public static class AnalyticsEventNames
{
    public const string RaceStart = "race_start";
    public const string Start = "start";
    public const string Shift = "shift";
    public const string Nitrous = "nitrous";
    public const string RaceFinish = "race_finish";
    public const string Tutorial = "tutorial_show";
    public const string UnknownDevice = "unknown_device";
    public const string PerformanceStats = "perf_stats";
    public const string GdprWindowShow = "gdpr_show";
    public const string GdprAccept = "gdpr_accept";
    public const string RewardedVideoWatched = "ad_reward";
    public const string DialogShowed = "dialog_show";
    public const string OfferBannerShown = "offer_banner_show";
}
