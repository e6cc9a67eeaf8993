/*
 * Tries the options of the debug console in four scenes and fails if one throws or leaves the game
 * where it cannot be led on. Each run has two passes: options with a Read are given awkward texts
 * by TryValues, then those with a Call are run one by one, with GoTo returning to the scene before
 * each. What the first pass leaves entered is still in force in the second, so the actions meet
 * extreme settings.
 */
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Debugging;
using Velmora.Engine;
using Velmora.Engine.Device;

namespace Drayline.Game.Tests.Debugging;

/// <summary>A careless tester tries everything everywhere.</summary>
public sealed class EveryOptionTests
{
    /// <summary>
    /// Besides the empty text these are the limits of int, a number just past them, one too large
    /// for long that still fits a float, one that is no number, and quotes, braces and a tag.
    /// </summary>
    static readonly string[] Texts = ["", "-1", "-2147483648", "2147483647", "4294967295", "1e30", "NaN", "no \"such\" thing {0} <b>"];

    /// <summary>The first ends the process. The second comes last, as it leaves nothing to try the others on.</summary>
    static readonly string[] Apart = ["App Center Crash", "Delete profile"];

    [Theory]
    [InlineData("MainGarage", "-2147483648")]
    [InlineData("MainStore", "2147483647")]
    [InlineData("MainRace", "2147483647")]
    [InlineData("MainLogo", "")]
    public void NothingThrowsAndNothingLeadsNowhere(string place, string value)
    {
        ErrorLog.Expect("Please check login and password", "Message received with team id", "Your profile was deleted");
        using var stage = ConsoleStage.AtHome();
        // Of the options that each open a scene, Farm_Day stands for all.
        var options = Platform.Console!.Options.Where(static option => option.Category != "All scenes" || option.Name == "Farm_Day").ToList();

        GoTo(stage, place);
        foreach (var option in options.Where(static option => option.Read is not null))
            TryValues(stage, option, value);

        // Both names in Apart are filtered out, and only the second is appended again, so the
        // first is never run.
        foreach (var option in options.Where(static option => option.Call is not null && !Apart.Contains(option.Name)).Append(ConsoleStage.Option(Apart[1])))
        {
            GoTo(stage, place);
            if (option.Name == "Exception")
                Assert.Throws<TestException>(() => stage.Finish(option.Run()));
            else
                stage.Finish(option.Run());
            stage.Arrive();
        }
        // A restart breaks off requests that are half sent.
        Assert.All(stage.Backend.Log, static complaint => Assert.Contains("The request is broken", complaint));
    }

    /// <summary>Switches go back to where they stood; what is written stays for the actions.</summary>
    static void TryValues(ConsoleStage stage, ConsoleOption option, string last)
    {
        var before = option.Text;
        foreach (var text in Texts.Concat(option.Choices?.Invoke() ?? []).Concat(option.Type == typeof(bool) ? ["True", "False"] : []))
        {
            var isTaken = !option.Enter(text).IsFailure;
            // A frame is drawn after each accepted performance setting, so that a bad value shows
            // up where it is used and not only where it is entered.
            if (isTaken && option.Category.StartsWith("Performance") && option.Name != "Performance Test" && !stage.State.StartsWith("MainLogo"))
                stage.Game.Frame();
        }
        // The order matters: an option that refuses the last text, as a switch refuses 2147483647,
        // keeps what it had before.
        option.Enter(before);
        option.Enter(last);
    }

    /// <summary>
    /// The store and the race are entered from the garage, so from elsewhere the game is restarted
    /// first. MainLogo is always reached by a restart and left without Arrive, so that options are
    /// met while the game is still starting.
    /// </summary>
    static void GoTo(ConsoleStage stage, string place)
    {
        if (place == "MainLogo")
        {
            MainEventsHelper.RestartGame();
            stage.Game.Until(() => stage.State.StartsWith(place), atMost: 60);
            return;
        }
        if (stage.State.StartsWith(place))
            return;
        if (!stage.State.StartsWith("MainGarage"))
            stage.Run("Restart Game");
        if (place == "MainStore")
            MainEventsHelper.ToStore();
        else if (place == "MainRace")
            DebugLevels.Start(DebugLevels.Create("Farm_Day", ConfigManager.Config));
        stage.Arrive();
        Assert.StartsWith(place, stage.State);
    }
}
