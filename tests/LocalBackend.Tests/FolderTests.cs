/*
 * Checks against real Unix mode bits who can reach the backend's data folder, and that an unusable
 * folder or file is named in the error. The tests work in a temporary folder and go in through
 * FolderLock.OfGame, a whole backend start or BackendServices.Open. What else lies in the folder
 * decides whether the folder itself or the single files are closed.
 */
using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Drayline.LocalBackend.Tests;

/// <summary>Who may read and write the files.</summary>
[UnsupportedOSPlatform("windows")]
public sealed class FolderTests : IDisposable
{
    const UnixFileMode Others = UnixFileMode.GroupRead | UnixFileMode.GroupWrite | UnixFileMode.GroupExecute
        | UnixFileMode.OtherRead | UnixFileMode.OtherWrite | UnixFileMode.OtherExecute;

    // The system's "nobody".
    const int OtherUser = 65534;

    /// <summary>
    /// xUnit makes a new instance for each test, so modes set in one test never reach another.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("drayline-folder-").FullName;

    public FolderTests() => Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows has other rights.");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    LocalBackendOptions Options => new() { DataFolder = folder, ContentFolder = TestBackend.Content, Log = _ => { } };

    /// <summary>
    /// One of the six bits is enough to count as open; false means that group and others have no
    /// rights at all.
    /// </summary>
    static bool IsOpen(string path) => (File.GetUnixFileMode(path) & Others) != 0;

    [Fact]
    public void AFolderThatWasOpenToOthersIsClosed()
    {
        File.WriteAllText(Path.Combine(folder, "device-id"), "");
        File.SetUnixFileMode(folder, File.GetUnixFileMode(folder) | Others);

        using var game = FolderLock.OfGame(folder);

        Assert.False(IsOpen(folder));
    }

    [Fact]
    public async Task BesideOtherThingsTheFilesAreClosedInstead()
    {
        var notes = Path.Combine(folder, "notes.txt");
        File.WriteAllText(notes, "");
        File.SetUnixFileMode(notes, File.GetUnixFileMode(notes) | Others);
        File.SetUnixFileMode(folder, File.GetUnixFileMode(folder) | Others);

        // The log holds what the file does; it is there while the backend runs.
        await using var backend = await LocalBackendHost.Start(Options);

        // With notes.txt beside the backend's files, the folder and that file keep the modes set
        // above, so the protection has to lie on each database file.
        Assert.True(IsOpen(folder) && IsOpen(notes));
        string[] secret = ["backend.db", "backend.db-wal", "backend.db.copy"];
        Assert.All(secret, file => Assert.False(IsOpen(Path.Combine(folder, file)), file));
    }

    [Fact]
    public void AFolderThatCannotBeMadeIsNamed()
    {
        // The parent "file" is a plain file, so no folder can be made beneath it, whatever rights
        // the user has.
        var impossible = Path.Combine(folder, "file", "Drayline");
        File.WriteAllText(Path.Combine(folder, "file"), "");
        Assert.Contains($"The folder {impossible}", Assert.Throws<IOException>(() => FolderLock.OfGame(impossible)).Message);
    }

    [Fact]
    public async Task ASavedGameOfAnotherUserIsNamedAtTheStart()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux() && Environment.IsPrivilegedProcess, "Only Linux's root can be another user for a while.");
        // One full start and stop leaves a database that belongs to root.
        await (await LocalBackendHost.Start(Options)).DisposeAsync();
        // Without root's old lock file, and with the folder opened below, the other user gets past
        // the lock and fails at backend.db.
        File.Delete(Path.Combine(folder, "backend.lock"));
        foreach (var file in Directory.GetFiles(folder))
            File.SetUnixFileMode(file, File.GetUnixFileMode(file) | UnixFileMode.OtherRead);
        File.SetUnixFileMode(folder, File.GetUnixFileMode(folder) | Others);

        Exception? problem = null;
        // The changed user holds for one thread, so a thread of its own keeps the test runner's
        // threads as root. Record.Exception carries the failure out, because an unhandled
        // exception there would end the process.
        var start = new Thread(() =>
        {
            _ = ActAs(OtherUser);
            problem = Record.Exception(() => BackendServices.Open(Options).GetAwaiter().GetResult().Dispose());
        });
        start.Start();
        start.Join();

        Assert.Contains(Path.Combine(folder, "backend.db"), Assert.IsType<IOException>(problem).Message);
    }

    /// <summary>Changes what this thread alone may do with files.</summary>
    [DllImport("libc", EntryPoint = "setfsuid")]
    static extern int ActAs(int user);
}
