/*
 * Checks how the player's tiers follow from a profile: which races count as won, which comes next,
 * what is locked and which truck may enter. The tests write a profile on the stage, apply it, and
 * then read the model's reactive values, or complete a race and see the dependent values change.
 * Each test has its own stage, whose disposal puts back the service container it replaced.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Velmora.Engine.Reactive;

namespace Drayline.Game.Tests.Model;

public sealed class CareerModelTests : IDisposable
{
    readonly PlayerStage stage = new();

    List<ProgressTierModel> Tiers => stage.Player.Tiers;

    public void Dispose() => stage.Dispose();

    void StandAt(string? story, string truck = "T1_Grendal_G63")
    {
        stage.Profile.Progress = [new TierProgressServerData { Tier = CarTierEnum.TIER_1, StoryUID = story, LadderUID = "Ladder1_0" }];
        stage.Apply(PlayerStage.Truck(truck, "a"));
    }

    /// <summary>
    /// StoryUID names the race still to be run, not the last one won: "Tier1_3" means races 0 to 2
    /// are won, so three count. Null means the story is over, so all nine are won and the choice
    /// passes to Tier2_0. A name that is not in the story counts as its beginning.
    /// </summary>
    [Theory]
    [InlineData("Tier1_0", 0, "Tier1_0", 1)]
    [InlineData("Tier1_3", 3, "Tier1_3", 2)]
    [InlineData("Tier1_8", 8, "Tier1_8", 3)]
    [InlineData(null, 9, "Tier2_0", 3)]
    [InlineData("gone", 0, "Tier1_0", 1)]
    public void TheProfileNamesTheNextRace(string? story, int won, string selected, int openSeries)
    {
        StandAt(story);

        Assert.Equal(won, Tiers[0].CareerLevels.Count(level => level.IsCompleted.Value));
        Assert.Equal(selected, stage.Player.SelectedLevelModel.Value!.LevelName);
        Assert.Equal(openSeries, Tiers[0].SeriesLevels.Count(level => !level.IsStoryLocked.Value));
        // StandAt puts the ladder at its first rung, Ladder1_0, so no story position may make a
        // ladder race look won.
        Assert.DoesNotContain(Tiers[0].LadderLevels, level => level.IsCompleted.Value);
    }

    [Fact]
    public void WinningTheLastStoryRaceOpensTheNextTier()
    {
        StandAt("Tier1_8");
        Assert.True(Tiers[1].IsLocked.Value);

        // Completing the race is enough: nothing is applied again, and the lock of the second tier
        // must follow by itself.
        stage.Player.SelectedLevelModel.Value!.IsCompleted.Value = true;

        Assert.Equal([false, false, true, true, true], Tiers.Select(tier => tier.IsLocked.Value));
        Assert.Same(Tiers[1], stage.Player.MaxUnlockedTierModel.Value);
    }

    /// <summary>
    /// StoryUID is left unset, so the first tier's story is not offered. With one truck and no
    /// money the ladder is next, or a series once the ladder is null. An arrived tier 2 truck, or
    /// 4500 silver to buy one, opens Tier2_0. A tier 2 truck still on its way leads back to the
    /// ladder, even with the money there.
    /// </summary>
    [Theory]
    [InlineData("T1_Grendal_G63", 0, "Ladder1_0", "Ladder1_0")]
    [InlineData("T1_Grendal_G63", 0, null, "Series1_2")]
    [InlineData("T1_Grendal_G63", 4500, "Ladder1_0", "Tier2_0")]
    [InlineData("T1_Grendal_G63 T2_Fairhaul_D12", 0, "Ladder1_0", "Tier2_0")]
    [InlineData("T1_Grendal_G63 T2_Fairhaul_D12:60", 0, "Ladder1_0", "Ladder1_0")]
    [InlineData("T1_Grendal_G63 T2_Fairhaul_D12:60", 4500, "Ladder1_0", "Ladder1_0")]
    public void TheNextRaceIsOneForWhichTheTruckIsThereOrCanBeBought(string trucks, int cash, string? ladder, string next)
    {
        stage.Profile.Silver = cash;
        stage.Profile.TutorialStep = (int)TutorialGlobalStepsEnum.TutorialFinished;
        stage.Profile.Progress = [new TierProgressServerData { Tier = CarTierEnum.TIER_1, LadderUID = ladder }];
        // Trucks are parted by spaces, and an optional number after a colon is the seconds until
        // delivery: "T2_Fairhaul_D12:60" arrives at Now + 60. Without it the stamp is 0, which
        // means arrived.
        stage.Apply([.. trucks.Split(' ').Select(truck => truck.Split(':')).Select((truck, place) =>
        {
            var record = PlayerStage.Truck(truck[0], $"{place}");
            record.Timers.TruckDelivery = truck.Length > 1 ? (int)stage.Clock.Now + int.Parse(truck[1]) : 0;
            return record;
        })]);

        Assert.Equal(next, NextRace.Find(stage.Player)!.LevelName);
    }

    /// <summary>
    /// Each character stands for one tier, from the first to the fifth. The tier 3 truck fits the
    /// story of tier 3 alone but the series of tiers 1 to 4, while the tier 5 truck fits only tier
    /// 5 in both.
    /// </summary>
    [Theory]
    [InlineData("T3_Grendal_G63", "--x--", "xxxx-")]
    [InlineData("T5_Macklin_M71", "----x", "----x")]
    public void ATruckEntersTheStoryOfItsTierAndTheSeriesOfItsKind(string truck, string story, string series)
    {
        StandAt("Tier1_0", truck);

        Assert.Equal(story, string.Concat(Tiers.Select(tier => tier.CareerLevels[0].IsNeededTier.Value ? 'x' : '-')));
        Assert.Equal(series, string.Concat(Tiers.Select(tier => tier.SeriesLevels[0].IsNeededTier.Value ? 'x' : '-')));
    }

    [Fact]
    public void ARaceKnowsWhetherTheFuelReachesAndWhatMayFollowIt()
    {
        StandAt("Tier1_0");
        var (first, second, series) = (Tiers[0].CareerLevels[0], Tiers[1].CareerLevels[0], Tiers[0].SeriesLevels[0]);

        // The fuel changes after the profile was applied, and the races must still notice. One
        // unit is enough for the series race but not for the story race.
        stage.Profile.Fuel.Count = 1;
        Assert.Equal((false, true), (first.IsEnoughFuel.Value, series.IsEnoughFuel.Value));

        Assert.Equal((false, true, true), (first.CanRestart.Value, second.CanRestart.Value, series.CanRestart.Value));
        // Winning takes the restart away from the second tier's story race, while a series race
        // may be run again.
        second.IsCompleted.Value = series.IsCompleted.Value = true;
        Assert.Equal((false, true), (second.CanRestart.Value, series.CanRestart.Value));

        Assert.False(series.RewardBonusAvailable.Value);
        stage.Profile.TutorialStep = (int)TutorialGlobalStepsEnum.TutorialFinished;
        Assert.Equal((false, true), (first.RewardBonusAvailable.Value, series.RewardBonusAvailable.Value));
    }

    [Fact]
    public void ARivalWhoseTruckIsUnknownTakesAnotherOfHisTier()
    {
        var race = PlayerStage.Economy.Story.First(race => race.Tier == CarTierEnum.TIER_2);
        // Both names are changed before the economy is applied, so neither leads to a known truck
        // and the model has to choose a substitute.
        race.Truck!.ConfigKey = race.Truck.PrefabName = "T2_NextYear";

        StandAt(null);

        var rival = Tiers[1].CareerLevels[0].Competitor;
        Assert.Equal(CarTierEnum.TIER_2, rival.Tier);
        Assert.Contains(rival.PrefabName, ConfigManager.Config.Cars.Keys);
    }
}
