using System.Diagnostics;
using System.Text;
using Drayline.LocalBackend;
using Drayline.LocalBackend.Rivals;
using Drayline.Physics;
using Drayline.Profiles;
using Velmora.Utils;

namespace Drayline.Bench;

/// <summary>One player sends the heaviest requests there are, while another keeps asking for the smallest thing.</summary>
static class HoldUpBench
{
    const double AimMs = 50;
    const int Repeats = 10, CopyTimeMs = 100;

    public static async Task<bool> Run()
    {
        var folder = Directory.CreateTempSubdirectory("drayline-bench-").FullName;
        bool isQuick;
        await using (var backend = await LocalBackendHost.Start(new LocalBackendOptions
        {
            DataFolder = folder,
            ContentFolder = ContentFolder.Path,
            DeveloperMode = true,
            Log = static _ => { },
        }))
        {
            await backend.PrepareForSeveralPlayers();
            using var http = new HttpClient { BaseAddress = backend.BaseAddress };
            isQuick = await Measure(await Join(http, "heavy"), await Join(http, "waiting"));
        }
        Directory.Delete(folder, recursive: true);
        return isQuick;
    }

    static async Task<bool> Measure(TestPlayer heavy, TestPlayer waiting)
    {
        await heavy.Execute("mutation{admin_profile_modify(ID:\"#id\",Profile:{Gold:2000000000,story:\"Tier1_2\"}){Gold}}");
        var owned = (await heavy.Execute("mutation{admin_profile_all_trucks(ID:\"#id\"){Trucks{ConfigKey PrefabName Stars}}}"))["Trucks"]![0]!;
        var truck = new TruckServerData { ConfigKey = (string)owned["ConfigKey"]!, PrefabName = (string)owned["PrefabName"]!, Stars = (int)owned["Stars"]! };
        var (look, tournament, longest) = (TruckLook.Write(truck), "", 0.0);
        var longReplay = new Replay();
        for (var step = 1; step <= 4000; step++)
            longReplay.Add(new DriverInputs { Throttle = 1f / step, HandBrake = 1f / step }, step * 0.02f);

        var lesson = 0;
        await Try("a lesson, after which the saved game is copied", async () =>
        {
            await heavy.Execute($"mutation{{profile_tutorial_step(ID:\"#id\",Step:{++lesson})}}");
            await Task.Delay(CopyTimeMs);
        });
        await Try("login with all trucks", heavy.LogIn);
        for (var tier = 5; tier >= 1; tier--)
        {
            await Try($"entering the tournament of tier {tier}", async () => tournament = (string)(await heavy.Execute(
                $"mutation{{profile_daily_tournament_register(ID:\"#id\",TruckTier:{tier},AppVersion:\"{GameVersion.Number}\"){{DailyTournaments{{ID}}}}}}"))
                ["DailyTournaments"]!.AsArray()[^1]!["ID"]!);
        }
        await TryFinish("the longest replay", look, longReplay.ToCompessedBase64());
        await TryFinish("a million empty steps", look, Packed("{\"Steps\":[", "{},", 1_000_000));
        await TryFinish("a replay full of numbers", look, Packed("{\"x\":[", "1,", 199_000));
        await TryFinish("a look full of decals", Packed("{\"Decals\":[", "{},", 21_000), "");
        await Try("a name of 2 MB", () => heavy.Send($"mutation{{profile_nickname(ID:\"#id\",Nickname:\"{new string('a', 2_000_000)}\",Paid:false){{ID}}}}"));
        await Try("the longest list", () => heavy.Send(
            $"mutation{{profile_truck_customize(ID:\"#id\",TUID:\"\",Decals:[{string.Concat(Enumerable.Repeat("{}", 1950))}]){{Gold}}}}"));
        Console.WriteLine($"longest wait: {longest:0.0} ms; the aim is {AimMs} ms");
        return longest < AimMs;

        Task TryFinish(string what, string visuals, string replay) => Try(what, () => heavy.Send(
            $"mutation{{profile_daily_tournament_race_finish(ID:\"#id\",TournamentID:\"{tournament}\",TruckVisuals:\"{visuals}\",Replay:\"{replay}\","
            + $"TruckConfigKey:\"{truck.ConfigKey}\",RaceStatistics:{{Win:false,PerfectStart:false,PerfectShifts:0,GoodShifts:0,Time:170000}},"
            + "RacePerformanceStatistics:{}){Profile{Gold}}}"));

        async Task Try(string what, Func<Task> request)
        {
            var (first, again) = (await LongestWait(waiting, request, 1), await LongestWait(waiting, request, Repeats));
            Console.WriteLine($"{what}: the other waits {first:0.0} ms the first time, then at most {again:0.0} ms");
            longest = Math.Max(longest, Math.Max(first, again));
        }
    }

    static async Task<double> LongestWait(TestPlayer waiting, Func<Task> request, int times)
    {
        var requests = Task.Run(async () =>
        {
            for (var i = 0; i < times; i++)
                await request();
        });
        var longest = 0.0;
        while (!requests.IsCompleted)
        {
            var watch = Stopwatch.StartNew();
            await waiting.Execute("query{profile_my{Gold}}");
            longest = Math.Max(longest, watch.Elapsed.TotalMilliseconds);
        }
        await requests;
        return longest;
    }

    static string Packed(string start, string item, int count) =>
        Compression.CompressBase64($"{start}{string.Concat(Enumerable.Repeat(item, count))}]}}", Encoding.UTF8);

    static async Task<TestPlayer> Join(HttpClient http, string device)
    {
        var player = await TestPlayer.SignIn(http, TimeProvider.System, device);
        await player.LogIn();
        await player.Execute("query{profile_my{Gold}}");
        return player;
    }
}
