/*
 * Drives races on a RaceStage and compares their finish times with those OffscreenRace works out
 * for the same trucks and distance. The player's captured replay goes into TimeOf, while BestTime
 * gives the bounds for the scripted opponent. Offscreen times come in milliseconds and may be
 * missing, so each is unwrapped and divided by 1000 before it meets a FinishTime in seconds. The
 * last test also sends a recording through its text form and lets it drive as the opponent in a
 * second stage.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Physics;

namespace Drayline.Game.Tests.Race;

/// <summary>The backend checks race times by driving without a picture, so that must be the same race.</summary>
public class OffscreenRaceTests
{
    [Theory]
    [InlineData("T1_Fairhaul_C12", "T1_Grendal_G63", 201)]
    [InlineData("T3_Stannard_A_line", "T2_Kesterwood_K61", 402)]
    [InlineData("T5_Hotrod_Red", "T4_Grendal_G63", 804)]
    public void ARaceTakesTheSameTimeWithoutAPicture(string truck, string rival, int distance)
    {
        using var stage = new RaceStage(truck, rival, distance);
        stage.Launch();
        // Waits for both trucks, because the checks below read both finish times.
        stage.DriveWell(() => stage.Driver.IsFinished && stage.Race.OtherCarController!.IsFinished);

        Assert.Equal(stage.Driver.FinishTime, Offscreen(truck).TimeOf(stage.Driver.CapturedReplay!)!.Value / 1000f, 0.05f);
        // The scripted opponent drives nearly as well as anybody can.
        var best = Offscreen(rival).BestTime()!.Value / 1000f;
        // The opponent may not beat the best possible time and may lose at most 3 % to it: with a
        // best of 10 s it must arrive between 10 and 10.3 s.
        Assert.InRange(stage.Race.OtherCarController!.FinishTime, best, best * 1.03f);
        // The career is balanced against this driver.
        var balanced = new RaceDriving(ConfigManager.Config.Cars[rival]!, new CarUpgradeSetup(), distance).DriveAsRival(isWeak: false);
        Assert.Equal(stage.Race.OtherCarController.FinishTime, balanced, 0.05f);

        OffscreenRace Offscreen(string key) => new(ConfigManager.Config.Cars[key]!, new CarUpgradeSetup(), distance);
    }

    /// <summary>Equal trucks finish close together, and so in slow motion.</summary>
    [Theory]
    [InlineData("T1_Fairhaul_C12", 0.25)]
    [InlineData("T3_Grendal_G63", 0.11)]
    [InlineData("T5_Hotrod_Red", 0.3)]
    public void OnASlowMachineToo(string truck, double frameSeconds)
    {
        using var stage = new RaceStage(truck, truck, 201);
        // The throttle pressed here is not let go, so unlike after Launch the revs are not held at
        // their best for the start.
        stage.StartCountDown();
        // The count of frames ends the loop even if a truck never arrives.
        for (var i = 0; i < 5000 && !(stage.Driver.IsFinished && stage.Race.OtherCarController!.IsFinished); i++)
        {
            // A frame of 0.25 s spans more than twelve physics steps of 0.02 s, so the needle can
            // pass the whole perfect zone between two looks. Late is therefore taken as well, or
            // the truck might never shift.
            if (stage.Truck.GearChangeLogic.CurrentChangeGearRating() is GearChangeRating.Perfect or GearChangeRating.Late)
                ControlsEventsHelper.GearUp();
            stage.Host.Frame(dt: frameSeconds);
        }

        var race = new OffscreenRace(ConfigManager.Config.Cars[truck]!, new CarUpgradeSetup(), 201);
        var best = race.BestTime()!.Value / 1000f;
        Assert.Equal(stage.Driver.FinishTime, race.TimeOf(stage.Driver.CapturedReplay!)!.Value / 1000f, 0.1f);
        Assert.InRange(stage.Race.OtherCarController!.FinishTime, best * 0.97f, best * 1.06f);
    }

    /// <summary>The backend refuses a race that is 0.1 s faster than its recording.</summary>
    [Theory]
    [InlineData("T1_Fairhaul_C12", null, 1)]
    [InlineData("T3_Grendal_G63", "T1_trailer_box", 2)]
    [InlineData("T5_Hotrod_Red", "T2_trailer_open_wood", 3)]
    public void HoweverARaceIsDrivenItsRecordingTakesTheSameTimeInTheBackendAndAsAnOpponent(string truck, string? trailer, int seed)
    {
        // A fixed seed repeats the same presses in each run, and one generator for all four races
        // makes them differ from each other.
        var chance = new Random(seed);
        for (var i = 0; i < 4; i++)
        {
            Replay recording;
            float time;
            // This stage must be gone before the rematch builds its own, since both work with the
            // one static RaceSceneController.Instance.
            using (var stage = new RaceStage(truck, truck, 201, trailer: trailer))
            {
                DriveWildly(stage, chance);
                (recording, time) = (Replay.CreateFromCompessedBase64(stage.Driver.CapturedReplay!.ToCompessedBase64()), stage.Driver.FinishTime);
                var cars = ConfigManager.Config.Cars;
                var offscreen = new OffscreenRace(cars[truck]!, new CarUpgradeSetup(), 201, trailer is null ? null : cars[trailer]);
                Assert.Equal(time, offscreen.TimeOf(recording)!.Value / 1000f, 0.02f);
            }
            // Only the first recording is driven again as an opponent; the other three end with
            // the offscreen check.
            if (i > 0)
                continue;
            // The opponent's id makes the other car a ReplayCarController, which the cast below
            // relies on. The recording is handed over before Launch, so it is there when the
            // trucks start.
            using var rematch = new RaceStage(truck, truck, 201, LevelTypeEnum.Tournament, "other", trailer);
            ((ReplayCarController)rematch.Race.OtherCarController!).SetReplay(recording);
            rematch.Launch();
            rematch.DriveWell(() => rematch.Race.OtherCarController.IsFinished);
            Assert.Equal(time, rematch.Race.OtherCarController.FinishTime, 0.02f);
        }
    }

    static void DriveWildly(RaceStage stage, Random chance)
    {
        // Drawn once per race, from 4 to 39, as the upper bound is exclusive.
        var framesBetween = chance.Next(4, 40);
        stage.StartCountDown();
        // The condition is also the driver: each time Until asks it, it may press something. The
        // limit is three times that of DriveWell, as wild driving can take far longer.
        stage.Host.Until(() =>
        {
            EventPlayer.DriveWildly(chance, framesBetween);
            return stage.Driver.IsFinished;
        }, atMost: 180);
    }
}
