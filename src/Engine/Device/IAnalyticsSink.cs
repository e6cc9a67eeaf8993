namespace Velmora.Engine.Device;

/// <summary>An outside service that collects events about one player.</summary>
public interface IAnalyticsSink : IEventSink
{
    /// <summary>Off until it is switched on; events are dropped meanwhile.</summary>
    bool IsEnabled { get; set; }

    /// <summary>A setting of the service, or something that it shall know of the player.</summary>
    void SetProperty(string name, string value);

    /// <summary>Forgets what it knows of the player.</summary>
    void ResetData();
}
