/*
 * Goes through the same screens and one race again and again in a single game, and measures what
 * memory stays after a full collection. GoRound does one round, while Run takes the measurements
 * and divides the growth by the rounds. The last measurement decides the result.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Server;

namespace Drayline.Bench.Evening;

/// <summary>Round after round through all screens and a race: what stays in memory?</summary>
static class RoundsBench
{
    /// <summary>Rounds in which the caches fill.</summary>
    const int Warmup = 10;

    /// <summary>Bytes a round. One forgotten window is twenty times as much.</summary>
    const int Allowed = 4096;

    /// <summary>
    /// Each State is a piece of text to look for in the player's state once Open has run, so it
    /// must match what that screen reports.
    /// </summary>
    static readonly (string State, Action Open)[] screens =
    [
        ("Upgrades", MenuEventHelper.ShowUpgrades),
        ("Truck Selection", MenuEventHelper.ShowTruckSelection),
        ("Paints Menu", MenuEventHelper.ShowPaints),
        ("Truck Inspection", MenuEventHelper.ShowTruckInspection),
        ("Settings", MenuEventHelper.ShowSettingsWindow),
        ("Language", MenuEventHelper.ShowLanguageSelectWindow),
        ("Profile", MenuEventHelper.ShowProfileLocalWindow),
        ("Fuel", MenuEventHelper.GetMoreFuel),
        ("StartCareer", static () => MenuEventHelper.GoToSelectionRaceWindow(CarTierEnum.TIER_4, LevelTypeEnum.Career)),
        ("StartLadder", static () => MenuEventHelper.GoToSelectionRaceWindow(CarTierEnum.TIER_2, LevelTypeEnum.Ladder)),
        ("StartDaily", static () => MenuEventHelper.GoToSelectionRaceWindow(CarTierEnum.UNKNOWN, LevelTypeEnum.DailyBattle)),
        ("MainStore", MainEventsHelper.ToStore),
    ];

    public static bool Run(int rounds)
    {
        var growth = 0L;
        Evenings.Play(CareerPoint.Rich, isTold: false, player =>
        {
            // GoRound only starts the race and waits for its result, so the driving is left to the
            // player.
            player.DrivesWell = true;
            var warm = 0L;
            // Ten warmup rounds run from -9 to 0, and the measurement after round 0 is the base.
            for (var round = -Warmup + 1; round <= rounds; round++)
            {
                GoRound(player);
                // Measures at round 0, at each tenth and at the last: for 25 rounds that is 0, 10,
                // 20 and 25.
                if (round < 0 || round % 10 != 0 && round != rounds)
                    continue;
                var bytes = GC.GetTotalMemory(forceFullCollection: true);
                warm = round == 0 ? bytes : warm;
                // The divisor is at least 1 for the sake of round 0. If 40,000 bytes have been
                // added by round 10, the growth is 4000.
                growth = (bytes - warm) / Math.Max(round, 1);
                Console.WriteLine($"round {round,3}: {bytes / 1e6:0.00} MB in use, {Environment.WorkingSet / 1e6:0} MB for the process");
            }
            if (player.Faults.Count > 0)
                player.Fail("There were errors");
        });
        Console.WriteLine($"{growth} bytes stay of a round through {screens.Length} screens and a race");
        return growth < Allowed;
    }

    static void GoRound(SoftwarePlayer player)
    {
        player.GoHome();
        foreach (var (state, open) in screens)
        {
            open();
            player.Until(() => player.State.Contains(state), atMost: 30, state);
            player.Wait(1);
            // Only some screens have this button; where it shows, the truck selection behind it
            // belongs to the round too.
            if (player.Find("buttonSelectTruck") is { } trucks)
                player.Press(trucks);
            player.GoHome();
        }
        // Each round drives a race, so without a refill a long run would come to a stop for want
        // of fuel.
        if (Managers.Player.Fuel.CurrentValue < 2)
            player.Game.Await(Backend.RefuelForGold());
        MenuEventHelper.GoToSelectionRaceWindow(CarTierEnum.TIER_1, LevelTypeEnum.Series);
        player.Click("buttonStartRace");
        player.Wait(1);
        if (player.Find("_buttonRaceAnyway") is { } anyway)
            player.Press(anyway);
        player.Until(() => player.State.Contains("Aftermath"), atMost: 120, "the result");
        player.Wait(5);
        player.GoHome();
    }
}
