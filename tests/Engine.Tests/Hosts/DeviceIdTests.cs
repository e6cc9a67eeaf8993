/*
 * Checks that each outside backend is given its own lasting device id, while the game without one
 * uses the id stored in its folder. IdFor starts a short-lived host for a backend, so repeated
 * calls act as restarts on the same folder.
 */
using Velmora.Engine.Hosts;

namespace Drayline.Engine.Tests.Hosts;

public sealed class DeviceIdTests : IDisposable
{
    const string OwnId = "0123456789abcdef0123456789abcdef";

    readonly string folder = Directory.CreateTempSubdirectory("device").FullName;

    public DeviceIdTests() => File.WriteAllText(Path.Combine(folder, "device-id"), OwnId);

    public void Dispose() => Directory.Delete(folder, recursive: true);

    string IdFor(string backend)
    {
        using var host = HeadlessHost.Start(new HostOptions { DataFolder = folder, OutsideBackend = backend });
        return host.Id;
    }

    [Fact]
    public void EachOutsideBackendHearsAnotherId()
    {
        string[] backends = ["", "10.0.0.2:5080", "10.0.0.2:5081", "[::1]:5080", "files.example.com"];

        var ids = Array.ConvertAll(backends, IdFor);

        Assert.Equal(OwnId, ids[0]);
        Assert.Distinct(ids);
        Assert.Equal(ids, Array.ConvertAll(backends, IdFor));
    }

    [Fact]
    public void AnOutsideIdOutlivesTheLossOfEitherFile()
    {
        var id = IdFor("10.0.0.2:5080");
        // The colon of the address becomes an underscore in the file name.
        var file = Path.Combine(folder, "device-ids", "10.0.0.2_5080");

        // With its own file damaged, the id is found again through device-id. With device-id then
        // gone, the restored file alone must give it.
        File.WriteAllText(file, "x" + File.ReadAllText(file)[1..]);
        Assert.Equal(id, IdFor("10.0.0.2:5080"));
        File.Delete(Path.Combine(folder, "device-id"));
        Assert.Equal(id, IdFor("10.0.0.2:5080"));
    }
}
