namespace Velmora.Engine.Data;

/// <summary>Short texts by key that outlive the process: preferences and identities.</summary>
public interface IKeyValueStore
{
    /// <summary>Null when nothing is stored under the key.</summary>
    string? Read(string key);
    void Write(string key, string text);
    void Delete(string key);

    /// <summary>
    /// Asks for the changes to reach the disk. They are gathered for a moment and written beside the loop,
    /// so this may be called after every change.
    /// </summary>
    void Flush();
}
