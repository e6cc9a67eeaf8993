namespace Velmora.Engine.Device;

/// <summary>The publisher's own services, with the player's word on what may be shared.</summary>
public interface IPublisher
{
    /// <summary>Remembered on this device.</summary>
    bool DoNotShare { get; set; }
    void Report(string name, IReadOnlyDictionary<string, object?> details);
}
