namespace Velmora.Engine.Device;

/// <summary>An outside service that knows which advertisement has brought a player.</summary>
public interface IAttribution : IEventSink
{
    bool IsAnonymous { get; set; }

    void Start(string developerKey, string appId, IAttributionListener listener);
}
