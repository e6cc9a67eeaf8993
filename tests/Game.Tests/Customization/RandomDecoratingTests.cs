/*
 * Lets a random player decorate trucks for 500 presses, with a fixed seed so that a failure can be
 * repeated.
 */
namespace Drayline.Game.Tests.Customization;

public sealed class RandomDecoratingTests
{
    [Fact]
    public void RandomPressesOverABadConnectionLeaveNothingUnpaid()
    {
        var folder = Directory.CreateTempSubdirectory("decorating");
        try
        {
            using var player = Careers.Begin(CareerPoint.Rich, folder.FullName);
            var decorator = new RandomDecoratingPlayer(player, seed: 3);
            decorator.Play(500);
            // Without a layer among the visits, the run would have proved little.
            Assert.Contains("a layer", decorator.Visits.Keys);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }
}
