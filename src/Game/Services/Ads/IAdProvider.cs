namespace Drayline.Ads;

/// <summary>Where videos come from. It reports to an <see cref="IAdProviderListener"/>.</summary>
public interface IAdProvider : IDisposable
{
    void ShowAd(string zone);
    void ShowRewardedVideo(string zone);
    bool IsAdAvailable(string zone);
    bool IsRewardedVideoAvailable(string zone);
    void PreloadAd(string zone);
    void PreloadRewardedVideo(string zone);
    void GDPRConsent(bool consent);
}
