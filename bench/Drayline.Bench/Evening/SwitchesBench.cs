namespace Drayline.Bench.Evening;

/// <summary>Two careers take turns on one computer, with lost answers and a window that is closed at any step.</summary>
static class SwitchesBench
{
    public static void Run(int switches, int seed) => Evenings.Play(CareerPoint.Taught, isTold: false, player =>
    {
        var two = new SwitchingPlayer(player, seed);
        two.Play(switches);
        Console.WriteLine($"{switches} switches, {two.Closings} times closed on the way, {player.Connection.LostCalls} calls lost: both careers are whole.");
    });
}
