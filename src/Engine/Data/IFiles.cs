namespace Velmora.Engine.Data;

/// <summary>
/// Whole files below one folder of the player, read and written beside the loop. Names are relative with "/" between
/// the folders; a name that leads out of the folder is refused.
/// </summary>
public interface IFiles
{
    /// <summary>Null when there is no such file.</summary>
    Task<byte[]?> Read(string name);

    /// <summary>The file holds either all of the new bytes or what it held before.</summary>
    Task Write(string name, ReadOnlyMemory<byte> bytes);
    Task Delete(string name);
}
