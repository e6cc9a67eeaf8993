namespace Velmora.Engine.Device;

/// <summary>The publisher's own services, with the player's word on what may be shared.</summary>
public interface IPublisher
{
    /// <summary>The player must be given the choice not to share.</summary>
    bool OffersDoNotShare { get; }

    /// <summary>Remembered on this device.</summary>
    bool DoNotShare { get; set; }

    /// <summary>Without consent to advertising.</summary>
    void Start(string appId, string appSecret, string trackerId);

    void Report(string name, IReadOnlyDictionary<string, object?> details);
}
