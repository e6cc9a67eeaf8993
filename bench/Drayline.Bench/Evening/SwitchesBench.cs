namespace Drayline.Bench.Evening;

/// <summary>Two careers take turns on one computer, with lost answers and a window that is closed at any step.</summary>
static class SwitchesBench
{
    public static void Run(int switches, int seed) => Evenings.Play(CareerPoint.Taught, isTold: false, player =>
    {
        var two = new SwitchingPlayer(player, seed);
        two.Play(switches, count => Console.WriteLine($"{count} switches, {two.Closings} closings, {GC.GetTotalMemory(false) >> 20} MB"));
        if (player.Faults.Count > 0)
            player.Fail("The log has errors");
        Console.WriteLine($"{switches} switches, {two.Closings} times closed on the way, {player.Connection.LostCalls} calls lost: both careers are whole.");
    });
}
