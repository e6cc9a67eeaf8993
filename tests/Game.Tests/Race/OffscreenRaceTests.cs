using Drayline.Core;
using Drayline.MVVM.Models;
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

        OffscreenRace Offscreen(string key) => new(ConfigManager.Config.Cars[key]!, new CarUpgradeSetup(), distance);
    }
}
