namespace Velmora.Engine.Device.StandIns;

/// <summary>Stands in for a service of analytics or attribution: what that would be sent becomes a line of the log.</summary>
public sealed class LogSink(string service) : IAnalyticsSink, IAttribution
{
    readonly Dictionary<string, string> properties = [];

    public bool IsEnabled { get; set; }
    public bool IsAnonymous { get; set; }
    public IReadOnlyDictionary<string, string> Properties => properties;

    /// <summary>Nobody has advertised the game here, so the listener hears nothing.</summary>
    public void Start(string developerKey, string appId, IAttributionListener listener) => IsEnabled = true;

    public void Send(string name, IReadOnlyDictionary<string, object?>? details = null)
    {
        if (IsEnabled)
            LogServices.Write($"{service} (not connected)", name, details);
    }

    public void SetProperty(string name, string value) => properties[name] = value;

    public void ResetData() => properties.Clear();
}
