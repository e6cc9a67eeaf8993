/*
 * Checks what the loading window tells the player on the way to a race and that it forgets the
 * race afterwards. `Announce` prepares the content and finishes only while frames run, so the test
 * waits for it before it shows the window and reads texts and picture.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.UI;
using Drayline.UI.Windows;
using Velmora.Engine;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.App;

public sealed class LoadingWindowTests : IDisposable
{
    readonly Stage stage = new Stage().WithWindows();

    /// <summary>
    /// The expected words come from the shipped texts, so these must be loaded before a window is
    /// filled.
    /// </summary>
    public LoadingWindowTests() => Languages.LoadShipped();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Hidden texts are left out; a label that still holds an old place but is switched off counts
    /// as gone.
    /// </summary>
    static IEnumerable<string> TextsOf(Window window) =>
        window.Object.GetAllBelow<Text>().Where(static text => text.Object.IsActive).Select(static text => text.Text);

    /// <summary>
    /// The part of the scene's name before the underscore leads to picture and place: "Port_Night"
    /// gives "loading_Port" and "Port road". Distances are metres, so 402 becomes a quarter mile
    /// and 1609 a whole one.
    /// </summary>
    [Theory]
    [InlineData("Port_Night", 402, CarTierEnum.TIER_2, "loading_Port", "Port road", "Tier 2", "1/4 mile")]
    [InlineData("Scrapyard_SunLow", 1609, CarTierEnum.TIER_5, "loading_Scrapyard", "Scrapyard", "Tier 5", "1 mile")]
    public void TheWayToARaceNamesPlaceTierAndDistance(
        string scene, int distance, CarTierEnum tier, string picture, string place, string plate, string length)
    {
        var window = stage.Windows.GetWindow<LoadingWindow>();
        var race = new LevelModel("", LevelTypeEnum.Career) { RaceConfigServerData = new() { SceneName = scene, Distance = distance, Tier = tier } };
        var announced = window.Announce(race);
        stage.Game.Until(() => announced.IsCompleted);
        stage.Windows.Show(window);
        stage.Game.Frame();

        // The window may show more texts than these three, but none of them may be missing.
        Assert.Superset(new HashSet<string> { place, plate, length }, TextsOf(window).ToHashSet());
        Assert.Same(Platform.Ui.FindSprite(picture)!.Texture, window.Object.GetBelow<RawImage>()!.Picture);

        // Null stands for a journey that leads to no race: the place disappears and the general
        // background returns.
        announced = window.Announce(null);
        stage.Game.Until(() => announced.IsCompleted);

        Assert.DoesNotContain(place, TextsOf(window));
        Assert.Same(Platform.Ui.FindSprite("background_loading")!.Texture, window.Object.GetBelow<RawImage>()!.Picture);
    }
}
