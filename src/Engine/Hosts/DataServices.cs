using Velmora.Engine.Data;

namespace Velmora.Engine.Hosts;

/// <summary>Storage and network of a host. Without a folder of the player's it works in one that ends with the host.</summary>
sealed class DataServices : IDisposable
{
    readonly string? passingFolder;
    readonly FileKeyValueStore store;
    readonly DesktopHttp http;

    public DataServices(HostOptions options)
    {
        var folder = options.DataFolder.Length > 0
            ? options.DataFolder
            : passingFolder = Path.Combine(Path.GetTempPath(), "drayline-" + Guid.NewGuid().ToString("N"));
        Platform.Store = store = new FileKeyValueStore(Path.Combine(folder, "preferences"));
        Platform.Files = new FolderFiles(Path.Combine(folder, "files"));
        Platform.Cache = new FolderFiles(Path.Combine(folder, "cache"));
        Platform.Http = http = new DesktopHttp(options.LocalHosts);
        Platform.Datagram = new DesktopDatagram();
    }

    public void Dispose()
    {
        store.Dispose();
        http.Dispose();
        if (Directory.Exists(passingFolder))
            Directory.Delete(passingFolder, recursive: true);
    }
}
