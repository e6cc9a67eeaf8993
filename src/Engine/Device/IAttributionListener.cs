/*
 * Receives two kinds of attribution result as texts, each with a call for success and one for
 * failure; IAttribution.Start takes the listener.
 */
namespace Velmora.Engine.Device;

public interface IAttributionListener
{
    /// <param name="conversionData">A JSON text.</param>
    void onConversionDataSuccess(string conversionData);
    void onConversionDataFail(string error);
    void onAppOpenAttribution(string validateResult);
    void onAppOpenAttributionFailure(string error);
}
