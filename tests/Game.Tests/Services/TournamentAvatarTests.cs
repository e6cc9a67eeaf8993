/*
 * Walks from tournament standings to the player's own profile, on to the avatar editor and back
 * again, in a headless game with its own backend. Between presses `Reach` waits for the next
 * window, so no step acts on a screen that has not come yet.
 */
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Debugging;
using Drayline.Events;
using Velmora.Engine.Input;

namespace Drayline.Game.Tests.PlayerServices;

public sealed class TournamentAvatarTests
{
    [Theory]
    [InlineData("StartTournamentRaceWindow")]
    [InlineData("TournamentRewardingWindow")]
    public void FromTheStandingsTheEditorLeadsBackStepByStep(string standings)
    {
        using var backend = new OwnBackend(isForDevelopers: true);
        using var stage = new Stage(backend.Options);
        var game = stage.Game;
        void Reach(string path)
        {
            // A window may already show while the waiting window is still up, so both are checked
            // before the further second runs.
            game.Until(() => game.Shows(path) && !game.Shows("ServerWaitingWindow"), atMost: 30);
            game.Run(1);
        }

        stage.Manager.StartGame();
        game.Await(SampleWindows.MakePlayer(), atMost: 60);
        game.Await(SampleWindows.Open(standings), atMost: 200);
        game.Run(8);
        EventSystem<ShowPlayerInfoEvent>.TriggerEvent(new() { DailyTournamentPlayer = new() { UserID = Managers.Profiles.Current!.ID } });
        Reach("TournamentProfileWindow");
        game.Click("TournamentProfileWindow/_buttonChangeAvatar");
        Reach("ChangeAvatarWindow");
        game.Click("ChangeAvatarWindow/avatar_free_2");
        game.Click("ChangeAvatarWindow/_buttonApplyChanges");
        Reach("TournamentProfileWindow");
        // Applying has to do both: store the new face and close the editor.
        Assert.Equal(("avatar_free_2", false), (Managers.Profiles.Current!.Avatar.Face, game.Shows("ChangeAvatarWindow")));

        game.Key(Key.Escape);
        Reach(standings);
        Assert.False(game.Shows("TournamentProfileWindow"));
    }
}
