/*
 * Receives what an IAdProvider reports about its ads, each time with the zone.
 */
namespace Drayline.Ads;

public interface IAdProviderListener
{
    void OnAdShown(string zone);
    void OnAdHidden(string zone);
    void OnRewardedVideoWatched(string zone, bool tillTheEnd);
    void OnAdReadyChanged(string zone, bool availability);
}
