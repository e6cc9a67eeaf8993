using System.Diagnostics;

namespace Drayline.LocalBackend.Tests;

public class KillTests
{
    const int Gold = 1_000_000;
    const int TruckPrice = 40;
    const int WinCash = 300 + 50 + 2 * 20 + 10;

    // More kills find rarer faults: DRAYLINE_KILLS=100.
    static readonly int Kills = int.TryParse(Environment.GetEnvironmentVariable("DRAYLINE_KILLS"), out var kills) ? kills : 3;

    [Fact]
    public async Task AKilledBackendHasLostNothingAndDoneNothingByHalves()
    {
        var folder = Directory.CreateTempSubdirectory("drayline-kill-").FullName;
        var chance = new Random(7);
        var (trucks, wins, unheard) = (0, 0, 0);
        (string Text, string Id)? pending = null;

        for (var kill = 0; kill <= Kills; kill++)
        {
            using var program = Run(folder, out var address);
            using var http = new HttpClient { BaseAddress = address };
            var player = await TestPlayer.SignIn(http, TimeProvider.System, "device");
            var profile = await player.LogIn();
            if (kill == 0)
                profile = await player.Execute($"mutation{{admin_profile_modify(ID:\"#id\",Profile:{{Gold:{Gold}}}){{Gold Silver Trucks{{TUID}}}}}}");

            // The call that nobody answered is sent again, and counts once whether it had been carried out or not.
            if (pending is { } lost)
            {
                await player.Execute(lost.Text, lost.Id);
                profile = await player.LogIn();
            }
            Assert.Equal((Gold - trucks * TruckPrice, wins * WinCash, trucks),
                ((int)profile["Gold"]!, (int)profile["Silver"]!, profile["Trucks"]!.AsArray().Count));
            if (kill == Kills)
            {
                program.Kill();
                break;
            }

            var end = Task.Delay(chance.Next(5, 150)).ContinueWith(_ => program.Kill(), TaskScheduler.Default);
            while (true)
            {
                var buys = chance.Next(2) == 0;
                pending = (buys
                    ? "mutation{profile_truck_buy(ID:\"#id\",ShopId:\"truck_T1_Grendal_G63\",Gold:true){Contains{Trucks{TUID}}}}"
                    : TestPlayer.FinishText("series", "Series1_0"), Guid.NewGuid().ToString());
                (trucks, wins) = buys ? (trucks + 1, wins) : (trucks, wins + 1);
                try
                {
                    await player.Execute(pending.Value.Text, pending.Value.Id);
                }
                catch (HttpRequestException)
                {
                    unheard++;
                    break;
                }
            }
            await end;
            await program.WaitForExitAsync();
        }

        Assert.Equal(Kills, unheard);
        Directory.Delete(folder, recursive: true);
    }

    static Process Run(string folder, out Uri address)
    {
        var program = Process.Start(new ProcessStartInfo
        {
            FileName = Path.Combine(AppContext.BaseDirectory, "Drayline.LocalBackend" + (OperatingSystem.IsWindows() ? ".exe" : "")),
            ArgumentList = { "--data", folder, "--content", TestBackend.Content, "--developer", "true" },
            RedirectStandardOutput = true,
        })!;
        address = new Uri(program.StandardOutput.ReadLine()!.Split(' ')[^1]);
        return program;
    }
}
