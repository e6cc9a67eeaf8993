/*
 * Presses at random through the customization, then repeats one fixed tour of it and measures how
 * much memory each tour leaves behind. Both parts share one game, so the random presses also warm
 * up what the tour uses. Run passes only if no InvalidOperationException ends the play and the
 * growth stays below the limit.
 */
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Customization;
using Drayline.UI.Windows;

namespace Drayline.Bench.Evening;

/// <summary>The customization under random presses, and what its visits leave behind.</summary>
static class LooksBench
{
    /// <summary>Until the last lines of the log, which a report takes along, have filled their room.</summary>
    const int Warmup = 250;

    const int Visits = 100;

    /// <summary>Bytes a visit.</summary>
    const int Allowed = 1024;

    public static bool Run(int presses, int seed)
    {
        var growth = 0L;
        try
        {
            Evenings.Play(CareerPoint.Rich, isTold: false, player =>
            {
                player.GoHome();
                Managers.Player.SelectCar(Managers.Player.Garages.SelectMany(static garage => garage.Cars).MaxBy(static truck => truck.Tier)!, applyToProfile: true);
                player.Wait(5);
                var decorator = new RandomDecoratingPlayer(player, seed);
                decorator.Play(presses);
                Console.WriteLine($"{presses} presses, {player.Connection.LostCalls} of {player.Connection.Calls} calls lost: no error, no refusal, nothing unpaid");
                foreach (var (level, count) in decorator.Visits)
                    Console.WriteLine($"{count,8} {level}");

                // These visits come before the first measurement, so what fills up only once does
                // not count as growth.
                Visit(player, Warmup);
                var warm = GC.GetTotalMemory(forceFullCollection: true);
                Visit(player, Visits);
                // Whole bytes, rounded down: 102,399 bytes over 100 visits give 1023 and pass,
                // 102,400 give 1024 and fail.
                growth = (GC.GetTotalMemory(forceFullCollection: true) - warm) / Visits;
                Console.WriteLine($"{growth} bytes stay of a visit");
            });
        }
        catch (InvalidOperationException failure)
        {
            // The exception counts as a failed run and is printed whole; exceptions of other types
            // go on to the caller.
            Console.WriteLine(failure);
            return false;
        }
        return growth < Allowed;
    }

    /// <summary>Down the first cell of each level of decals, paint and wheels.</summary>
    static void Visit(SoftwarePlayer player, int times)
    {
        for (var visit = 0; visit < times; visit++)
        {
            MenuEventHelper.ShowPaints();
            player.Wait(1);
            var window = Managers.Windows.GetWindow<CustomizationWindow>();
            for (var category = 0; category < 3; category++)
            {
                for (var level = 0; level < 3; level++)
                {
                    // The category picks the cell on the first level only. For category 2 the
                    // cells are 2, 0 and 0.
                    player.Press(player.Reachable().Where(static control => control is Velmora.UI.Helpers.CellButton).ElementAt(level == 0 ? category : 0));
                    player.Wait(0.7);
                }
                // Goes back as many levels as it takes, because the next category is picked by its
                // place among the cells of the main selection.
                while (window.MenuState != MenuState.MainSelection)
                    player.Key("Escape");
                player.Wait(0.3);
            }
            player.GoHome();
        }
    }
}
