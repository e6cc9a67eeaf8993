/*
 * Checks how the dyno window compares a run with the one before it. One test opens the window for
 * two trucks in turn and reads its two panels; the other hands a pair of results straight to a
 * panel. `Truck` makes the cars, and `Figure` finds a text by the name of its object, so the names
 * in the tests must match those in the window.
 */
using Drayline.Core.PerformanceIndex;
using Drayline.Debugging;
using Drayline.Profiles;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;
using Velmora.Services;

namespace Drayline.Game.Tests.App;

public sealed class DynoTests : IDisposable
{
    readonly Stage stage = new Stage().WithWindows();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Trucks of different levels share model and stars, so a difference in their figures comes
    /// from the upgrades alone.
    /// </summary>
    static TruckServerData Truck(int level) => new()
    {
        ConfigKey = "T3_Stannard_A_line",
        PrefabName = "T3_Stannard_A_line",
        TUID = $"level {level}",
        Stars = 1,
        Upgrades = CarUpgrades.ValidUpgrades.ToDictionary(static component => component, _ => level),
    };

    static Text Figure(DebugDynoResultsPanel panel, string name) =>
        panel.Object.GetAllBelow<Text>(alsoInactive: true).First(text => text.Object.Name == name);

    [Fact]
    public void ASecondRunStandsBesideTheFirstAndShowsWhatUpgradesChanged()
    {
        var windows = stage.Windows;
        var player = OfflinePlayer.SignIn(Truck(0), Truck(5));
        // `Open` is static and gets no windows passed in, so they are registered before it is
        // called.
        ServiceContainer.Default!.Register(windows);
        var trucks = player.Garages.SelectMany(static garage => garage.Cars).ToList();

        player.SelectCar(trucks[0], applyToProfile: false);
        DebugDynoTestWindow.Open();
        var window = windows.FindWindow<DebugDynoTestWindow>()!;
        var panels = window.Object.GetAllBelow<DebugDynoResultsPanel>(alsoInactive: true).ToList();
        // Kept as text, because the second opening fills the same panels anew.
        var stock = Figure(panels[0], "_quarterTime").Text;
        // With no earlier run there is nothing to compare, and the second panel stays hidden.
        Assert.False(panels[1].Object.ActiveSelf);
        windows.Hide(window);

        player.SelectCar(trucks[1], applyToProfile: false);
        DebugDynoTestWindow.Open();

        // The earlier run now stands in the first panel and the new one in the second, coloured by
        // the comparison.
        Assert.Equal(stock, Figure(panels[0], "_quarterTime").Text);
        Assert.Equal(Colour.Names["good"], Figure(panels[1], "_quarterTime").Colour);
        Assert.Equal(Colour.Names["good"], Figure(panels[1], "_mileSpeed").Colour);
    }

    /// <summary>
    /// A time of -1 means that the speed was not reached. Compared as a plain number, -1 would beat
    /// 30, so it has to count as slower than any real time. Two such times are equal and stay
    /// white, while 31 against 30 is simply slower.
    /// </summary>
    [Theory]
    [InlineData(-1, 30, "bad")]
    [InlineData(30, -1, "good")]
    [InlineData(-1, -1, "white")]
    [InlineData(31, 30, "bad")]
    public void ASpeedThatIsNeverReachedIsTheWorstTime(float now, float before, string colour)
    {
        var panel = stage.Windows.GetWindow<DebugDynoTestWindow>().Object.GetBelow<DebugDynoResultsPanel>(alsoInactive: true)!;

        panel.SetupWithPrevious(new DynoTestResults { From0To200MPH = now }, new DynoTestResults { From0To200MPH = before });

        Assert.Equal(Colour.Names[colour], Figure(panel, "_from0To200").Colour);
    }
}
