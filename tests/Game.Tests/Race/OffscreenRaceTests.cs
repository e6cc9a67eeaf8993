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
        stage.DriveWell(() => stage.Driver.IsFinished && stage.Race.OtherCarController!.IsFinished);

        Assert.Equal(stage.Driver.FinishTime, Offscreen(truck).TimeOf(stage.Driver.CapturedReplay!)!.Value / 1000f, 0.05f);
        // The scripted opponent drives nearly as well as anybody can.
        var best = Offscreen(rival).BestTime()!.Value / 1000f;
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
        stage.StartCountDown();
        for (var i = 0; i < 5000 && !(stage.Driver.IsFinished && stage.Race.OtherCarController!.IsFinished); i++)
        {
            if (stage.Truck.GearChangeLogic.CurrentChangeGearRating() is GearChangeRating.Perfect or GearChangeRating.Late)
                ControlsEventsHelper.GearUp();
            stage.Host.Frame(dt: frameSeconds);
        }

        var race = new OffscreenRace(ConfigManager.Config.Cars[truck]!, new CarUpgradeSetup(), 201);
        var best = race.BestTime()!.Value / 1000f;
        Assert.Equal(stage.Driver.FinishTime, race.TimeOf(stage.Driver.CapturedReplay!)!.Value / 1000f, 0.1f);
        Assert.InRange(stage.Race.OtherCarController!.FinishTime, best * 0.97f, best * 1.06f);
    }
}
