/*
 * Times the backend twice: over HTTP with test players, then through the game's own client. Run
 * starts a local backend on a temporary folder, takes the cold first calls one by one, repeats
 * warm calls through Measure and ends with Crowd, where many players race at once. The order
 * matters, since the later figures rely on the gold and trucks granted before them.
 */
using System.Diagnostics;
using Drayline.LocalBackend;
using Drayline.Server;

namespace Drayline.Bench;

/// <summary>How long a player waits for the backend, and how many players it bears.</summary>
static class BackendBench
{
    const int Players = 20;

    public static async Task Run()
    {
        var folder = Directory.CreateTempSubdirectory("drayline-bench-").FullName;
        var start = Stopwatch.StartNew();
        // The block ends before the folder is deleted, so the backend is disposed while its data
        // still exists.
        await using (var backend = await LocalBackendHost.Start(new LocalBackendOptions
        {
            DataFolder = folder,
            ContentFolder = Path.GetDirectoryName(Documents.Folder)!,
            DeveloperMode = true,
        }))
        {
            Console.WriteLine($"start: {start.ElapsedMilliseconds} ms");
            using var http = new HttpClient { BaseAddress = backend.BaseAddress };
            // At a start of the game nothing is compiled yet.
            start.Restart();
            var player = await TestPlayer.SignIn(http, TimeProvider.System, "device");
            Console.WriteLine($"first sign-in: {start.ElapsedMilliseconds} ms");
            start.Restart();
            await player.LogIn();
            Console.WriteLine($"first login: {start.ElapsedMilliseconds} ms");
            // Gold and trucks come before the measurements: the next label promises a login with
            // all trucks, and a thousand purchases follow.
            await player.Execute("mutation{admin_profile_modify(ID:\"#id\",Profile:{Gold:2000000000}){Gold}}");
            await player.Execute("mutation{admin_profile_all_trucks(ID:\"#id\"){ID}}");
            await Measure("login with all trucks", 100, _ => player.LogIn());
            await Measure("purchase", 1000, _ => player.Execute("mutation{profile_open_chest(ID:\"#id\"){Profile{Gold Silver} Contains{Items Gold Silver}}}", Guid.NewGuid().ToString()));
            await Measure("race finish", 1000, _ => player.Execute(TestPlayer.FinishText("series", "Series1_0"), Guid.NewGuid().ToString()));

            // Everybody signs in and logs in before Crowd starts its clock, so the rate holds race
            // ends alone.
            var crowd = await Task.WhenAll(Enumerable.Range(0, Players).Select(number => Join(http, $"device {number}")));
            await Crowd(crowd, TimeSpan.FromSeconds(5));
        }
        Directory.Delete(folder, recursive: true);
        await AtTheClient();
    }

    /// <summary>The game's own client, from the call to the merged profile.</summary>
    static async Task AtTheClient()
    {
        using var game = new CloudGame(isForDevelopers: true);
        // Lets the blocking game.Wait fit the delegate of Measure. The returned task is already
        // complete, so the measured time is that of the call itself.
        Task Wait(Task call)
        {
            game.Wait(call);
            return Task.CompletedTask;
        }

        game.Wait(Backend.Login());
        game.Wait(Backend.AdminProfileModifyCurrency(silver: 0, gold: int.MaxValue));
        game.Wait(Backend.AdminProfileGetAllTrucks());
        await Measure("login with all trucks, in the game", 100, _ => Wait(Backend.Login()));
        await Measure("purchase, in the game", 1000, _ => Wait(Backend.ChestPartsOpen()));
    }

    static async Task<TestPlayer> Join(HttpClient http, string device)
    {
        var player = await TestPlayer.SignIn(http, TimeProvider.System, device);
        await player.LogIn();
        return player;
    }

    /// <summary>
    /// Runs the calls one after another, so they don't compete. The count must be at least 1,
    /// because times[0] is read.
    /// </summary>
    static async Task Measure(string what, int count, Func<int, Task> act)
    {
        var times = new double[count];
        for (var i = 0; i < count; i++)
        {
            var watch = Stopwatch.StartNew();
            await act(i);
            times[i] = watch.Elapsed.TotalMilliseconds;
        }
        // Order leaves the array as it is, so times[0] is still the first call made. With 1000
        // calls the middle is sorted index 500 and the last figure index 990, which leaves nine
        // slower ones out.
        Console.WriteLine($"{what}: first {times[0]:0.0} ms, middle {times.Order().ElementAt(count / 2):0.0} ms, slowest of a hundred {times.Order().ElementAt(count * 99 / 100):0.0} ms");
    }

    static async Task Crowd(TestPlayer[] players, TimeSpan time)
    {
        var watch = Stopwatch.StartNew();
        var counts = await Task.WhenAll(players.Select(player => Task.Run(async () =>
        {
            var count = 0;
            // The time is checked before each race, so one that is under way at the end is
            // finished and counted.
            for (; watch.Elapsed < time; count++)
                await player.Execute(TestPlayer.FinishText("series", "Series1_0"), Guid.NewGuid().ToString());
            return count;
        })));
        // Divides by the time really passed, including those last races: 5000 ends in 5.02 s give
        // 996.
        Console.WriteLine($"{players.Length} players: {counts.Sum() / watch.Elapsed.TotalSeconds:0} signed race ends a second");
    }
}
