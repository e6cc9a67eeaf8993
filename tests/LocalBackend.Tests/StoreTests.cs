using Drayline.LocalBackend.Store;
using Microsoft.Data.Sqlite;

namespace Drayline.LocalBackend.Tests;

public sealed class StoreTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("drayline-store-").FullName;

    string File => Path.Combine(folder, "backend.db");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    public static TheoryData<string> Damages => ["overwritten", "emptied", "deleted", "garbled player"];

    [Theory, MemberData(nameof(Damages))]
    public async Task ADamagedFileIsReplacedByItsCopyOfTheLastEvening(string damage)
    {
        string id;
        await using (var backend = await Start())
            id = await LogIn(backend);
        switch (damage)
        {
            case "overwritten": Overwrite(File); break;
            case "emptied": System.IO.File.WriteAllBytes(File, []); break;
            case "deleted": System.IO.File.Delete(File); break;
            default: Run("UPDATE players SET state = substr(state, 1, 100)"); break;
        }

        await using var repaired = await Start();

        Assert.Equal(id, await LogIn(repaired));
        Assert.Equal(damage != "deleted", Directory.GetFiles(folder, "*.broken-*").Length > 0);
    }

    [Fact]
    public async Task WithADamagedCopyTooTheGameStillStarts()
    {
        await using (var backend = await Start())
            await LogIn(backend);
        Overwrite(File);
        Overwrite(File + ".copy");

        await using var anew = await Start();

        await LogIn(anew);
        Assert.Equal(2, Directory.GetFiles(folder, "*.broken-????????").Length);
    }

    static void Overwrite(string file)
    {
        var bytes = System.IO.File.ReadAllBytes(file);
        Array.Fill(bytes, (byte)'x', 0, bytes.Length / 2);
        System.IO.File.WriteAllBytes(file, bytes);
    }

    void Run(string sql)
    {
        using var connection = new SqliteConnection($"Data Source={File};Pooling=False");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    [Fact]
    public async Task TwoBackendsDoNotShareAFolder()
    {
        await using var first = await Start();

        var problem = await Assert.ThrowsAsync<FolderInUseException>(Start);

        Assert.Contains(folder, problem.Message);
    }

    [Fact]
    public async Task TheFileOfANewerGameStaysAsItIs()
    {
        await using (await Start())
        {
        }
        Run("PRAGMA user_version = 1000");

        await Assert.ThrowsAsync<NewerStoreException>(Start);
        await Assert.ThrowsAsync<NewerStoreException>(Start);
    }

    [Fact]
    public async Task ATruckThatLeftTheDocumentsKeepsNobodyOut()
    {
        await using (var backend = await Start())
        {
            using var http = new HttpClient { BaseAddress = backend.BaseAddress };
            var player = await TestPlayer.SignIn(http, TimeProvider.System, "device");
            await player.LogIn();
            await player.BuyTruck("truck_T1_Grendal_G63");
        }
        var content = Directory.CreateDirectory(Path.Combine(folder, "content", "config")).FullName;
        foreach (var document in Directory.GetFiles(Path.Combine(TestBackend.Content, "config")))
            System.IO.File.WriteAllText(Path.Combine(content, Path.GetFileName(document)), System.IO.File.ReadAllText(document).Replace("\"T1_Grendal_G63\"", "\"T1_New\""));

        await using var changed = await LocalBackendHost.Start(new LocalBackendOptions { DataFolder = folder, ContentFolder = Path.GetDirectoryName(content)! });

        await LogIn(changed);
    }

    Task<LocalBackendHost> Start() => LocalBackendHost.Start(new LocalBackendOptions { DataFolder = folder, ContentFolder = TestBackend.Content, Log = _ => { } });

    static async Task<string> LogIn(LocalBackendHost backend)
    {
        using var http = new HttpClient { BaseAddress = backend.BaseAddress };
        var player = await TestPlayer.SignIn(http, TimeProvider.System, "device");
        await player.LogIn();
        return player.Id;
    }
}
