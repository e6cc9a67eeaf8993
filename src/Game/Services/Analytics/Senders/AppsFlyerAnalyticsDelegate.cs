/*
 * Logs what the attribution callbacks bring and passes one of them on: a successful conversion
 * result is also raised through ConversionDataReceived, with the same string. Failures and
 * app-open results end in the log, so a subscriber hears nothing of them.
 */
using Velmora.Engine.Device;

namespace Velmora.Services.Analytics;

/// <summary>Hears what the attribution service has found out.</summary>
public sealed class AppsFlyerAnalyticsDelegate : IAttributionListener
{
    readonly ILogger _logger = LoggingService.GetLogger<AppsFlyerAnalyticsDelegate>();

    public event Action<string>? ConversionDataReceived;

    public void onConversionDataSuccess(string conversionData)
    {
        _logger.Log("conversion data received: {0}", conversionData);
        ConversionDataReceived?.Invoke(conversionData);
    }

    public void onConversionDataFail(string error) => _logger.Log("conversion data received with error: {0}", error);

    public void onAppOpenAttribution(string validateResult) => _logger.Log("AppOpenAttribution: {0}", validateResult);

    public void onAppOpenAttributionFailure(string error) => _logger.Log("AppOpenAttributionFailure with error: {0}", error);
}
