/*
 * Checks that a key-value store keeps its entries on disk across restarts, half-written files and
 * refused writes, and that FolderFiles rejects names leading out of its folder. A second store
 * opened on the same folder plays the next start of the program. Disposing a store is what brings
 * its pending writes to disk.
 */
using Velmora.Engine.Data;

namespace Velmora.Engine.Tests.Data;

public sealed class FileKeyValueStoreTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("store").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void WhatWasWrittenIsThereAtTheNextStart()
    {
        using (var first = new FileKeyValueStore(folder))
        {
            // Slashes, dots and a colon cannot all stand in a file name, so this key shows that
            // names are converted and still found again.
            first.Write("local-1:pool/../_unauth", "Ёжик\n\"quoted\"");
            first.Write("gone", "1");
            first.Delete("gone");
        }

        var second = new FileKeyValueStore(folder);
        Assert.Equal("Ёжик\n\"quoted\"", second.Read("local-1:pool/../_unauth"));
        Assert.Null(second.Read("gone"));
    }

    [Fact]
    public void AHalfWrittenFileOfAKilledProcessChangesNothing()
    {
        using (var first = new FileKeyValueStore(folder))
            first.Write("key", "old");
        // What a process killed while writing would leave beside the real file. It must neither be
        // read nor hinder the next write.
        File.WriteAllText(Directory.GetFiles(folder).Single() + ".new", "ha");

        using (var second = new FileKeyValueStore(folder))
        {
            Assert.Equal("old", second.Read("key"));
            second.Write("key", "new");
        }
        Assert.Equal("new", new FileKeyValueStore(folder).Read("key"));
    }

    [Fact]
    public void ADiskThatRefusesLosesNothingAndIsTriedAgain()
    {
        var inner = Path.Combine(folder, "preferences");
        // A file with the folder's name makes creating the folder fail, so nothing can be saved.
        File.WriteAllText(inner, "a file where the folder should be");
        var store = new FileKeyValueStore(inner);
        store.Write("key", "value");
        // The failed save does not throw, and the value stays readable in memory. Once the
        // obstacle is gone, a second Dispose writes it.
        store.Dispose();
        Assert.Equal("value", store.Read("key"));

        File.Delete(inner);
        store.Dispose();
        Assert.Equal("value", new FileKeyValueStore(inner).Read("key"));
    }

    /// <summary>
    /// One name climbs directly, one is absolute, and one goes down first and then climbs past the
    /// folder.
    /// </summary>
    [Theory]
    [InlineData("../outside")]
    [InlineData("/outside")]
    [InlineData("a/../../outside")]
    public async Task FilesStayInTheirFolder(string name)
    {
        var files = new FolderFiles(Path.Combine(folder, "cache"));
        await Assert.ThrowsAsync<ArgumentException>(() => files.Write(name, new byte[1]));
        await Assert.ThrowsAsync<ArgumentException>(() => files.Read(name));
    }
}
