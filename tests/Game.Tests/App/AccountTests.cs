/*
 * Plays the game against a local backend and makes the choices that arise when a device and an
 * account hold different progress. Both tests keep their data in `folder`, which is made for each
 * test and deleted after it. A `Stage` runs the game, `Choose` presses the buttons of the conflict
 * window, and the result is read from `Managers.Profiles.Current`. The ID of the current profile
 * shows whose progress won.
 */
using AWS;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Server;
using Drayline.StandIns;

namespace Drayline.Game.Tests.App;

/// <summary>Accounts that meet others, with the windows in which the player decides.</summary>
public sealed class AccountTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("accounts").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>Presses a card, and says yes where that is asked for.</summary>
    static void Choose(Stage stage, string card, bool isAskedTwice)
    {
        // A press only counts once the button is there, so each click follows a wait and a further
        // run of the game.
        stage.Game.Until(() => stage.Game.Shows($"PlayerProgressConflictWindow/{card}/_claimButton"), atMost: 30);
        stage.Game.Run(1);
        stage.Game.Click($"PlayerProgressConflictWindow/{card}/_claimButton");
        if (isAskedTwice)
        {
            stage.Game.Until(() => stage.Game.Shows("CharacterQuestionWindow/_buttonConfirm"));
            stage.Game.Run(1);
            stage.Game.Click("CharacterQuestionWindow/_buttonConfirm");
        }
        // Returning only when the window has gone keeps a later `Choose` from finding this same
        // window again.
        stage.Game.Until(() => !stage.Game.Shows("PlayerProgressConflictWindow"));
    }

    [Fact]
    public void OnAFreshDeviceAnAccountWithProgressMayBeginAnew()
    {
        string id;
        // This game must be disposed before its folder is changed and a second backend opens on
        // it.
        using (var game = new CloudGame(folder))
        {
            game.Wait(Backend.Login());
            game.Wait(Backend.ProfileTruckBuy("truck_T1_Fairhaul_C12", forGold: true));
            id = CloudGame.Profile.ID;
        }
        // Only the preferences go. What the backend stored stays, so the account returns with its
        // truck on a device that remembers nothing.
        Directory.Delete(Path.Combine(folder, "preferences"), recursive: true);

        using var backend = new OwnBackend(folder);
        using var stage = new Stage(backend.Options);
        stage.Manager.StartGame();
        stage.Game.Until(() => stage.Game.Shows("PlayerProgressConflictWindow"), atMost: 30);
        // Until the player chooses, the account's old profile remains the current one.
        Assert.Equal(id, Managers.Profiles.Current!.ID);

        Choose(stage, "_localProgressView", isAskedTwice: true);
        stage.Game.Until(() => Managers.Player.IsProfileApplied.CurrentValue, atMost: 30);
        Assert.NotEqual(id, Managers.Profiles.Current!.ID);
        Assert.True(Managers.Profiles.Current!.IsNew);
    }

    [Fact]
    public void ASocialAccountOfAnotherPlayerBringsThatProgressWhenThePlayerWantsIt()
    {
        using var backend = new OwnBackend(folder);
        using var stage = new Stage(backend.Options);
        stage.Manager.StartGame();

        (bool Switched, bool Failed) Link(string account, string? card)
        {
            stage.Game.Until(() => Managers.Player.IsProfileApplied.CurrentValue, atMost: 30);
            // The screen behind the login clears all windows when it comes.
            stage.Game.Run(2);
            var link = ProfileUtils.LinkProfile(
                Credential.FacebookConnect<AlternativeProfileWrapper>(
                    Managers.Profiles.Current!.ID, TestSignIn.TokenFor(account), AlternativeProfile.Request, default),
                ProfileMergeSource.Facebook, null);
            // The link waits for the player's choice, so the window is answered before the link is
            // awaited; the other way round would never end. A null card means that no window is
            // expected.
            if (card != null)
                Choose(stage, card, isAskedTwice: card == "_cloudProgressView");
            return stage.Game.Await(link);
        }

        // Nobody owns this social account yet, so it joins the current profile without a switch or
        // a failure.
        Assert.Equal((false, false), Link("driver", null));
        var first = Managers.Profiles.Current!.ID;

        stage.Game.Await(Credential.ProfileMerge(ProfileMergeSource.Facebook, ProfileMergeAction.MergeUsingNew, default));
        MainEventsHelper.RestartGame();
        // During the restart the ID may be empty or still the first one; neither counts as the new
        // player.
        stage.Game.Until(() => Managers.Profiles.Current!.ID is { Length: > 0 } id && id != first, atMost: 30);

        // Keeping the local progress ends the link as failed. The account stays with the first
        // player, so the next line can offer the same choice again.
        Assert.Equal((false, true), Link("driver", "_localProgressView"));
        Assert.Equal((true, false), Link("driver", "_cloudProgressView"));
        MainEventsHelper.RestartGame();
        stage.Game.Until(() => Managers.Profiles.Current!.ID == first, atMost: 30);
    }
}
