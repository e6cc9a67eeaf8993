/*
 * Starts a local backend on a temporary folder, connects a window host to it and runs the walks on
 * the game's own loop. Run blocks until Play calls Quit, whose code is 0 if the aims are met, 1 if
 * one is missed and 2 after an exception; only 0 makes Run return true. Play prepares the player,
 * takes the wanted walks in a fixed order and ends with GoRounds, which looks for objects that
 * stay. The walks share one TimedHand, whose late clicks and highest memory enter the verdict.
 */
using System.Globalization;
using System.Net;
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Debugging;
using Drayline.LocalBackend;
using Drayline.Server;
using Drayline.UI;
using Velmora.Engine.Data;
using Velmora.Engine.Hosts;

namespace Drayline.Bench.Menus;

/// <summary>
/// Goes through the menus in a window, with the whole game and its backend, and measures how long each click makes the player wait.
/// Every screen is opened for the first time of its run, which is its slowest.
/// </summary>
static class MenuBench
{
    /// <summary>Megabytes.</summary>
    const int MostMemory = 600;

    const int Rounds = 9, WarmRounds = 3;

    /// <summary>Bytes. A single forgotten map is three times as much.</summary>
    const int AllowedGrowth = 2_000_000;

    /// <param name="options">Pairs: --pictures FOLDER, --size 1024x768, --language German, --only store.</param>
    /// <returns>Whether every click was in time, and memory within its aims.</returns>
    public static bool Run(string[] options)
    {
        // Gives the word after the name, or null if the name is missing or stands last: with
        // --only store it is "store", and a lone --size falls back to 1280x720.
        string? Option(string name) => options.SkipWhile(option => option != name).ElementAtOrDefault(1);
        var size = Array.ConvertAll((Option("--size") ?? "1280x720").Split('x'), static side => int.Parse(side, CultureInfo.InvariantCulture));
        var folder = Directory.CreateTempSubdirectory("drayline-menus");
        var backend = LocalBackendHost.Start(new LocalBackendOptions
        {
            DataFolder = Path.Combine(folder.FullName, "backend"),
            ContentFolder = Velmora.Utils.ContentFolder.Path,
            DeveloperMode = true,
            AcceptsStandIns = true,
        }).Result;
        try
        {
            // The host is disposed on leaving the try block, before the finally block stops the
            // backend, so the game does not outlive its server.
            using var host = new WindowHost(new HostOptions
            {
                DataFolder = folder.FullName,
                Width = size[0],
                Height = size[1],
                IgnoresFocus = true,
                LocalHosts = new LocalHosts(
                    AWS.CloudSettings.LocalSuffix, () => Task.FromResult(new IPEndPoint(IPAddress.Loopback, backend.BaseAddress.Port))),
            });
            Console.WriteLine($"{host.Graphics}, {Environment.ProcessorCount} cores, {size[0]} x {size[1]}");
            // Play is started without being awaited, since the loop it needs only runs inside
            // host.Run. It catches its own exceptions and quits with a code, so the loop does not
            // go on after a failure.
            return host.Run(() => _ = Play(host, new TimedHand(host, Option("--pictures")), Option("--language"), Option("--only"))) == 0;
        }
        finally
        {
            // Disposing on a pool thread keeps its continuations off this one, which Wait blocks.
            // The folder goes afterwards, because the backend keeps its data in it.
            Task.Run(async () => await backend.DisposeAsync()).Wait();
            folder.Delete(recursive: true);
        }
    }

    static async Task Play(WindowHost host, TimedHand hand, string? language, string? only)
    {
        try
        {
            // Chosen before the game starts in Prepare, so that the first screens already appear
            // in that language.
            if (language is not null)
                Languages.Choose(language);
            await Prepare(hand);
            TimedHand.PrintHead();
            foreach (var (name, walk) in RaceMapWalks.All.Concat(DailyWalks.All).Concat(ProfileWalks.All).Concat(EventWalks.All).Concat(ShopWalks.All).Concat(GarageWalks.All).Concat(CustomizationWalks.All))
                if (IsWanted(name))
                    await walk(hand);
            // The rounds count as a walk named "rounds" and come last. If they are not wanted, a
            // growth of 0 meets the aim.
            var growth = IsWanted("rounds") ? await GoRounds(hand) : 0;
            Console.WriteLine($"{hand.Late} clicks were late; {hand.MostMemory} MB after a click at most (aim {MostMemory}), "
                + $"{System.Diagnostics.Process.GetCurrentProcess().PeakWorkingSet64 >> 20} MB ever");
            // Exactly 600 MB still passes, but a growth of exactly 2,000,000 bytes does not. The
            // peak of the process is only printed and decides nothing.
            host.Quit(hand.Late == 0 && hand.MostMemory <= MostMemory && growth < AllowedGrowth ? 0 : 1);
        }
        catch (Exception error)
        {
            Console.Error.WriteLine(error);
            host.Quit(2);
        }

        // Takes several names with commas and no spaces between them, such as "store,rounds".
        // Without the option all are wanted.
        bool IsWanted(string name) => only is null || only.Split(',').Contains(name);
    }

    /// <summary>Map, store and garage take each other's screens away: does anything keep them?</summary>
    /// <returns>Bytes of objects that came to stay after the third round.</returns>
    static async Task<long> GoRounds(TimedHand hand)
    {
        const string back = "TopPanel/_buttonBack";
        long warm = 0, bytes = 0;
        for (var round = 1; round <= Rounds; round++)
        {
            MenuEventHelper.RaceSelection();
            await hand.Until(back);
            await hand.Look("map");
            MainEventsHelper.ToStore();
            // The map has the same back button, so the button alone could end the wait before the
            // store is there. The phase shows that the store has come.
            await hand.Until(static () => RaceMemoryBench.Phase.StartsWith("MainStore/", StringComparison.Ordinal) && TimedHand.CanPress(back), "The store");
            await hand.Look("store");
            MainEventsHelper.ToMainMenu();
            await hand.Until(GarageWalks.Home);
            await hand.Look("garage");
            // Collects first, so that only objects still held by something are counted.
            bytes = GC.GetTotalMemory(forceFullCollection: true);
            // Follows the figure up to round 3 and then stands still, so that caches filled in the
            // first rounds do not count as growth. With 53 MB after round 3 and 54 MB after round
            // 9, the result is 1 MB.
            warm = round <= WarmRounds ? bytes : warm;
            Console.WriteLine($"round {round}: {bytes / 1e6:0.0} MB of objects");
        }
        Console.WriteLine($"{(bytes - warm) / 1e6:0.0} MB came to stay since round {WarmRounds} (aim {AllowedGrowth / 1e6:0})");
        return bytes - warm;
    }

    /// <summary>A player on the home screen who has learned everything and has two trucks, parts, some money and the second tier.</summary>
    static async Task Prepare(TimedHand hand)
    {
        var game = Launcher.Create();
        Task InState(string state) => hand.Until(() => game.MainStateMachine.Path.StartsWith(state, StringComparison.Ordinal), state);
        game.StartGame();
        await InState("MainRace");
        // With the tutorial off and the notices below marked as known, none of them comes between
        // a walk and its buttons.
        Managers.Tutorial.IsTutorialEnabled = false;
        var preferences = PlayerPreferencesSingleton.Instance;
        foreach (var isKnown in new[]
        {
            preferences.NotifiedOfUnlockedLadder, preferences.NeverShowRateSuggestion, preferences.SuggestBuyTierTwoTruck,
            preferences.ShownDeliveryForFreeTutorial, preferences.ShownDeliveryForGoldTutorial,
        })
            isKnown.Value = true;

        var config = ConfigManager.AdditionalConfig;
        await SampleWindows.TakeWhatWaits();
        await Backend.AdminProfileModifyCurrency(silver: 12_000, gold: 400);
        // At most two offers of the first tier, paid from the gold set just before; what is left
        // of it serves the later walks.
        foreach (var offer in ConfigManager.StoreTrucks.Where(static row => row.Gold > 0 && row.ShopId.Contains("_T1_")).Take(2))
            await Backend.ProfileTruckBuy(offer.ShopId, forGold: true);
        await Backend.AdminProfileModifyInventory(
            config.Items.FindAll(static part => part is { Component: CarComponentTypeEnum.ENGINE, Rarity: CarItemRarityEnum.Uncommon }), 2);
        await Backend.AdminProfileModifyProgress(config.Story.Last(static race => race.Tier == CarTierEnum.TIER_1).UID!);
        await Backend.AdminProfileModifyFuel(4);
        // The calls above changed the profile at the backend. Starting anew makes the game begin
        // with it and leads to the garage.
        MainEventsHelper.RestartGame();
        await InState("MainGarage");
        // The condition also acts: each check ends a preview of a new truck, which would otherwise
        // keep the home button from being pressed.
        await hand.Until(static () =>
        {
            MenuEventHelper.FinishNewCarPreview();
            return TimedHand.CanPress(GarageWalks.Home);
        }, "The home screen");
        await hand.Look("home", 1.5);
    }
}
