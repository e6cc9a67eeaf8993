/*
 * Follows races on a RaceStage through their phases, from the drive up to the result, and checks
 * what happens around them: pauses, lost focus, replays, an opponent that never arrives, frame
 * rates, sound and smooth movement. Most tests launch, drive until a condition holds and then wait
 * for a named phase. A request such as a pause or a press takes effect only as the host runs on,
 * so the tests let frames pass before they read its outcome. Each race has its own stage, disposed
 * before the next is built.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Physics;
using Drayline.Rewards;
using Drayline.UI;
using Drayline.Visuals;
using Velmora.Engine;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.Race;

public class RaceTests
{
    [Fact]
    public void AWholeRaceLeadsFromTheDriveUpToTheResult()
    {
        using var stage = new RaceStage();
        stage.Host.Until(() => stage.Phase == "PreCountDown", atMost: 15);
        // Both have rolled up and were then put exactly on the line.
        Assert.Equal(0, stage.Driver.GetDistanceToStartLine(), 0.01f);

        stage.Launch();
        // Either verdict will do, as this test is about the way to the result and not about who
        // wins.
        stage.DriveWell(() => stage.Phase is "WinRace" or "LoseRace");
        stage.Host.Until(() => stage.Phase == "Aftermath", atMost: 30);

        // Exactly one screen may be open, so nothing from the race is left beneath the result.
        Assert.Equal(["result"], stage.Screens.Open);
        Assert.True(stage.Driver.IsFinished);
        Assert.InRange(stage.Driver.FinishTime, 7, 11);
        Assert.True(stage.Race.Earnings.GetEarnings()[EarningType.PerfectShifts] > 0);
        Assert.Equal(1, stage.Race.Earnings.GetEarnings()[EarningType.RacePrize]);
        Assert.NotEmpty(stage.Driver.CapturedReplay!.Steps);
    }

    [Fact]
    public void TheFinishStaysWhereItIsWhenTheNextRaceIsChosen()
    {
        using var stage = new RaceStage(distance: 201);
        var finish = stage.Race.GetFinishLineWorldPosition();
        // Selects a level four times as long while the race is on. If the finish were worked out
        // from the selected level, it would jump 603 m further away.
        Managers.Player.SelectedLevelModel.Value = new LevelModel("Next", LevelTypeEnum.Ladder)
        {
            RaceConfigServerData = new RaceConfigServerData { Distance = 804 },
        };

        Assert.Equal(finish, stage.Race.GetFinishLineWorldPosition());
    }

    [Fact]
    public void APauseInTheCountdownStopsTheNumbersAndTheRevs()
    {
        using var stage = new RaceStage();
        stage.StartCountDown();
        stage.Host.Run(1.5);
        RaceEventsHelper.Pause();
        stage.Host.Until(() => stage.Phase == "PauseRace");
        // Read only once the pause phase has begun, because the countdown still runs between the
        // request and that moment.
        var (second, revs) = (RaceMessagesHelper.CurrentCountDown.CurrentValue, stage.Truck.Engine.CurrentRPM);
        Assert.Contains("pause", stage.Screens.Open);
        // Ten seconds would see the countdown through to its end if it went on during the pause.
        stage.Host.Run(10);
        Assert.Equal((second, revs), (RaceMessagesHelper.CurrentCountDown.CurrentValue, stage.Truck.Engine.CurrentRPM));
        // The pause is a phase of its own, but the race's status still tells where it was stopped.
        Assert.Equal(RaceStatusEnum.CountDown, stage.Race.RaceStatus.Value);

        RaceEventsHelper.Resume();
        stage.Host.Until(() => stage.Phase == "CountDown");
        stage.Host.Until(() => stage.Phase == "InRace", atMost: 3);
        Assert.DoesNotContain("pause", stage.Screens.Open);
    }

    [Fact]
    public void APauseInTheSlowMotionGoesOnSlowly()
    {
        // The same truck twice makes a close finish.
        using var stage = new RaceStage(rival: "T3_Stannard_A_line");
        stage.Launch();
        // A multiplier below a half means that the slow motion at the finish is well under way.
        stage.DriveWell(() => RaceSceneController.SlowDownTimeScaleMultiplier < 0.5f);
        var (scale, time, place) = (Platform.Clock.TimeScale, stage.Race.Timer.TimeMs, stage.Truck.PathPosition);

        RaceEventsHelper.Pause();
        stage.Host.Until(() => stage.Phase == "PauseRace");
        // The values from before the request serve only as a rough comparison, since the race runs
        // on until the phase changes. The exact check uses what stands once it is paused.
        var paused = (stage.Race.Timer.TimeMs, stage.Truck.PathPosition);
        stage.Host.Run(5);
        Assert.Equal(paused, (stage.Race.Timer.TimeMs, stage.Truck.PathPosition));
        Assert.Equal(time, paused.TimeMs, 0.05f);
        // The request may take a moment to act, but not more than 0.05 s on the timer and 2 m of
        // road.
        Assert.Equal(place, paused.PathPosition, 2f);

        RaceEventsHelper.Resume();
        stage.Host.Until(() => stage.Phase != "PauseRace");
        Assert.Equal(scale, Platform.Clock.TimeScale, 0.25f);
        stage.Host.Until(() => stage.Phase == "Aftermath", atMost: 30);
        // Slow motion must leave nothing behind: time scale and physics step are shared by the
        // whole game and would slow whatever follows.
        Assert.Equal(1, Platform.Clock.TimeScale);
        Assert.Equal(0.02f, Platform.Clock.PhysicsStep);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void APauseAtTheFinishNeverSwallowsTheResult(int framesBefore)
    {
        using var stage = new RaceStage(rival: "T1_Grendal_G63");
        stage.Launch();
        // DeltaDistance is the way of one step, so with 0.5 m and a value of 2 the pause comes
        // within 1 m of the line. With 0 the truck is already on it or past it.
        stage.DriveWell(() => stage.Driver.GetDistanceToFinishLine() <= framesBefore * stage.Truck.DeltaDistance);
        RaceEventsHelper.Pause();
        stage.Host.Run(1);
        RaceEventsHelper.Resume();
        stage.Host.Frame();

        // One frame after resuming the finish camera must be in charge, which shows that the
        // arrival was noticed in spite of the pause.
        Assert.IsType<FinishGameCamera>(GameCameraManager.Instance!.CurrentCamera);
        stage.Host.Until(() => stage.Phase == "Aftermath", atMost: 30);
    }

    [Fact]
    public void FrameRatesAreToldByPhaseAndLeaveOutPauses()
    {
        // The longest distance, so that the race outlasts the frames drawn below.
        using var stage = new RaceStage(distance: 1609);
        var rates = RaceFpsMetrEcho.Instance!;
        stage.Host.Run(1.3);
        Assert.True(rates.TryGetAverageFpsPreview(out var preview));

        stage.Launch();
        Draw(frames: 30, rate: 100);
        // Thirty frames are still too few for a deviation; ten more make it available.
        Assert.False(rates.TryGetStdDevInRace(out _));
        Draw(frames: 10, rate: 100);
        Assert.True(rates.TryGetStdDevInRace(out var deviation));
        Assert.Equal(0, deviation);
        // Forty frames at 100 and forty at 50 have a plain mean of 75 and a deviation of 25. The
        // ranges below leave room for other ways of weighing them.
        Draw(frames: 40, rate: 50);
        Assert.True(rates.TryGetAverageFpsInRace(out var inRace));
        Assert.True(rates.TryGetStdDevInRace(out deviation));
        Assert.InRange(inRace, 55, 95);
        Assert.InRange(deviation, 10, 40);
        // The frames of the race must not count towards the preview's rate.
        Assert.True(rates.TryGetAverageFpsPreview(out var later));
        Assert.Equal(preview, later);

        RaceSceneController.PauseRace(true);
        // Frames this slow would pull the average down visibly if a pause were counted.
        Draw(frames: 20, rate: 5);
        RaceSceneController.ResumeRace(true);
        // The second way to stand still: the loop itself is held, without the race being paused.
        Platform.Loop.IsHeld = true;
        Draw(frames: 20, rate: 5);
        Platform.Loop.IsHeld = false;
        Draw(frames: 10, rate: 50);
        Assert.True(rates.TryGetAverageFpsInRace(out var afterPauses));
        // Compared without tolerance: the slow frames and the ten drawn after the pauses must
        // leave the average as it was.
        Assert.Equal(inRace, afterPauses);

        void Draw(int frames, int rate)
        {
            for (var frame = 0; frame < frames; frame++)
                stage.Host.Frame(dt: 1.0 / rate);
        }
    }

    [Fact]
    public void ThePicturesOfTheResultAreThereBeforeTheRace()
    {
        using var stage = new RaceStage();
        foreach (var (driver, snapshot) in new[]
        {
            (stage.Race.LocalCarController!, SnapshotType.RaceLocalStaticsicsPanel), (stage.Race.OtherCarController!, SnapshotType.RaceOppenentrStaticsicsPanel),
        })
        {
            using var picture = CarPreviewCache.Get(driver.CarView.CarModel!, snapshot);
            // No frame has run since the stage was built, so a cached picture must come from the
            // loading of the race.
            Assert.True(picture.IsCached());
        }
    }

    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    public void ATruckIsSeenToMoveEvenlyAtAnyFrameRate(int frameRate)
    {
        using var stage = new RaceStage(distance: 1609, trailer: "T1_trailer_box");
        stage.Launch();
        // Eight seconds let the trailer settle behind the truck before its movement is measured.
        stage.Host.Run(8);
        var (truck, trailer) = (stage.Driver.CarView, stage.Driver.CarView.TrailerView!);

        for (var frame = 0; frame < 30; frame++)
        {
            var before = (Truck: truck.Transform.Position.X, Trailer: trailer.Transform.Position.X);
            stage.Host.Frame(dt: 1.0 / frameRate);
            // At 30 m/s and 60 frames per second each frame should move the truck by 0.5 m.
            var way = stage.Truck.SpeedMS / frameRate;
            // At 144 frames per second a physics step falls into only about every third frame.
            // Without smoothing between steps the truck would stand still and then jump, far
            // beyond 5 %.
            Assert.Equal(way, truck.Transform.Position.X - before.Truck, way * 0.05f);
            // The trailer is allowed 25 %, as it is pulled along and does not repeat the truck's
            // movement exactly.
            Assert.Equal(way, trailer.Transform.Position.X - before.Trailer, way * 0.25f);
        }
        // The road runs along X here, so a forward X of 1 means that the trailer follows straight.
        Assert.Equal(1, trailer.Transform.Forward.X, 0.01f);
    }

    [Fact]
    public void WhoComesBackToTheGameFindsTheRacePausedAndSilent()
    {
        using var stage = new RaceStage();
        // The stage comes without sound, so the test adds the manager whose volume it watches.
        var audio = new SceneObject("AudioManager").Add<SimpleAudioManager>();
        stage.Launch();
        Assert.Equal(1, audio.RaceSoundsVolume, 0.001f);
        stage.Host.Focus(false);
        var place = stage.Truck.PathPosition;
        stage.Host.Run(5);
        Assert.Equal(place, stage.Truck.PathPosition);

        Assert.Equal(0, audio.RaceSoundsVolume, 0.001f);

        stage.Host.Focus(true);
        // The focus is back before the pause phase has begun. Each frame between the two is
        // checked, so that the sound does not return for a moment.
        while (stage.Phase != "PauseRace")
        {
            Assert.Equal(0, audio.RaceSoundsVolume, 0.001f);
            stage.Host.Frame();
        }
    }

    [Fact]
    public void AStopwatchShowsTheTimeOfTheRace()
    {
        using var stage = new RaceStage();
        var text = new SceneObject("Stopwatch", transform: new RectTransform()).Add<Text>();
        text.Object.Add<UITimer>();
        stage.Launch();
        stage.Host.Run(1.5);
        // Parsed with a fixed culture, so the decimal point is read alike on any machine. The
        // tolerance covers the rounding of the text.
        Assert.Equal(stage.Race.Timer.TimeMs, float.Parse(text.Text, System.Globalization.CultureInfo.InvariantCulture), 0.03f);
    }

    [Fact]
    public void HeldAtItsRedLineBeforeTheStartTheEngineTrembles()
    {
        using var stage = new RaceStage();
        stage.StartCountDown();
        var sounds = stage.Driver.CarView.CarSounds!;
        // StartCountDown left the throttle pressed and nothing lifts it, so the revs climb until
        // the engine is cut for the first time.
        stage.Host.Until(() => sounds.IsCut);
        var (changes, wasCut) = (0, true);
        for (var time = 0f; time < 1; time += 0.02f)
        {
            stage.Host.Frame(dt: 0.02);
            // Counts both cutting and coming back. Over about 50 frames, 10 to 40 changes mean 5
            // to 20 cuts a second, neither a steady tone nor a flip in each frame.
            changes += sounds.IsCut == wasCut ? 0 : 1;
            wasCut = sounds.IsCut;
        }
        Assert.InRange(changes, 10, 40);
    }

    [Fact]
    public void AnOpponentThatNeverArrivesDoesNotKeepThePlayerFromTheResult()
    {
        using var stage = new RaceStage();
        stage.Launch();
        // With no driven axle the rival's engine cannot move it, so it has no finish time, and the
        // statistics show a dash instead.
        stage.Rival.TireInfo.FrontAxleDriven = stage.Rival.TireInfo.RearAxleDriven = false;
        stage.DriveWell(() => stage.Phase == "WinRace");

        stage.Host.Until(() => stage.Phase == "Aftermath", atMost: 30);
        Assert.True(stage.Race.IsLocalPlayerWinner);
        Assert.Equal("–", new RacerStatistics(stage.Race.OtherCarController!.FinishTime, IsWin: false).FormattedFinishTime);
    }

    [Fact]
    public void APlayerWhoDoesNothingLosesButArrives()
    {
        using var stage = new RaceStage();
        stage.StartCountDown();
        // The throttle stays down from StartCountDown and nobody shifts, so the whole distance is
        // driven in first gear. That takes long, hence the higher limit.
        stage.Host.Until(() => stage.Phase == "LoseRace", atMost: 120);
        Assert.Equal(1, stage.Truck.GearBox.CurrentGear);
        stage.Host.Until(() => stage.Phase == "Aftermath", atMost: 30);
        Assert.Equal(0, stage.Race.Earnings.GetEarnings()[EarningType.PerfectStart]);
    }

    [Fact]
    public void ARecordedOpponentDrivesItsRaceAgain()
    {
        Replay replay;
        float time;
        // The block ends the first race completely; only the recording and its time are carried
        // into the second.
        using (var stage = new RaceStage())
        {
            stage.Launch();
            stage.DriveWell(() => stage.Driver.IsFinished);
            (replay, time) = (stage.Driver.CapturedReplay!, stage.Driver.FinishTime);
        }

        using var again = new RaceStage(rival: "T3_Stannard_A_line", opponentId: "somebody");
        var opponent = Assert.IsType<ReplayCarController>(again.Race.OtherCarController);
        // The recording is sent through its text form, so a loss in writing or reading it would
        // show in the time. It has to be set before the countdown.
        opponent.SetReplay(Replay.CreateFromCompessedBase64(replay.ToCompessedBase64()));
        again.StartCountDown();
        again.Host.Until(() => opponent.IsFinished, atMost: 60);

        Assert.Equal(time, opponent.FinishTime, 0.1f);
    }

    [Fact]
    public void AnEmptyReplayStillEndsTheRace()
    {
        // An opponent's id without a call of SetReplay leaves the opponent with nothing to drive,
        // and the player must still win and see the result.
        using var stage = new RaceStage(opponentId: "somebody");
        stage.Launch();
        stage.DriveWell(() => stage.Phase == "WinRace");
        stage.Host.Until(() => stage.Phase == "Aftermath", atMost: 30);
    }

    [Fact]
    public void ThePlayersPressReachesTheTruckInTheNextStep()
    {
        using var stage = new RaceStage();
        stage.Launch();
        stage.Host.Run(2);
        var gear = stage.Truck.GearBox.CurrentGear;

        ControlsEventsHelper.GearUp();
        // Two frames of one physics step each, which is all the time the press gets to reach the
        // gearbox.
        stage.Host.Frame(2, 0.02);
        Assert.Equal(gear + 1, stage.Truck.GearBox.CurrentGear);
        // Several buttons can be shown at once, so only the bit for shifting down is tested.
        Assert.True((stage.Screens.Buttons & GameWindowButtonEnum.GearDown) != 0);
    }
}
