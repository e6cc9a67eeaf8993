/*
 * Plays the events of a rich career without a window and returns whether nothing went wrong. Month
 * plays evenings and midnights over a connection that loses calls, HonestRaces drives tournament
 * races with random inputs, and PodiumVisits measures memory. Each runs inside Evenings.Play and
 * counts in local variables that its lambda captures. The helpers mostly start from the garage and
 * steer the game by its buttons. Errors gather in the player's Faults until Report prints, counts
 * and empties them.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Server;
using Velmora.Engine;
using static Drayline.Fixtures.EventPlayer;

namespace Drayline.Bench.Evening;

/// <summary>Tournaments, wheel and festival at a backend that grants no favours, for longer than a test can play.</summary>
static class EventsBench
{
    static IRoulette Wheel => Managers.Player.Roulette;

    /// <summary>
    /// Asked again before each race, since a race can start the cooldown; it also takes at least
    /// one owned truck that the tournament admits.
    /// </summary>
    static bool MayEnter => !Tournament.IsCooldown.CurrentValue
        && Managers.Player.Garages.SelectMany(static garage => garage.Cars).Any(static truck => Tournament.Admits(truck.CarInfo!));

    /// <summary>Each day is played in its last half hour, and the game stays open over midnight.</summary>
    public static bool Month(int days, int seed)
    {
        // One generator serves both the connection and the player's choices, so an extra draw
        // anywhere changes the rest of the month for the same seed.
        var (chance, differences, races, claims, spins) = (new Random(seed), 0, 0, 0, 0);
        Evenings.Play(CareerPoint.Rich, isTold: false, player =>
        {
            player.Connection.Chance = chance;
            for (var day = 1; day <= days; day++)
            {
                StartBeforeMidnight(player, TimeSpan.FromMinutes(30));
                claims += TakeTournamentReward(player, closesMeanwhile: chance.Next(3) == 0) ? 1 : 0;
                for (var race = 0; race < 2 && MayEnter; race++, races++)
                    RaceTournament(player);
                if (Managers.Player.ZorereRadu.CanRace.CurrentValue)
                    RaceFestival(player);
                if (Wheel.IsOpen)
                    spins += PlayWheel(player, chance);
                differences += Compare(player, $"day {day}");

                // The second start of the day, a minute before midnight, so that the date changes
                // while the garage or the wheel is open.
                StartBeforeMidnight(player, TimeSpan.FromSeconds(60));
                player.GoHome();
                if (Wheel.IsOpen)
                    player.OpenWheel();
                // Before midnight the seconds of the day are near 86,340, which the upper bound
                // rules out. The wait ends once 25 seconds of the new day have passed.
                player.AnswerUntil(static () => Platform.Clock.Now.UtcDateTime.TimeOfDay.TotalSeconds is > 25 and < 3600, atMost: 200, "midnight");
                differences += Compare(player, $"the night after day {day}");
            }
            player.Connection.Chance = null;
            var info = player.Game.Await(Backend.GetPlayerInfo(Managers.Profiles.Current!.ID));
            var cups = info.DailyTournamentCupsGolden + info.DailyTournamentCupsSilver + info.DailyTournamentCupsBronze;
            // More cups than rewards taken count as one difference, however many there are too
            // many. Fewer cups pass.
            differences += (cups > claims ? 1 : 0) + Report(player);
            Console.WriteLine($"{days} days: {races} tournament races, {claims} rewards with {cups} cups, {spins} spins; "
                + $"{player.Connection.LostCalls} of {player.Connection.Calls} calls lost; {differences} differences or faults");
        });
        return differences == 0;
    }

    /// <summary>
    /// Drives the given number of tournament races, at most 20 a day, and passes only if no day
    /// leaves a fault. A day on which no truck may enter adds no race, and the loop goes on to the
    /// next.
    /// </summary>
    public static bool HonestRaces(int races, int seed)
    {
        const int racesADay = 20;
        var (chance, driven, faults) = (new Random(seed), 0, 0);
        Evenings.Play(CareerPoint.Rich, isTold: false, player =>
        {
            for (; driven < races; player.StartAgain(later: TimeSpan.FromDays(1)))
            {
                TakeTournamentReward(player, closesMeanwhile: false);
                for (var today = 0; today < racesADay && driven < races && MayEnter; today++, driven++)
                {
                    if (Managers.Player.Fuel.CurrentValue < Tournament.Fuel)
                        player.Game.Await(Backend.RefuelForGold());
                    // Only the first race of a day opens the tournament. The later ones rely on
                    // the start button being there after the click on the garage button.
                    if (today == 0)
                        player.OpenTournament();
                    var frames = chance.Next(3, 60);
                    player.AnswerAndClick("buttonStartRace");
                    // The watcher does the driving while the player waits for the result. It is
                    // taken away before the next click, so that no wild inputs reach the menus.
                    player.Watcher = () => DriveWildly(chance, frames);
                    player.AnswerUntil(() => player.Find("_garageButton") is not null, atMost: 600, "the result");
                    player.Watcher = null;
                    player.Click("_garageButton");
                }
                faults += Report(player);
                Console.WriteLine($"{driven} races, {faults} refusals or faults");
            }
        });
        return faults == 0;
    }

    /// <summary>
    /// Averages the memory that stays over the visits after the warmup. With 100 visits, 409,599
    /// bytes pass and 409,600 fail. The count of visits must be above zero, because it is the
    /// divisor.
    /// </summary>
    public static bool PodiumVisits(int visits)
    {
        const int warmup = 5, allowedBytes = 4096;
        var (growth, faults) = (0L, 0);
        Evenings.Play(CareerPoint.Rich, isTold: false, player =>
        {
            player.GoHome();
            RaceTournament(player);
            // The race and the day after it come first, because the podium shows the standings of
            // a tournament that is over.
            player.StartAgain(later: TimeSpan.FromDays(1));
            var warm = 0L;
            for (var visit = -warmup; visit < visits; visit++)
            {
                player.GoHome();
                // Measured at the start of visit 0, after five visits from -5 to -1, so exactly
                // the counted visits lie between the two measurements.
                if (visit == 0)
                    warm = GC.GetTotalMemory(forceFullCollection: true);
                MainEventsHelper.ToTournamentRewarding(CarTierEnum.TIER_1);
                // The reward is not taken here, so that the next visit can open the podium again.
                player.Click("_nextStep");
                player.Click("_profileButton");
                player.Wait(1);
                player.Key("Escape");
                player.Wait(1);
                MainEventsHelper.ToMainMenu();
                player.Until(() => player.State.StartsWith("MainGarage"), atMost: 30, "the garage");
            }
            player.GoHome();
            (growth, faults) = ((GC.GetTotalMemory(forceFullCollection: true) - warm) / visits, Report(player));
        });
        Console.WriteLine($"{growth} bytes stay of a visit to the podium, its standings and a profile");
        return growth < allowedBytes && faults == 0;
    }

    /// <summary>
    /// At 10:00 UTC, 30 minutes before midnight are 24 - 10 - 0.5 = 13.5 hours away, which leads to
    /// 23:30.
    /// </summary>
    static void StartBeforeMidnight(SoftwarePlayer player, TimeSpan before) =>
        player.StartAgain(later: TimeSpan.FromDays(1) - Platform.Clock.Now.UtcDateTime.TimeOfDay - before);

    static void RaceTournament(SoftwarePlayer player)
    {
        player.OpenTournament();
        player.AnswerAndClick("buttonStartRace");
        player.DriveRace();
        player.GoHome();
    }

    static void RaceFestival(SoftwarePlayer player)
    {
        player.GoHome();
        player.Click("_buttonFest");
        player.Click("buttonStartRace");
        player.Wait(1);
        player.Click("Cabover Trucks");
        player.DriveRace();
    }

    /// <returns>Whether one was waiting.</returns>
    static bool TakeTournamentReward(SoftwarePlayer player, bool closesMeanwhile)
    {
        player.GoHome();
        if (!Tournament.IsRewardWaiting)
            return false;
        MainEventsHelper.ToTournamentRewarding(CarTierEnum.TIER_1);
        player.AnswerAndClick("_nextStep");
        player.AnswerAndClick("_takeRewardButton");
        // Closes the game a tenth of a second after the press, when the answer may still be on its
        // way. The new start then takes the reward if it is still waiting. Passing false ends the
        // recursion, and the caller counts one reward either way.
        if (closesMeanwhile)
        {
            player.Wait(0.1);
            player.StartAgain();
            TakeTournamentReward(player, closesMeanwhile: false);
            return true;
        }
        player.AnswerAndClick("_toGarage");
        player.GoHome();
        return true;
    }

    /// <returns>The spins.</returns>
    static int PlayWheel(SoftwarePlayer player, Random chance)
    {
        // Spins are counted by the game's own counter, which also covers the last draw, whose end
        // the player does not see.
        var before = Wheel.SpinsMade.CurrentValue;
        player.OpenWheel();
        for (var spin = 0; spin < 3 && Managers.Player.Gold.Value > Wheel.BuyChipsModels[0].GoldCost; spin++)
            player.Spin();

        // Closed before the answer, during the spin, or at the prize.
        var claims = Wheel.HasGuaranteedPrizeToClaim.CurrentValue && chance.Next(2) == 0;
        player.AnswerAndClick(claims ? "_challengesButton" : "_drawButton");
        player.Wait(1);
        // Presses whichever of the two buttons is there; with neither, the game is simply closed a
        // little later.
        if ((player.Find("_claimButton") ?? player.Find("_buttonConfirm")) is { } button)
            player.Press(button);
        // Waits from 0.1 to just under 6.1 seconds. The cube favours early closings: a draw of 0.5
        // gives 0.85 seconds, and 0.9 gives about 4.5.
        player.Wait(0.1 + 6 * Math.Pow(chance.NextDouble(), 3));
        player.StartAgain();
        player.GoHome();
        return Wheel.SpinsMade.CurrentValue - before;
    }

    /// <summary>
    /// Adds one for accounts that differ to the faults since the last report, so zero means that
    /// game and backend agree without errors.
    /// </summary>
    static int Compare(SoftwarePlayer player, string when)
    {
        player.GoHome();
        player.Wait(4);
        var shown = (Account.Shown(), Wheel.Chips.CurrentValue, Fuel: Managers.Player.Fuel.CurrentValue);
        var chance = player.Connection.Chance;
        // The question to the backend must not get lost itself, so the chance is put aside for it
        // and restored afterwards.
        player.Connection.Chance = null;
        var kept = (Account.OnTheServer(player), Managers.Profiles.Current!.Events.Halloween2021Event.Chips, Fuel: Managers.Profiles.Current.Fuel.Count);
        player.Connection.Chance = chance;
        // The backend counts a refill that is due within five seconds.
        if (kept.Fuel == shown.Fuel + 1)
            shown.Fuel++;
        if (shown != kept)
            Console.WriteLine($"{when}: the game shows {shown}\n  and the backend has {kept}");
        return (shown == kept ? 0 : 1) + Report(player);
    }

    static int Report(SoftwarePlayer player)
    {
        var faults = player.Faults.Count;
        player.Faults.ForEach(Console.WriteLine);
        // Emptied so that the next report does not count the same faults again.
        player.Faults.Clear();
        return faults;
    }
}
