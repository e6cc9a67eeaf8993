/*
 * Plays two setups that need a change from outside: a tutorial that starts at a chosen step, and a
 * social page that takes ratings. Both tests drive a player that keeps its data in a temporary
 * folder, waits for states and presses buttons by name, and both must end with no faults recorded.
 */
using Drayline.Core;
using Drayline.MVVM.Models;

namespace Drayline.Game.Tests.Tutorial;

/// <summary>What a player meets only where the game is set up in another way than it is shipped.</summary>
public sealed class RareStateTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("rare").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void AGameThatTeachesTheLadderLeadsToItAndHomeAgain()
    {
        using var player = new SoftwarePlayer(folder, isTold: true);
        new NewPlayer(player).Play("the first truck", static lines => lines.Buttons.ContainsKey("_buttonRace"), "_buttonBuyForGold", "_buttonTrucksStore");
        player.StartAgain();
        player.Until(static () => Managers.Tutorial is not null, atMost: 20, "the tutorial");
        // Can be set only when the tutorial is there after the restart, hence the wait before it.
        Managers.Tutorial.FirstDeveloperStep = TutorialGlobalStepsEnum.RaceLadder;

        Follow("RaceLadderHomeMenuTutorialState");
        Follow("RaceLadderRaceSelectionTutorialState");
        Follow("FreeChestHomeMenuTutorialState");
        Assert.Empty(player.Faults);

        // Each check that does not find the state presses one thing and waits half a second. The
        // race button is preferred to the back button; with neither on the screen, a press at a
        // fixed point has to move things on.
        void Follow(string state) => player.Until(() =>
        {
            if (player.State.EndsWith(state, StringComparison.Ordinal))
                return true;
            if ((player.Find("_buttonRace") ?? player.Find("_buttonBack")) is { } button)
                player.Press(button);
            else
                player.Press(0.5f, 0.5f, 0);
            player.Wait(0.5);
            return false;
        }, atMost: 60, state);
    }

    [Fact]
    public void WhereAPageTakesRatingsTheHomeScreenAsksForOne()
    {
        using var player = Careers.Begin(CareerPoint.Taught, folder);
        player.GoHome();
        SocialPages.Current = new() { Rating = "https://example.com/rate" };
        player.Until(() => player.State.EndsWith("RateSuggestionPopupState", StringComparison.Ordinal), atMost: 120, "the question");
        player.Click("_buttonRateNow");
        player.Until(() => player.Find("_buttonRace") is not null, atMost: 20, "the home screen");
        Assert.Equal(["https://example.com/rate"], player.Game.OpenedAddresses);
        Assert.Empty(player.Faults);
    }
}
