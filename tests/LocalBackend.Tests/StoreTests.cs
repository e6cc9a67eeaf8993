/*
 * Checks how the saved game survives damage, kills, upgrades, lost device ids and changed
 * documents, and how the cache of answers stays within its limits. Most tests run a backend on a
 * temporary folder in a block, because disposing it ends the game and frees the file. They then
 * damage backend.db or its copies through Overwrite or Run, start again, and compare the player's
 * profile with UntoldRecovery. The cache tests skip the host and open SavedGame directly.
 */
using System.Text.Json.Nodes;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.LocalBackend.Store;
using Drayline.Profiles;
using Microsoft.Data.Sqlite;

namespace Drayline.LocalBackend.Tests;

public sealed class StoreTests : IDisposable
{
    /// <summary>
    /// xUnit creates an instance for each test case, so no two cases share this folder, and Dispose
    /// clears it after each of them.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("drayline-store-").FullName;

    /// <summary>
    /// This property hides System.IO.File inside the class, which is why that type is written in
    /// full here.
    /// </summary>
    string File => Path.Combine(folder, "backend.db");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// The first three words choose an operation on the file itself; other values run as SQL. In
    /// each case the id from before the damage must come back with nothing lost, so the copy has to
    /// include the login of the session that just ended.
    /// </summary>
    [Theory]
    [InlineData("overwritten")]
    [InlineData("emptied")]
    [InlineData("deleted")]
    [InlineData("UPDATE players SET state = replace(state, 'TIER_2', 'THER_2')")]
    [InlineData("UPDATE players SET state = replace(state, '\"Gold\":50', '\"Gold\":10')")]
    [InlineData("UPDATE players SET state = CAST(state AS BLOB)")]
    [InlineData("DELETE FROM devices")]
    [InlineData("ALTER TABLE reports RENAME COLUMN kind TO kine")]
    [InlineData("PRAGMA user_version = 1026")]
    [InlineData("PRAGMA user_version = 1")]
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
            default: Run(damage); break;
        }

        await using var repaired = await Start();

        Assert.Equal(id, await LogIn(repaired));
        // A deleted file leaves nothing to set aside. Otherwise Single demands exactly one broken
        // file, and the recovery must report its path.
        var setAside = damage == "deleted" ? "" : Directory.GetFiles(folder, "*.broken-*").Single();
        Assert.Equal(new SaveRecovery(SaveLoss.Nothing, setAside), repaired.UntoldRecovery);
    }

    /// <summary>With a truck the player's row is longer than a page, and ends where the file does.</summary>
    [Fact]
    public async Task AFileThatLacksItsEndIsReplacedByItsCopy()
    {
        await using (var backend = await Start())
        {
            using var http = new HttpClient { BaseAddress = backend.BaseAddress };
            var player = await TestPlayer.SignIn(http, TimeProvider.System, "device");
            await player.LogIn();
            await player.BuyTruck("truck_T1_Grendal_G63");
        }
        using (var file = System.IO.File.OpenWrite(File))
            file.SetLength(file.Length - 4000);

        await using var repaired = await Start();

        Assert.Equal(SaveLoss.Nothing, repaired.UntoldRecovery?.Loss);
        // The truck was bought in the session that just ended, so finding it shows that the copy
        // was made after the purchase.
        Assert.Single((await Profile(repaired))["Trucks"]!.AsArray());
    }

    /// <summary>
    /// The first session leaves a sound copy with 50 Gold. The second changes 50 to 10 behind the
    /// backend's back and saves the player again. The third start must notice this and return to
    /// the first session's copy, which gives 50 Gold and the loss of the latest progress.
    /// </summary>
    [Fact]
    public async Task DamageWhileTheGameRunsNeverReachesTheCopy()
    {
        await using (var backend = await Start())
            await LogIn(backend);
        await using (var backend = await Start())
        {
            Run("UPDATE players SET state = replace(state, '\"Gold\":50', '\"Gold\":10')");
            // This writes the damaged player again.
            await LogIn(backend);
        }

        await using var repaired = await Start();

        Assert.Equal(SaveLoss.LatestProgress, repaired.UntoldRecovery?.Loss);
        Assert.Equal(50, (int)(await Profile(repaired))["Gold"]!);
    }

    /// <summary>The game that is killed has not ended since the career began.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task AKillAndDamageDoNotCostTheFirstEvening(bool isCopyDamaged)
    {
        string id;
        // This backend has its own folder and a clock that can be moved; its files are later
        // carried over to this class's folder.
        await using (var backend = await TestBackend.Start())
        {
            var player = await backend.Join();
            id = player.Id;
            await player.Execute("mutation{profile_tutorial_step(ID:\"#id\",Step:5)}");
            // Waits until the copy is written, so that it holds the career without a truck.
            await backend.Services.SavedGame.Renewal;
            // After 31 minutes the purchase leads to a second copy, which has the truck, while the
            // one without it is kept as the older copy.
            backend.Clock.Pass(TimeSpan.FromMinutes(31));
            await player.BuyTruck("truck_T1_Grendal_G63");
            await backend.Services.SavedGame.Renewal;
            // Copying while the backend still runs imitates the kill, since disposing it would end
            // the game properly. The pattern also takes the write-ahead log, where commits may
            // still wait.
            foreach (var file in Directory.GetFiles(backend.Services.Options.DataFolder, "backend.db*"))
                System.IO.File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
        }
        Overwrite(File);
        if (isCopyDamaged)
            Overwrite(File + ".copy");

        await using var repaired = await Start();

        var profile = await Profile(repaired);
        // With only the main file damaged, the newer copy returns one truck. With that copy
        // damaged too, the older one returns the same player with none.
        Assert.Equal((id, isCopyDamaged ? 0 : 1), ((string)profile["ID"]!, profile["Trucks"]!.AsArray().Count));
        // The log and shared memory files are set aside beside their database and are not counted,
        // which leaves one file, or two with the copy.
        Assert.Equal(isCopyDamaged ? 2 : 1, Directory.GetFiles(folder, "*.broken-*").Count(file => !file.EndsWith("-wal") && !file.EndsWith("-shm")));
    }

    [Fact]
    public async Task WithBothCopiesDamagedTooANewGameBeginsAndSaysSoUntilItWasRead()
    {
        await using (var backend = await Start())
        {
            await LogIn(backend);
            // A folder without any save is a first start and not a loss.
            Assert.Null(backend.UntoldRecovery);
        }
        Overwrite(File);
        Overwrite(File + ".copy");
        Overwrite(File + ".copy-before");

        await using (var anew = await Start())
            await LogIn(anew);
        await using (var unread = await Start())
        {
            // The start before this one did the recovery, but nobody marked it as told, so it is
            // still reported after a restart.
            Assert.Equal(SaveLoss.Everything, unread.UntoldRecovery?.Loss);
            await unread.MarkRecoveryTold();
        }

        await using var read = await Start();
        Assert.Null(read.UntoldRecovery);
        // The main file and both copies are each set aside and not deleted.
        Assert.Equal(3, Directory.GetFiles(folder, "*.broken-*").Length);
    }

    /// <summary>
    /// SELECT 1 does no damage, so nothing is told. The other two damage only the main file,
    /// because WriteFirstVersion has made the copy by then, and so the latest progress counts as
    /// lost.
    /// </summary>
    [Theory]
    [InlineData("SELECT 1", null)]
    [InlineData("UPDATE players SET state = replace(state, 'TIER_2', 'THER_2')", SaveLoss.LatestProgress)]
    [InlineData("ALTER TABLE results RENAME COLUMN ends TO endr", SaveLoss.LatestProgress)]
    public async Task AGameFromBeforeTheChecksumsOpensAndGetsThem(string damage, SaveLoss? told)
    {
        WriteFirstVersion();
        Run(damage);

        // Its device's id is lost as well.
        await using (var first = await Start("new id"))
        {
            Assert.Equal(told, first.UntoldRecovery?.Loss);
            // No stored device matches the new id, so the career played last is chosen: 2000 is
            // after 1000.
            Assert.Equal("later", await LogIn(first, "new id"));
        }
        // The first start gave the rows their checksums, so this change is now noticed and 777
        // comes back. Both careers hold 777, so it does not matter which one answers.
        Run("UPDATE players SET state = replace(state, '777', '776')");

        await using var second = await Start();
        Assert.Equal(777, (int)(await Profile(second))["Gold"]!);
    }

    /// <summary>Two careers, as the first version kept them.</summary>
    void WriteFirstVersion()
    {
        // Only the first migration step runs, and version 1 leaves the later ones to the next
        // start.
        Run($"{Migrations.Steps[0]} PRAGMA user_version = 1");
        foreach (var (name, played) in new[] { ("earlier", 1000), ("later", 2000) })
        {
            var profile = new Documents.EconomyCatalog(TestBackend.Content).NewProfile();
            (profile.ID, profile.Gold, profile.Timestamp) = (name, 777, played);
            var state = Newtonsoft.Json.JsonConvert.SerializeObject(new Player { Profile = profile }, PlayerStore.JsonSettings);
            Run($"""
                INSERT INTO identities VALUES ('{name}', 1, 0);
                INSERT INTO devices VALUES ('{name} device', '{name}');
                INSERT INTO players VALUES ('{name}', '{name}', '{state}');
                """);
        }
        System.IO.File.Copy(File, File + ".copy");
    }

    /// <summary>
    /// Each start admits one device, so a new id stands for a lost one. The career of "lost" is
    /// found by "device", which then forgets the device or deletes the profile. After that "third"
    /// must get a new career, and "fourth" must find that one.
    /// </summary>
    [Theory]
    [InlineData("mutation{auth_device_forget(Platform:\"\",DeviceId:\"device\")}")]
    [InlineData("mutation{profile_delete(ID:\"#id\")}")]
    public async Task ALostDeviceIdLeadsToTheLastCareerUnlessThatWasLeftOnPurpose(string leave)
    {
        string first, second;
        await using (var backend = await Start("lost"))
            first = await LogIn(backend, "lost");
        await using (var backend = await Start())
        {
            using var http = new HttpClient { BaseAddress = backend.BaseAddress };
            var player = await TestPlayer.SignIn(http, TimeProvider.System, "device");
            await player.LogIn();
            Assert.Equal(first, player.Id);
            await player.Execute(leave);
        }
        await using (var backend = await Start("third"))
            second = await LogIn(backend, "third");

        await using var last = await Start("fourth");

        Assert.NotEqual(first, second);
        Assert.Equal(second, await LogIn(last, "fourth"));
    }

    [Fact]
    public void CommitsAreForcedToTheDisk()
    {
        using var saved = new SavedGame(folder, TimeProvider.System, _ => { });

        // 2 is FULL: with less, a commit in the log waits for the next checkpoint.
        Assert.Equal(2L, saved.Store.Read("PRAGMA synchronous"));
    }

    [Fact]
    public void KeptAnswersHaveALimitForEachCallerAndForAll()
    {
        using var saved = new SavedGame(folder, TimeProvider.System, _ => { });
        var cache = new ResponseCache(saved.Store);
        (long Count, long Bytes) Kept(int requests, int size, Func<int, string> caller) => saved.Store.InTransaction(() =>
        {
            for (var i = 0; i < requests; i++)
                cache.Keep(caller(i), $"{size}/{i}", new byte[size], DateTimeOffset.UnixEpoch);
            // The newest answer must survive the clearing that its own arrival causes.
            Assert.NotNull(cache.Find(caller(requests - 1), $"{size}/{requests - 1}"));
            return saved.Store.Rows("SELECT count(*), sum(length(answer)) FROM answers", row => (row.GetInt64(0), row.GetInt64(1)))[0];
        });

        // 300 answers of 10 bytes reach the limit on their number. 50 of 100,000 bytes, 5,000,000
        // in all, test the bytes of one caller. 20 callers with 2 MiB each, 40 MiB in all, test
        // the limit for everybody.
        Assert.Equal(ResponseCache.MaxOfCaller, Kept(300, 10, _ => "one").Count);
        Assert.InRange(Kept(50, 100_000, _ => "one").Bytes, 0, ResponseCache.MaxBytesOfCaller);
        Assert.InRange(Kept(20, 2 << 20, i => $"caller {i}").Bytes, 0, ResponseCache.MaxBytes);
    }

    [Theory]
    [InlineData("one player")]
    [InlineData("new players")]
    public void NobodyPushesOutTheAnswerToAnothersPurchase(string others)
    {
        using var saved = new SavedGame(folder, TimeProvider.System, _ => { });
        var cache = new ResponseCache(saved.Store);

        saved.Store.InTransaction(() =>
        {
            for (var i = 0; i < 3; i++)
                cache.Keep("buyer", $"purchase {i}", new byte[3000], DateTimeOffset.UnixEpoch);
            // These answers add up to about twice MaxBytes, so some must go. With a new caller for
            // each answer, a limit per caller would not be enough to spare the buyer's.
            for (var i = 0; i < 2 * ResponseCache.MaxBytes / 20_000; i++)
                cache.Keep(others == "new players" ? $"player {i}" : others, $"{i}", new byte[20_000], DateTimeOffset.UnixEpoch);
        });

        Assert.NotNull(cache.Find("buyer", "purchase 2"));
    }

    /// <summary>
    /// Destroys the first half, which includes SQLite's header, and keeps the length.
    /// </summary>
    static void Overwrite(string file)
    {
        var bytes = System.IO.File.ReadAllBytes(file);
        Array.Fill(bytes, (byte)'x', 0, bytes.Length / 2);
        System.IO.File.WriteAllBytes(file, bytes);
    }

    void Run(string sql)
    {
        // Without pooling, closing really releases the file, which the tests then overwrite or
        // reopen. Opening also creates a missing file, as WriteFirstVersion needs.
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

        var problem = await Assert.ThrowsAsync<FolderInUseException>(() => Start());

        Assert.Contains(folder, problem.Message);
    }

    [Fact]
    public async Task TheFileOfANewerGameStaysAsItIs()
    {
        await using (await Start())
        {
        }
        // Both places must agree: a user_version changed alone counts as damage, as 1026 does in
        // the first theory.
        Run("PRAGMA user_version = 1000; UPDATE integrity SET version = 1000");

        await Assert.ThrowsAsync<NewerStoreException>(() => Start());
        // The second refusal shows that the first neither replaced the file nor kept the folder in
        // use.
        await Assert.ThrowsAsync<NewerStoreException>(() => Start());
    }

    [Theory]
    [InlineData("letters.json", """{"Update": {"Title": """, typeof(FormatException))]
    [InlineData("badwords.txt", null, typeof(FileNotFoundException))]
    public async Task ADocumentThatIsDamagedOrMissingIsNamedAtTheStart(string document, string? text, Type failure)
    {
        // Builds a content folder with all config documents but the tested one, which is then
        // written damaged or, when text is null, left out.
        var content = Directory.CreateDirectory(Path.Combine(folder, "content", "config")).FullName;
        foreach (var sound in Directory.GetFiles(Path.Combine(TestBackend.Content, "config")).Where(file => Path.GetFileName(file) != document))
            System.IO.File.Copy(sound, Path.Combine(content, Path.GetFileName(sound)));
        if (text is not null)
            System.IO.File.WriteAllText(Path.Combine(content, document), text);
        Directory.CreateSymbolicLink(Path.Combine(folder, "content", "texts"), Path.Combine(TestBackend.Content, "texts"));

        var told = await Assert.ThrowsAsync(failure, () => LocalBackendHost.Start(
            new LocalBackendOptions { DataFolder = folder, ContentFolder = Path.GetDirectoryName(content)!, OnlyDevice = "device" }));

        Assert.Contains(Path.Combine(content, document), told.Message);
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
        // The quotes limit the change to the whole key, so the owned truck no longer has an entry
        // under its own.
        foreach (var document in Directory.GetFiles(Path.Combine(TestBackend.Content, "config")))
            System.IO.File.WriteAllText(Path.Combine(content, Path.GetFileName(document)), System.IO.File.ReadAllText(document).Replace("\"T1_Grendal_G63\"", "\"T1_New\""));

        await using var changed = await LocalBackendHost.Start(new LocalBackendOptions { DataFolder = folder, ContentFolder = Path.GetDirectoryName(content)! });

        await LogIn(changed);
    }

    /// <summary>
    /// Uses the system's clock, and admits only the given device.
    /// </summary>
    Task<LocalBackendHost> Start(string device = "device") => LocalBackendHost.Start(
        new LocalBackendOptions { DataFolder = folder, ContentFolder = TestBackend.Content, OnlyDevice = device, Log = _ => { } });

    static async Task<string> LogIn(LocalBackendHost backend, string device = "device") => (string)(await Profile(backend, device))["ID"]!;

    /// <summary>
    /// Signs in and logs in anew on each call, which also saves the player, so this is more than a
    /// read.
    /// </summary>
    static async Task<JsonNode> Profile(LocalBackendHost backend, string device = "device")
    {
        using var http = new HttpClient { BaseAddress = backend.BaseAddress };
        return await (await TestPlayer.SignIn(http, TimeProvider.System, device)).LogIn();
    }
}
