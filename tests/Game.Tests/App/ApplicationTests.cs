/*
 * Starts the whole application on a `Stage` without a backend and watches it through the path of
 * its main state machine, its services and its preferences. `StartGame` sets up the services at
 * once; after that `Until` runs the game until the path or another condition is met. The usual
 * path leads from "MainLaunch/Launch" over "LoadingState" to one that begins with "MainLogo".
 * Tests that need the login go there through `StartUpToTheLogin`, the others act right after the
 * start or without one.
 */
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.UI.Windows;
using R3;
using Velmora.Debugging;
using Velmora.Engine;
using Velmora.Engine.Texts;
using Velmora.Services;

namespace Drayline.Game.Tests.App;

public sealed class ApplicationTests : IDisposable
{
    readonly Stage stage = new();

    // These games have no backend.
    public ApplicationTests() => ErrorLog.Expect("HttpRequestException");

    /// <summary>
    /// Outer and inner state are joined by a slash, as in "MainLaunch/Launch". Tests that care only
    /// for the outer state therefore compare the beginning.
    /// </summary>
    string Path => stage.Manager.MainStateMachine.Path;

    public void Dispose() => stage.Dispose();

    void StartUpToTheLogin()
    {
        stage.Manager.StartGame();
        stage.Game.Until(() => Path.StartsWith("MainLogo"));
    }

    [Fact]
    public void TheGameStartsItsServicesAndThenLoadsTheLogin()
    {
        stage.Manager.StartGame();
        Assert.NotNull(Managers.Windows);
        // No frame has run yet, so this holds directly after `StartGame` returns.
        Assert.Equal("MainLaunch/Launch", Path);

        stage.Game.Until(() => Path == "LoadingState");
        Assert.True(stage.Windows.GetWindow<LoadingWindow>().IsShowing);
        stage.Game.Until(() => Path.StartsWith("MainLogo"));
        // The loading window still covers the screen when the login state is entered.
        Assert.True(stage.Windows.GetWindow<LoadingWindow>().IsShowing);
    }

    [Theory]
    [InlineData("de", false)]
    [InlineData("en", true)]
    public void OnlyAComputerThatSpeaksEnglishBeginsWithMiles(string language, bool isImperial)
    {
        // The language must be in place before the start, because the preference is checked right
        // after it.
        Platform.Texts = new Localization(language);

        stage.Manager.StartGame();

        Assert.Equal(isImperial, PlayerPreferencesSingleton.Instance.IsImperialSystem.Value);
    }

    [Fact]
    public void TheGameCanPretendToBeAPhoneWhileItRuns()
    {
        stage.Manager.StartGame();
        // The group depends on the machine that runs the test, so it is remembered rather than
        // written down.
        var group = Managers.QualityManager.QualitySettingsGroupInfoName.Value;

        Debug.PretendedDevice.Value = new(PlatformTypeEnum.iOS);
        Assert.Equal(PlatformTypeEnum.iOS, Services.SystemInfoService.CurrentPlatform);
        Assert.Equal("Default", Managers.QualityManager.QualitySettingsGroupInfoName.Value);

        Debug.PretendedDevice.Value = null;
        Assert.Equal(PlatformTypeEnum.Standalone, Services.SystemInfoService.CurrentPlatform);
        Assert.NotEmpty(Services.SystemInfoService.DeviceProductID);
        Assert.Equal(group, Managers.QualityManager.QualitySettingsGroupInfoName.Value);
    }

    /// <summary>
    /// The expected scale is the render scale times the share of the window that Full HD fills, at
    /// most 1. For 3840 by 2160 that share is 1080 / 2160 = 0.5, and with a render scale of 0.5 the
    /// result is 0.25. A window of 1280 by 720 is not scaled up and stays at 1.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, 1, 1)]
    [InlineData(3840, 2160, 1, 0.5f)]
    [InlineData(1920, 1080, 0.67f, 0.67f)]
    [InlineData(3840, 2160, 0.5f, 0.25f)]
    public void TheSceneHasNoMorePixelsThanFullHd(int width, int height, float renderScale, float expected)
    {
        stage.Manager.StartGame();
        Managers.QualityManager.RenderScale.Value = renderScale;

        stage.Game.Resize(width, height);

        Assert.Equal(expected, Platform.Graphics.Settings.Scale, 0.001f);
        // Only the scene shrinks; the interface keeps the full width of the window.
        Assert.Equal(width, Platform.Ui.ScreenSize.X);
    }

    [Fact]
    public void ARestartLeadsBackToTheLoginAndKeepsTheServices()
    {
        StartUpToTheLogin();
        var windows = Managers.Windows;

        MainEventsHelper.RestartGame();
        stage.Game.Until(() => Path == "LoadingState");
        // Asked for again while it loads: not lost.
        MainEventsHelper.RestartGame();
        stage.Game.Until(() => Path.StartsWith("MainLogo"));
        // The second visit to the loading state is the proof: without the remembered request the
        // game would stay at the login and this wait would run out.
        stage.Game.Until(() => Path == "LoadingState");
        stage.Game.Until(() => Path.StartsWith("MainLogo"));

        Assert.Same(windows, Managers.Windows);
    }

    [Fact]
    public void ALinkWithBothWordsAnnouncesTheWheelBeforeTheSale()
    {
        StartUpToTheLogin();
        var heard = new List<string>();
        var preferences = PlayerPreferencesSingleton.Instance;
        preferences.LastSalePopUpShowing.Value = preferences.LastRoulettePopUpShowing.Value = Platform.Clock.Now.Date;
        // Subscribing delivers the current value at once. `Skip(1)` drops it, so only changes made
        // by the link are heard.
        using var sale = preferences.LastSalePopUpShowing.Skip(1).Subscribe(_ => heard.Add("sale"));
        using var wheel = preferences.LastRoulettePopUpShowing.Skip(1).Subscribe(_ => heard.Add("wheel"));

        // The link names the sale first and writes the words in different cases, yet the wheel has
        // to come first.
        stage.Game.Open("vok://x?black_friday&HALLOWEEN");

        Assert.Equal(["wheel", "sale"], heard);
    }

    [Fact]
    public void QuittingEndsTheServicesAndTheProgram()
    {
        StartUpToTheLogin();

        stage.Manager.QuitGame();
        // A second request while the first is under way must do no harm.
        stage.Manager.QuitGame();
        stage.Game.Until(() => stage.Game.HasQuit);

        Assert.Null(ServiceContainer.Default!.TryResolve<IGameTimeService>());
    }

    [Fact]
    public void LeavingTheGameTwiceIsOnePause()
    {
        var heard = new List<string>();
        stage.Manager.ApplicationPaused += () => heard.Add("paused");
        stage.Manager.ApplicationResumed += () => heard.Add("resumed");

        // The two ways of leaving overlap: focus goes, the window is minimised, and both come
        // back. Four changes may give only one pair of events.
        stage.Game.Focus(false);
        stage.Game.Minimise(true);
        stage.Game.Minimise(false);
        stage.Game.Focus(true);

        Assert.Equal(["paused", "resumed"], heard);
    }
}
