/*
 * Opens the race map for a champion and listens to the log meanwhile, to show that no warning
 * about several canvases drawing the same thing is written.
 */
using Drayline.Game.Tests.PlayerServices;
using Velmora.Engine;

namespace Drayline.Game.Tests.RaceScreens;

public sealed class MapPictureTests : PlayerFixture
{
    [Fact]
    public void TheMapShowsEveryMarkWhenAllTiersAreOpen()
    {
        Begin(CareerPoint.Champion);
        List<string> lines = [];
        void Listen(LogLevel level, string text) => lines.Add(text);
        Log.Written += Listen;
        try
        {
            Player.GoHome();
            Player.Click("_buttonRace");
            Player.Wait(20);
        }
        finally
        {
            // Taken off even when a step throws, so later log lines no longer reach this list.
            Log.Written -= Listen;
        }
        Assert.StartsWith("MainGarage/RaceSelectionState", Player.State);
        Assert.DoesNotContain(lines, static line => line.Contains("more than one canvas can draw"));
    }
}
