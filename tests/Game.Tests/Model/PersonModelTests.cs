/*
 * Exercises the smaller models that hang from PlayerModelService: statistics, rank, avatar,
 * upgrade hints and the request for a rating. The tests fill the profile or the stored
 * preferences, apply the profile, then change reactive values or let the host run, and read the
 * outcome from the model or from what the backend noted. NotedBackend never changes the profile,
 * so a test that needs the server's answer writes it into the profile and calls
 * RaiseProfileChanged itself.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.MVVM.Models;
using Velmora.Engine.Reactive;

namespace Drayline.Game.Tests.Model;

/// <summary>The player's numbers, rank and picture, and what the garage has to say to the player.</summary>
public sealed class PersonModelTests : IDisposable
{
    readonly PlayerStage stage = new();

    PlayerModelService Player => stage.Player;

    static PlayerPreferencesSingleton Stored => PlayerPreferencesSingleton.Instance;

    public void Dispose() => stage.Dispose();

    void Graduate() => stage.Profile.TutorialStep = (int)TutorialGlobalStepsEnum.TutorialFinished;

    /// <summary>
    /// The computer keeps seconds and the backend milliseconds, so 11250 is 11.25. Zero means no
    /// time on either side, and 0.05 is too short to be taken as one. Otherwise the smaller counts:
    /// 11 beats 11.25, which beats 12.
    /// </summary>
    [Theory]
    [InlineData(0, 11250, 11.25f)]
    [InlineData(0.05f, 11250, 11.25f)]
    [InlineData(11, 11250, 11)]
    [InlineData(12, 11250, 11.25f)]
    [InlineData(12, 0, 12)]
    public void TheBetterTimeOfComputerAndBackendCounts(float here, int there, float best)
    {
        Stored.BestTimeEighthMile.Value = here;
        stage.Profile.GameStatistics.TimeEighthMileMs = there;

        stage.Apply();

        Assert.Equal(best, Player.PlayerStatsModel.BestTimeEighthMile.Value);
    }

    /// <summary>
    /// A career race over 402 sets the quarter-mile time to 15, and the series race over 804 does
    /// not. The daily battle counts as started and won but leaves the time alone, though its
    /// distance would fit. The tutorial race changes nothing.
    /// </summary>
    [Theory]
    [InlineData(LevelTypeEnum.Career, 402, false, 1, 0, 15)]
    [InlineData(LevelTypeEnum.Series, 804, true, 1, 1, 0)]
    [InlineData(LevelTypeEnum.DailyBattle, 402, true, 1, 1, 0)]
    [InlineData(LevelTypeEnum.TutorialInitial, 402, false, 0, 0, 0)]
    public void RacesAreCountedAndOnlyOwnTrucksSetTimes(LevelTypeEnum type, int distance, bool isWon, long started, long won, float best)
    {
        stage.Apply();
        var (numbers, level) = (Player.PlayerStatsModel, new LevelModel("", type) { RaceConfigServerData = new() { Distance = distance } });

        numbers.LevelStarted(level);
        numbers.LevelFinished(level, isWon, 15);

        Assert.Equal((started, won, started - won), (numbers.RacesStarted.Value, numbers.RacesWon.Value, numbers.RacesLost.Value));
        Assert.Equal(best, numbers.BestTimeQuarterMile.Value);
    }

    [Fact]
    public void StatisticsAreSentAtMostEveryFiveMinutes()
    {
        stage.Apply();
        var numbers = Player.PlayerStatsModel;

        // The first earning is sent at once. The second comes after 200 seconds and is held back;
        // the third, at 301, sends the totals so far: 30 silver and 200 seconds of tuning.
        numbers.DoSilverEarned(10);
        numbers.StartTuningTime();
        stage.Host.Frame(dt: 200);
        numbers.EndTuningTime();
        numbers.DoSilverEarned(10);
        stage.Host.Frame(dt: 101);
        numbers.DoSilverEarned(10);

        Assert.Equal([(10, 0), (30, 200)], stage.Backend.Statistics.Select(sent => (sent.SilverEarned, sent.TuningTime)));
    }

    /// <summary>
    /// Rank grows with the square root of experience: 49 times RankK is rank 7. As rank 5 is
    /// already paid, 6 and 7 are due, and the loop must ask for them in that order.
    /// </summary>
    [Fact]
    public async Task RanksArePaidOneByOneAndAnnouncedOnlyAfterTheLessons()
    {
        (stage.Profile.Exp, stage.Profile.RankRewarded) = (PlayerStage.Economy.Rank.RankK * 49, 5);
        stage.Apply();
        var rank = Player.NewRankModel;
        Assert.Equal((true, false), (rank.NeedToGetNewRank.Value, rank.NeedToShowNewRank.Value));
        // Only the tutorial step changes here, and the announcement must follow without another
        // Apply.
        Graduate();
        Assert.True(rank.NeedToShowNewRank.Value);

        while (await rank.TakeReward() is not null)
        {
            // This plays the server's answer. Without it the profile would still name rank 5 as
            // the last one paid; TakeReward returns null, and ends the loop, once nothing is due.
            stage.Profile.RankRewarded++;
            stage.Profile.RaiseProfileChanged();
        }

        Assert.Equal(["rank 6", "rank 7"], stage.Backend.Calls);
    }

    [Fact]
    public async Task AWonFaceIsNewUntilItIsTriedOnAndSentOnlyWhenItDiffers()
    {
        stage.Profile.AvatarInfo = new() { AvailableItems = ["avatar_free_1", "avatar_tier1_1", "frame_tier1", "hat_odd"] };
        stage.Apply();
        var avatar = Player.AvatarModel;
        Assert.Equal(AvatarModel.DEFAULT_AVATAR_FACE, avatar.AvatarVisible.Value.Face);
        Assert.Equal(["avatar_free_1", "avatar_tier1_1"], avatar.AvailableFaces.Value);

        // Selecting a face marks it as seen, which leaves the frame. The free face is not reported
        // as new, and neither is "hat_odd", which is no face or frame.
        avatar.SelectedFace.Value = "avatar_tier1_1";
        Assert.Equal(["frame_tier1"], avatar.UnseenElements.Value);

        await avatar.ChangeToSelected();
        // The profile takes over the sent avatar, so the second ChangeToSelected finds no
        // difference and must not call the backend.
        stage.Profile.Avatar = avatar.AvatarPreview.Value;
        stage.Profile.RaiseProfileChanged();
        await avatar.ChangeToSelected();
        Assert.Equal(["avatar avatar_tier1_1"], stage.Backend.Calls);
    }

    [Fact]
    public void AnotherCareerFindsItsWonFaceNew()
    {
        stage.Profile.AvatarInfo = new() { AvailableItems = ["avatar_free_1", "avatar_tier1_1"] };
        Stored.UseProfile("first");
        stage.Apply();
        Player.AvatarModel.SelectedFace.Value = "avatar_tier1_1";
        Assert.Empty(Player.AvatarModel.UnseenElements.Value);

        // What has been seen is stored for each career. After the switch the same face, in the
        // same profile data, is new again.
        Stored.UseProfile("second");
        stage.Apply();

        Assert.Equal(["avatar_tier1_1"], Player.AvatarModel.UnseenElements.Value);
    }

    [Fact]
    public void AnUpgradeIsSuggestedOnceAndOnlyForTheBestTruck()
    {
        // The engine upgrade makes this truck the better of the two, and the silver is there so
        // that price does not stand in the way of a hint.
        var tuned = PlayerStage.Truck("T1_Grendal_G63", "a");
        tuned.Upgrades[CarComponentTypeEnum.ENGINE] = 1;
        stage.Profile.Silver = 100_000;
        stage.Apply(tuned, PlayerStage.Truck("T1_Fairhaul_C12", "b"));
        var hints = Player.AvailableUpgradesModel;

        hints.CompletedRacesWithoutUpgrades.Value = hints.CompletedRacesSinceLastAlert.Value = 2;
        Assert.False(hints.NeedToShowAvailableUpgrade.Value);
        // The limit is three races without an upgrade: two are too few, and the third brings the
        // hint, with the other counter still at 2.
        hints.CompletedRacesWithoutUpgrades.Value++;
        Assert.Equal(CarComponentTypeEnum.TURBO, hints.AvailableUpgrade.Value!.ComponentType);

        // A shown hint is remembered as truck, component and level, so with TURBO 1 on the list
        // the next choice is INTAKE.
        Stored.ShownAvailableUpgrades.Add("T1_Grendal_G63_TURBO_1");
        hints.CompletedRacesSinceLastAlert.Value = 1;
        Assert.Equal(CarComponentTypeEnum.INTAKE, hints.AvailableUpgrade.Value!.ComponentType);

        Player.SelectCar(Player.GetCarModelByTUID("b"), applyToProfile: false);
        Assert.False(hints.NeedToShowAvailableUpgrade.Value);
    }

    [Fact]
    public void ARatingIsAskedForAfterTheSecondAndTheSeventhRace()
    {
        Graduate();
        stage.Apply();
        var asked = new List<int>();
        // Without a rating page nothing may be asked. The race is then set back so that the loop
        // below completes it afresh.
        Player.Tiers[0].CareerLevels[1].IsCompleted.Value = true;
        Assert.False(Player.RateSuggestionModel.NeedToShowRateSuggestion, "There is no page that would take the rating.");
        Player.Tiers[0].CareerLevels[1].IsCompleted.Value = false;
        SocialPages.Current = new() { Rating = "https://example.com/rate" };

        foreach (var (number, level) in Player.Tiers[0].CareerLevels.Index())
        {
            level.IsCompleted.Value = true;
            if (!Player.RateSuggestionModel.NeedToShowRateSuggestion)
                continue;
            // Each suggestion is marked as shown at once, so the list holds only the races that
            // raised a new one.
            Player.RateSuggestionModel.MarkShown();
            asked.Add(number + 1);
        }

        Assert.Equal([2, 7], asked);
    }
}
