/*
 * Runs races on a RaceStage and checks what the track does on its own: crowd and finish show,
 * countdown board, screens and finish message. Each test builds its own stage, reaches the track
 * through stage.Race and lets time pass by running stage.Host or by driving.
 */
using Drayline.Core;
using Drayline.UI.WorldObjects;
using R3;
using Velmora.Engine;
using Velmora.Engine.Animation;
using Velmora.Engine.Rendering;

namespace Drayline.Game.Tests.Race;

/// <summary>What tracks do by themselves.</summary>
public sealed class TrackTests
{
    [Theory]
    [InlineData(201, 90)]
    [InlineData(804, 170)]
    public void TheShowBeginsBeforeTheFinishAndTheCrowdFollowsTheRace(int distance, float lead)
    {
        using var stage = new RaceStage(distance: distance, track: "Festival_Night");
        var track = stage.Race._track!;
        stage.Launch();
        stage.Host.Run(0.1);
        Assert.Equal((0.6f, true), (track.Cheer, track.HasCameraLight));

        stage.DriveWell(() => track._finishShow!.ActiveSelf);
        // The lead grows with the distance, 90 for a race of 201 and 170 for one of 804, and may
        // be off by 4.
        Assert.Equal(lead, stage.Driver.GetDistanceToFinishLine(), 4f);
        stage.DriveWell(() => stage.Race.RaceStatus.Value == RaceStatusEnum.EndRace);
        stage.Host.Run(0.1);
        Assert.Equal((1, false), (track.Cheer, track.HasCameraLight));
    }

    [Theory]
    [InlineData("Scrapyard_Day")]
    [InlineData("Festival_Day")]
    public void TheBoardCountsWithTheRaceAlsoThroughAPause(string track)
    {
        using var stage = new RaceStage(track: track);
        var board = stage.Race._track!._countDownBoard!;
        stage.StartCountDown();
        foreach (var value in new[] { 3, 2, 1, 0 })
        {
            stage.Host.Until(() => RaceMessagesHelper.CurrentCountDown.CurrentValue == value);
            // Stepping 0.15 s past the change keeps the clip clear of the border between two
            // seconds, since the cast below cuts off the fraction.
            stage.Host.Run(0.15);
            RaceSceneController.PauseRace(true);
            stage.Host.Run(2);
            Assert.Equal(value, board.CurrentTime);
            if (board.Object.GetAllBelow<VideoPlayer>() is [var clip])
                Assert.Equal(3 - value, (int)clip.Time);
            RaceSceneController.ResumeRace(true);
        }

        using var told = board.StartCountDownTimer(2).ToLiveList();
        stage.Host.Run(3.5);
        Assert.Equal([2, 1, 0], told);
        Assert.True(told.IsCompleted);
    }

    [Theory]
    [InlineData("Festival_Day")]
    [InlineData("Port_Night")]
    [InlineData("Scrapyard_Day")]
    public void ItsScreensAreFlat(string track)
    {
        using var stage = new RaceStage(track: track);
        // Their housings are boxes.
        var screens = stage.Race._track!.Object.GetAllBelow<SpriteRenderer>(alsoInactive: true).Where(static part => part.Shape != PrimitiveType.Cube);
        // Assert.All passes on an empty list, so this makes sure there are screens to check.
        Assert.NotEmpty(screens);
        Assert.All(screens, static screen => Assert.Equal(PrimitiveType.Quad, screen.Shape));
    }

    [Theory]
    [InlineData("Festival_Day", typeof(FinishMessageVideoWorldObject))]
    [InlineData("Port_Night", typeof(FinishMessageSpriteWorldObject))]
    public void AFinishMessageShowsItsVerdictSlowsWithTheGameAndGivesWayToTheNext(string track, Type kind)
    {
        using var stage = new RaceStage(track: track);
        var message = stage.Race._finishWorldMessage!;
        Assert.IsType(kind, message);
        // Counts enabled sprites alone, so an empty array means that no message is displayed.
        Texture?[] Shown() => [.. message.Object.GetAllBelow<SpriteRenderer>().Where(sprite => sprite.Enabled).Select(sprite => sprite.Texture)];
        stage.Host.Frame();
        Assert.Empty(Shown());

        var won = message.ShowFinishMessage(true);
        stage.Host.Run(1);
        var win = Assert.Single(Shown());
        var lost = message.ShowFinishMessage(false);
        Platform.Clock.TimeScale = 0.5f;
        // At half speed these 3.5 s are 1.75 s of game time, and the 1.2 s further down bring it
        // to 2.35 s. The message has to end between the two.
        stage.Host.Run(3.5);
        Assert.NotSame(win, Assert.Single(Shown()));
        // The second message cancels the task of the first, and its own is still running.
        Assert.True(won.IsCanceled && !lost.IsCompleted);

        stage.Host.Run(1.2);
        Assert.True(lost.IsCompletedSuccessfully);
        Assert.Empty(Shown());
    }
}
