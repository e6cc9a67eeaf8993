namespace Drayline.Bench.Evening;

/// <summary>The first evening of somebody who closes the window at every screen and before every answer.</summary>
static class ClosingBench
{
    public static void Run() => Evenings.Play(CareerPoint.FirstStart, isTold: true, player =>
    {
        var tester = new InterruptingPlayer(player);
        tester.PlayTheFirstEvening(alsoAtEveryScreen: true);
        Console.WriteLine(string.Join('\n', tester.Moments));
        Console.WriteLine($"Closed {tester.Moments.Count} times, and came through: {Account.Shown()}");
    });
}
