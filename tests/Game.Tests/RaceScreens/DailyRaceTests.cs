/*
 * Checks which trucks the race of the day hands out, by setting day and bosses in the profile of a
 * PlayerStage and asking StartDailyRaceWindow for the race. On ordinary days both sides drive the
 * same truck; on a boss day each request moves on to another boss, so the number and order of
 * requests matter.
 */
using Drayline.Game.Tests.Model;
using Drayline.MVVM.Models;
using Drayline.UI;

namespace Drayline.Game.Tests.RaceScreens;

public sealed class DailyRaceTests : IDisposable
{
    readonly PlayerStage stage = new();

    public DailyRaceTests() => stage.Apply();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void TheDayChoosesTheTruckWhateverThePlayerHasReached()
    {
        string TruckOf(int day, int tier)
        {
            stage.Profile.HighStakes.Day = day;
            stage.Player.SelectedTierModel.Value = stage.Player.Tiers[tier];
            var race = StartDailyRaceWindow.GetDailyRaceLevelModel()!;
            Assert.Equal(race.Player.PrefabName, race.Competitor.PrefabName);
            return race.Player.PrefabName;
        }

        var trucks = Enumerable.Range(0, 5).Select(day => TruckOf(day, 0)).ToArray();
        Assert.Equal(trucks, Enumerable.Range(0, 5).Select(day => TruckOf(day, 3)));
        // Without this, a choice that ignored the day would pass the comparison above.
        Assert.True(trucks.Distinct().Count() > 1);
    }

    [Fact]
    public void OnTheSixthDayOneBossAfterTheOtherComesTheNearestTierFirst()
    {
        var bosses = PlayerStage.Economy.TrucksData.Where(static truck => truck.isHighStakesBoss).Select(static truck => truck.ConfigKey).ToList();
        stage.Profile.HighStakes.AvailableBossesConfigKeys = bosses;
        stage.Profile.HighStakes.Day = 11;

        var races = Enumerable.Range(0, bosses.Count).Select(static _ => StartDailyRaceWindow.GetDailyRaceLevelModel()!).ToArray();
        // Sorting both sides shows that each boss comes exactly once; the order is checked just
        // for the first, whose key has to begin with T1.
        Assert.Equal(bosses.Order(), races.Select(static race => race.Competitor.ConfigKey!).Order());
        Assert.Equal("T1", races[0].Competitor.ConfigKey![..2]);
        Assert.All(races, static race =>
        {
            Assert.True(race.NeedToShowBossOffer);
            Assert.NotEqual(race.Competitor.PrefabName, race.Player.PrefabName);
        });
        // One request more than there are bosses starts the round again.
        Assert.Equal(races[0].Competitor.ConfigKey, StartDailyRaceWindow.GetDailyRaceLevelModel()!.Competitor.ConfigKey);
    }

    [Fact]
    public void WhoeverTakesTheBossesTruckCanWinTheRematch()
    {
        var bosses = PlayerStage.Economy.TrucksData.Where(static truck => truck.isHighStakesBoss).Select(static truck => truck.ConfigKey).ToList();
        stage.Profile.HighStakes.AvailableBossesConfigKeys = bosses;
        stage.Profile.HighStakes.Day = 11;
        // The key is ignored, as each request brings the next boss by itself. A lead is the
        // rival's time minus the player's, so 12.0 s against 11.8 s gives 0.2 and passes, while
        // 0.05 would be too close.
        var leads = bosses.ConvertAll(_ =>
        {
            var race = StartDailyRaceWindow.GetDailyRaceLevelModel()!;
            var boss = race.Competitor.PrefabName;
            PaidRematch.SwapTrucks(race);
            Assert.Equal(boss, race.Player.PrefabName);
            // Trucks are swapped by now, so the player drives the boss's. The fixed seed makes the
            // steady hands drive alike in each run.
            return AtTheLine(race.Competitor).DriveAsRival(isWeak: false) - AtTheLine(race.Player).Drive(Hands.Steady, new Random(1)).Seconds;

            RaceDriving AtTheLine(CarModel truck) => new(truck.CarInfo!, truck.GetUpgradeSetup(), race.RaceConfigServerData!.Distance);
        });
        Assert.All(leads, static lead => Assert.True(lead > 0.1f, $"The boss wins by {-lead:0.00} s"));
    }
}
