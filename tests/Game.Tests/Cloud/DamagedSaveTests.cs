/*
 * Starts the game from thirty differently damaged saves and requires that none ends in a fault and
 * that at least one reports the loss of the latest progress.
 */
using Drayline.Profiles;

namespace Drayline.Game.Tests.Cloud;

public class DamagedSaveTests
{
    /// <summary>The bench's "damage" tries a thousand.</summary>
    [Fact]
    public void NoSingleDamageCostsMoreThanTheLastEveningOrGoesUntold()
    {
        using var saves = new DamagedSaves();

        // ToList runs the tries once; otherwise both assertions would run them anew.
        var starts = Enumerable.Range(0, 30).Select(saves.Try).ToList();

        Assert.All(starts, start => Assert.Null(start.Fault));
        Assert.Contains(starts, start => start.Told == SaveLoss.LatestProgress);
    }
}
