namespace Velmora.Engine.Device;

/// <summary>Takes note of what happens in the game, for those who improve it.</summary>
public interface IEventSink
{
    void Send(string name, IReadOnlyDictionary<string, object?>? details = null);
}
