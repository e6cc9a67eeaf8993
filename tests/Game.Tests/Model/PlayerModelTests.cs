/*
 * Covers PlayerModelService as a whole: garages and the selected truck, money, fuel, daily quests
 * and time played. The tests fill the stage's profile, call Apply as a sign-in, then sell a truck,
 * move time on or raise a profile change, and read the model's values and the calls noted by the
 * backend. Time has two sources: the stage clock, turned by Advance, moves fuel and quest timers,
 * while the frames of the host add up the time played.
 */
using Drayline.Core;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Velmora.Engine.Reactive;

namespace Drayline.Game.Tests.Model;

public sealed class PlayerModelTests : IDisposable
{
    const string Small = "T1_Grendal_G63";
    const string Big = "T2_Fairhaul_D12";

    readonly PlayerStage stage = new();

    PlayerModelService Player => stage.Player;

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Writes each truck as its id and index, with a bar between garages. Five trucks give "a0 b1
    /// c2 | d3 e4": a garage holds three, and the index runs on from one garage to the next.
    /// </summary>
    static string Garages(PlayerModelService player) =>
        string.Join(" | ", player.Garages.Select(garage => string.Join(' ', garage.Cars.Select(car => car.TruckServerData!.TUID + car.Index.Value))));

    [Fact]
    public void TheProfilesTruckIsSelectedAndItsMoneyShown()
    {
        stage.Profile.SelectedTruckId = "b";
        stage.Profile.Silver = 5000;
        stage.Profile.Exp = 2500;

        stage.Apply(PlayerStage.Truck(Small, "a"), PlayerStage.Truck(Big, "b"));

        Assert.Equal("a0 b1", Garages(Player));
        Assert.Equal("b", Player.SelectedCarModel.Value!.TruckServerData!.TUID);
        Assert.Same(Player.Garages[0], Player.SelectedGarageModel.Value);
        // 2500 experience is exactly where rank 5 begins, so 0 is gained towards the next rank,
        // which lies 1100 further on.
        Assert.Equal((5, (0, 1100)), (Player.Rank.Value, Player.ExperienceToNextRank.Value));
        Assert.Equal(5000, Player.Silver.Value);
        Assert.True(Player.IsProfileApplied.Value);
        // The profile already names the selected truck, so there is nothing to tell the backend.
        Assert.Empty(stage.Backend.Calls);
    }

    /// <summary>
    /// When the profile's id fits no truck in the game, the first usable one is taken and the
    /// backend is told. "A" does not match "a" here, and a truck with an unknown config key drops
    /// out, so "b" is chosen.
    /// </summary>
    [Theory]
    [InlineData("gone", Small, "a")]
    [InlineData("A", Small, "a")] // ids differ by letter case, too
    [InlineData("a", "T9_Unknown", "b")] // the selected truck is no longer in the game
    public void SomeTruckIsAlwaysSelected(string selectedId, string firstTruck, string expected)
    {
        stage.Profile.SelectedTruckId = selectedId;

        stage.Apply(PlayerStage.Truck(firstTruck, "a"), PlayerStage.Truck(Big, "b"));

        Assert.Equal(expected, Player.SelectedCarModel.Value?.TruckServerData!.TUID);
        Assert.Equal(["select " + expected], stage.Backend.Calls);
    }

    /// <summary>After a sale the profile names no truck. The backend refuses one that is still on its way, and the game would start again.</summary>
    [Fact]
    public void TheBackendHearsOnlyOfATruckThatIsHere()
    {
        var coming = PlayerStage.Truck(Small, "coming");
        coming.Timers.TruckDelivery = (int)stage.Clock.Now + 100;

        stage.Apply(coming);
        Assert.Empty(stage.Backend.Calls);

        // The truck on its way still stands first in the list, so merely taking the first one
        // would fail here.
        stage.Apply(coming, PlayerStage.Truck(Small, "here"));
        Assert.Equal("here", Player.SelectedCarModel.Value!.TruckServerData!.TUID);
        Assert.Equal(["select here"], stage.Backend.Calls);
    }

    /// <summary>
    /// Selling the selected truck passes the selection to the one that moves into its place (b to
    /// c), or to the one before it if it was the last (e to d). Selling another leaves the
    /// selection alone. In each case e or d closes the gap, across garages if need be.
    /// </summary>
    [Theory]
    [InlineData("b", "b", "a0 c1 d2 | e3", "c")]
    [InlineData("e", "e", "a0 b1 c2 | d3", "d")]
    [InlineData("d", "a", "a0 b1 c2 | e3", "a")]
    public void LaterTrucksMoveUpWhenOneIsSold(string sold, string selected, string garages, string newlySelected)
    {
        stage.Profile.SelectedTruckId = selected;
        stage.Apply([.. "abcde".Select(id => PlayerStage.Truck(Small, id.ToString()))]);

        // The lookup by id ignores letter case, unlike the choice of the selected truck at
        // sign-in.
        Assert.True(Player.RemoveCar(Player.GetCarModelByTUID(sold.ToUpperInvariant())!));

        Assert.Equal(garages, Garages(Player));
        Assert.Equal(newlySelected, Player.SelectedCarModel.Value!.TruckServerData!.TUID);
        Assert.Contains(Player.SelectedCarModel.Value, Player.SelectedGarageModel.Value!.Cars);
    }

    [Fact]
    public void TheLastGarageClosesWithItsLastTruck()
    {
        stage.Profile.SelectedTruckId = "d";
        stage.Apply([.. "abcd".Select(id => PlayerStage.Truck(Small, id.ToString()))]);

        // Truck d stands alone in the second garage. Selling it must remove that garage, cut the
        // link from the first, and move the selection back to c.
        Player.RemoveCar(Player.GetCarModelByTUID("d")!);

        Assert.Single(Player.Garages);
        Assert.Null(Player.Garages[0].NextGarageModel);
        Assert.Equal("c", Player.SelectedCarModel.Value!.TruckServerData!.TUID);
    }

    [Fact]
    public void ATruckOnItsWayIsNotSelectedInPlaceOfASoldOne()
    {
        stage.Profile.SelectedTruckId = "a";
        var coming = PlayerStage.Truck(Small, "b");
        coming.Timers.TruckDelivery = (int)stage.Clock.Now + 100;
        stage.Apply(PlayerStage.Truck(Small, "a"), coming);

        Player.RemoveCar(Player.GetCarModelByTUID("a")!);

        // The truck still on its way is in the garage but cannot be chosen, so the selection is
        // empty and readers must expect null.
        Assert.Null(Player.SelectedCarModel.Value);
    }

    [Fact]
    public void FuelComesBackWithoutTheBackend()
    {
        var max = PlayerStage.Economy.Fuel.FuelMax;
        var step = PlayerStage.Economy.Fuel.FuelDeltaTime;
        stage.Profile.Fuel.Count = max - 2;
        // The next unit was due 30 seconds ago, so one of the two missing units is credited and
        // the last comes in step - 30 seconds. As it is also the only one missing, the time to
        // full is the same.
        stage.Profile.Fuel.Next = (int)stage.Clock.Now - 30;

        stage.Apply();

        Assert.Equal(max - 1, Player.Fuel.Value);
        Assert.Equal(step - 30, Player.SecondsToNextFuel.Value);
        Assert.Equal(step - 30, Player.SecondsToMaxFuel.Value);
        stage.Clock.Advance(step);
        Assert.Equal((max, 0), (Player.Fuel.Value, Player.SecondsToNextFuel.Value));

        // An answer that is a little old.
        stage.Profile.Fuel.Count = max - 2;
        stage.Profile.Fuel.Next = (int)stage.Clock.Now - 10;
        // The tick makes the model look at the new numbers. The unit was due 10 seconds before it,
        // so 11 seconds of the next step have passed.
        stage.Clock.Advance(1);
        Assert.Equal((max - 1, step - 11), (Player.Fuel.Value, Player.SecondsToNextFuel.Value));
    }

    [Fact]
    public void NewQuestsAreAskedForWhenTheDayIsOver()
    {
        stage.Profile.DailyQuestsNext = (int)stage.Clock.Now + 2;
        stage.Apply();

        stage.Clock.Advance(2);
        Assert.Equal(["quests"], stage.Backend.Calls);
        // The backend only notes the request and leaves DailyQuestsNext in the past, so the model
        // asks again, but with pauses: two more calls in 20 seconds. A later stamp stops it.
        stage.Clock.Advance(20);
        Assert.Equal(["quests", "quests", "quests"], stage.Backend.Calls);

        stage.Profile.DailyQuestsNext = (int)stage.Clock.Now + 86400;
        stage.Clock.Advance(20);
        Assert.Equal(3, stage.Backend.Calls.Count);
    }

    /// <summary>
    /// 600.5 seconds are reported as 600 whole ones. If the call succeeds, the quest is completed
    /// with that progress; if it fails, the quest keeps its old 17 and stays open.
    /// </summary>
    [Theory]
    [InlineData(false, true, 600)]
    [InlineData(true, false, 17)]
    public void EnoughTimePlayedCompletesItsQuest(bool fails, bool isCompleted, int progress)
    {
        var quest = new DailyQuestServerData { Type = DailyQuestType.PlayTime, Goal = 600, Progress = 17 };
        stage.Profile.DailyQuests.Add(quest);
        stage.Profile.IsNew = false;
        stage.Backend.Failure = fails ? new IOException("away") : null;
        stage.Apply();

        PlayerPreferencesSingleton.Instance.PlayingTime.Value = TimeSpan.FromSeconds(600.5);

        Assert.Equal(["played 600"], stage.Backend.Calls);
        Assert.Equal((isCompleted, progress), (quest.Completed, quest.Progress));
    }

    [Fact]
    public void TimeCountsAsPlayedOnlyInFrontAndOnlyToday()
    {
        var played = PlayerPreferencesSingleton.Instance.PlayingTime;
        stage.Profile.DailyQuestsNext = (int)stage.Clock.Now + 1000;
        stage.Apply();

        // Only whole seconds are kept, so 3.5 give 3. The 5 seconds while paused add nothing, and
        // applying the profile again does not clear the count.
        stage.Host.Run(3.5);
        stage.Frontend.IsPaused.Value = true;
        stage.Host.Run(5);
        stage.Frontend.IsPaused.Value = false;
        stage.Apply();
        Assert.Equal(3, played.Value.TotalSeconds);

        // A new end of the quest day means a new day, so the played time starts again from zero.
        stage.Profile.DailyQuestsNext += 86400;
        Assert.Equal(TimeSpan.Zero, played.Value);
    }

    [Fact]
    public void OnlyMoneyThatComesInLaterCountsAsEarned()
    {
        stage.Profile.Silver = 100;
        stage.Apply();
        // The balance at sign-in, 100, is already in the total. The rise to 150 adds 50, and the
        // fall to 20 is spending and takes nothing off.
        var earned = Player.PlayerStatsModel.SilverEarned.Value;

        stage.Profile.Silver = 150;
        stage.Profile.RaiseProfileChanged();
        stage.Profile.Silver = 20;
        stage.Profile.RaiseProfileChanged();

        Assert.Equal(100, earned);
        Assert.Equal(150, Player.PlayerStatsModel.SilverEarned.Value);
    }

    [Fact]
    public void NothingFollowsAProfileWhoseWorkIsCancelled()
    {
        stage.Apply();
        stage.Profile.Gold = 5;
        stage.Profile.RaiseProfileChanged();

        // Apply gave the model this manager's cancellation token. Once it is cancelled, the
        // profile may still raise changes, but the model no longer takes them over, so gold stays
        // at 5.
        Managers.Profiles.CancelAllOperations();
        stage.Profile.Gold = 6;
        stage.Profile.RaiseProfileChanged();

        Assert.Equal(5, Player.Gold.Value);
    }
}
