/*
 * Plays many short races in the real game against a local backend and prints the memory in use
 * after every round of tracks, so that a steady rise shows what is not given back. InWindow sets
 * up folder, backend and window and starts the drive it is given; Drive then steers the game by
 * waiting for phases of the main state machine, and quits at the end. InWindow, Phase and
 * WholeMemory are public and do not depend on this drive.
 */
using System.Diagnostics;
using System.Net;
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Debugging;
using Drayline.LocalBackend;
using Velmora.Engine;
using Velmora.Engine.Data;
using Velmora.Engine.Hosts;

namespace Drayline.Bench;

/// <summary>The whole game in a small window, race after race on five tracks: does it give back what each one took?</summary>
static class RaceMemoryBench
{
    /// <summary>
    /// Race 6 begins again with the first track. The length of the list also sets how often memory
    /// is printed: after races 5, 10, 15 and so on, and not at all for fewer than five races.
    /// </summary>
    static readonly string[] tracks = ["Festival_Night", "Farm_Day", "Port_Night", "Scrapyard_Day", "Arizona_Day"];

    /// <summary>
    /// Empty while there is no game manager, so a wait for a phase goes on instead of failing.
    /// </summary>
    public static string Phase => GameManager.Instance?.MainStateMachine.Path ?? "";

    public static Task Run(int races) => InWindow(() => Drive(races));

    /// <param name="drive">Begins with the game, and ends it.</param>
    public static async Task InWindow(Func<Task> drive)
    {
        var folder = Directory.CreateTempSubdirectory("drayline-bench-").FullName;
        // The order of the blocks matters: the window host is disposed first, then the backend it
        // talks to, and only then is the folder deleted that both keep their data in.
        await using (var backend = await LocalBackendHost.Start(new LocalBackendOptions
        {
            DataFolder = Path.Combine(folder, "backend"),
            ContentFolder = Velmora.Utils.ContentFolder.Path,
        }))
        {
            using var host = new WindowHost(new HostOptions
            {
                DataFolder = folder,
                Width = 1024,
                Height = 576,
                IgnoresFocus = true,
                LocalHosts = new LocalHosts(
                    AWS.CloudSettings.LocalSuffix, () => Task.FromResult(new IPEndPoint(IPAddress.Loopback, backend.BaseAddress.Port))),
            });
            host.Run(() =>
            {
                var game = Launcher.Create();
                PlayerPreferencesSingleton.Instance.TutorialEnabled.Value = false;
                game.StartGame();
                // Not awaited, so this callback returns at the drive's first real wait and the
                // drive goes on alongside the game.
                drive().RunLogged();
            });
        }
        Directory.Delete(folder, recursive: true);
    }

    static async Task Drive(int races)
    {
        await Platform.Loop.Until(static () => Phase.StartsWith("MainStore/") || Phase.StartsWith("MainGarage/"));
        for (var race = 1; race <= races; race++)
        {
            var level = DebugLevels.Create(tracks[(race - 1) % tracks.Length], ConfigManager.Config);
            level.RaceConfigServerData = new RaceConfigServerData { SceneName = level.LevelName, Distance = 201 };
            DebugLevels.Start(level);
            await Platform.Loop.Until(static () => Phase == "MainRace/PreviewRace");
            // Memory does not care for smoothness.
            Platform.Clock.TargetFrameRate = 5;
            ControlsEventsHelper.Skip();
            await Platform.Loop.Until(static () =>
            {
                // The driver acts inside the condition, so he gets his turn each time the
                // condition is checked, until the race is over.
                GoodDriver.Drive();
                return Phase.StartsWith("MainRace/Aftermath", StringComparison.Ordinal);
            });
            await Platform.Loop.Delay(1);
            if (race % tracks.Length == 0)
                Console.WriteLine($"after race {race,2}: {GC.GetTotalMemory(forceFullCollection: true) / 1e6:0.0} MB of objects, {WholeMemory() / 1e6:0} MB in all");
        }
        Platform.Application.Quit();
    }

    // Without what the runtime has freed and only keeps at hand.
    public static long WholeMemory()
    {
        GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        // A new Process object reads the working set afresh, after the collection above.
        using var process = Process.GetCurrentProcess();
        return process.WorkingSet64;
    }
}
