/*
 * Plays daily tournaments through the real windows, from the first race to the podium and the
 * reward. Each test begins with a champion's career in a temporary folder, and moves through the
 * days by restarting the game with its clock shifted. Shifts add up, so a test that goes ahead has
 * to go back by the same amount to reach its first day. Race and BackToStandings carry the player
 * through a race and back to the list. Most tests end by checking that the player met no faults,
 * and damaged or oversized data from the server is fed in through the connection.
 */
using System.Text;
using System.Text.RegularExpressions;
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.Server;
using Drayline.UI;
using Velmora.Engine.UI;
using Velmora.Utils;
using static Drayline.Fixtures.EventPlayer;

namespace Drayline.Game.Tests.Career;

/// <summary>The whole game at a backend that grants no favours. On the first day every truck of tier 1 may enter, with a trailer.</summary>
public sealed class TournamentPlayTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("tournament").FullName;
    readonly SoftwarePlayer player;

    public TournamentPlayTests()
    {
        player = Careers.Begin(CareerPoint.Champion, folder);
        player.GoHome();
    }

    static string Self => Managers.Profiles.Current!.ID;

    [Fact]
    public void AFirstRacePutsThePlayerOnTheListAndTheNextDayBringsThePodiumAndTheReward()
    {
        player.OpenTournament();
        Race();
        Assert.Equal(13, Tournament.PlayersOrdered.Count);

        // The rival above is a recording, and keeps the listed time.
        var rival = Tournament.GetOpponent(Self)!;
        player.Click("buttonStartRace");
        var race = player.DriveRace();
        Assert.IsType<ReplayCarController>(race.OtherCarController);
        Assert.NotNull(race.OtherCarController.CarView.TrailerView);
        // The list keeps times in thousandths of a second: 14250 there is a finish after 14.25
        // seconds. The recording may miss it by at most 0.02.
        Assert.Equal(rival.Time / 1000f, race.OtherCarController.FinishTime, 0.02f);
        Assert.Equal("Windows/RaceSelection/Tournament", ((UIButton)player.Find("_garageButton")!).Term);
        BackToStandings();

        // Takes the last row that is not the player's own, since the steps below report its owner.
        player.Press(player.Reachable().Last(row => row.Object.Id == "_profileButton" && !IsOwn(row)));
        player.Click("_buttonReportPlayer");
        player.Click("_buttonConfirm");
        player.Wait(2);
        Assert.Null(player.Find("_buttonReportPlayer"));
        player.Key("Escape");
        player.Until(() => player.Find("buttonStartRace") is not null, atMost: 10, "the standings again");

        player.StartAgain(later: TimeSpan.FromDays(1));
        Assert.True(player.GoToNotice());
        var before = Account.Shown();
        player.Click("_showResult");
        player.Click("_nextStep");
        // Copied to an array, so that the comparison after the reload is with the views of before
        // and not with the same live list.
        var podium = TournamentSceneController.Instance!.CarViews.ToArray();
        Assert.Equal(6, podium.Length);
        player.Wait(1);
        // Reloading resources on the podium must leave the same six views standing, in the same
        // order.
        player.Game.Await(((IMainState)GameManager.Instance!.MainStateMachine.Current!).ReloadResources(null));
        Assert.Equal(podium, TournamentSceneController.Instance!.CarViews);

        // Whoever wants another name there can buy the gold for it.
        player.Press(player.Reachable().First(row => row.Object.Id == "_profileButton" && IsOwn(row)));
        player.Until(() => player.Find("_buttonChangeName") is not null, atMost: 10, "the own profile");
        var gold = Managers.Player.Gold.Value;
        // Not awaited, because the window stays open until the clicks below have bought a pack.
        Managers.Store.ShowNotEnoughWindowAsync(forGold: true, amount: 1).RunLogged();
        player.Wait(1);
        player.Press(player.Reachable().First(static pack => pack.Object.GetAbove<UIStoreButton>() is not null));
        player.Click("_buttonTake");
        // Waits for both the gold and an idle state, since the gold alone could arrive while the
        // purchase is still being shown.
        player.AnswerUntil(() => Managers.Player.Gold.Value > gold && player.State.EndsWith("Idle"), atMost: 30, "the gold");
        player.Wait(2);
        player.Key("Escape");
        player.Until(() => player.Find("_takeRewardButton") is not null, atMost: 10, "the standings again");
        player.Click("_takeRewardButton");
        player.AnswerUntil(() => player.Find("_toGarage") is not null, atMost: 30, "the podium again");
        player.Click("_toGarage");
        player.GoHome();

        Assert.False(Tournament.IsRegisteredInTournament || Tournament.IsCooldown.CurrentValue);
        var shown = Account.Shown();
        // The reward must have changed what the player sees, and what is seen must agree with the
        // server's account.
        Assert.NotEqual(before, shown);
        Assert.Equal(Account.OnTheServer(player), shown);

        // It was only the clock that was a day ahead.
        player.StartAgain(later: TimeSpan.FromDays(-1));
        player.GoHome();
        player.OpenTournament();
        player.Wait(2);
        Assert.True(Tournament.IsPrizeTaken);
        Assert.Null(player.Find("buttonStartRace"));
        Assert.Equal("You already took this prize", player.Game.Find("StartTournamentRaceWindow/_headline").Get<Text>()!.Text);
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void OneThatWasEnteredWhileTheClockWasAheadLeavesTodaysOpenAndPaysOnceInItsTime()
    {
        player.StartAgain(later: TimeSpan.FromDays(3));
        player.GoHome();
        player.OpenTournament();
        Race();
        var early = Tournament.Id;

        // The same three days back, so the game stands on its first day again while already
        // entered in a later tournament.
        player.StartAgain(later: TimeSpan.FromDays(-3));
        player.GoHome();
        player.OpenTournament();
        Race();
        Assert.NotEqual(early, Tournament.Id);

        player.StartAgain(later: TimeSpan.FromDays(4));
        Assert.True(player.GoToNotice());
        // One day after the early tournament was entered it is the one whose result is announced,
        // although another was entered since.
        Assert.Equal(early, Tournament.Id);
        player.Click("_showResult");
        player.Click("_nextStep");
        player.Click("_takeRewardButton");
        player.AnswerUntil(() => player.Find("_toGarage") is not null, atMost: 30, "the podium again");

        player.StartAgain();
        // The reward was taken just before the restart, so the same result must not be announced
        // again.
        Assert.False(player.GoToNotice());
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void LeftOpenOverTheEndTheWindowCountsThenOffersTheRewardUntilItRunsOut()
    {
        player.OpenTournament();
        Race();
        // A function and not a value, so that the window is looked up anew after each restart.
        var window = static () => Managers.Windows.GetWindow<StartTournamentRaceWindow>();
        StartAgainBefore(Tournament.ServerCooldownTimerFinish, seconds: 40);
        player.OpenTournament();
        player.Until(() => window().Screen == StartTournamentRaceWindow.ScreenState.Calculate, atMost: 45, "the counting");
        Assert.Null(player.Find("buttonStartRace"));

        StartAgainBefore(Tournament.ServerTimerFinish, seconds: 40);
        player.OpenTournament();
        player.Until(() => player.Find("_takeRewardButton") is not null, atMost: 45, "the reward");

        // Marks the result as already announced, so that the restart leads home and the standings
        // can be opened by hand.
        PlayerPreferencesSingleton.Instance.ShownFinishedTournamentNotifications.Add(Tournament.Id!);
        StartAgainBefore(Tournament.ServerTimerExpireFinish, seconds: 90);
        player.OpenTournament();
        player.Click("_takeRewardButton");
        player.Until(() => player.Find("_nextStep") is not null, atMost: 20, "the podium");
        // Nothing is clicked here: the podium must give way to the standings by itself, and these
        // to the garage once the time for the reward has run out.
        player.Until(() => player.Find("_takeRewardButton") is not null, atMost: 40, "the standings, by themselves");
        player.Until(() => player.State.StartsWith("MainGarage") && !Tournament.IsRegisteredInTournament, atMost: 90, "the garage");
        player.Wait(12);
        Assert.False(Tournament.IsCooldown.CurrentValue);
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void DamagedRivalsCostNeitherTheRaceNorAPlace()
    {
        player.OpenTournament();
        Race();
        var fuel = Managers.Player.Fuel.CurrentValue;

        // Cuts each recording in the answers down to its first 40 characters and leaves the rest
        // of the answer as it was.
        player.Connection.Changes = static answer => Regex.Replace(answer, "(\"Replay\":\".{40})[^\"]*", "$1");
        player.Click("buttonStartRace");
        // A recording that cannot be read is replaced by a computer driver, so the race still
        // takes place.
        Assert.IsType<AICarController>(player.DriveRace().OtherCarController);
        BackToStandings();

        // Borrows the key and prefab of a truck that is really on the list. The second look below
        // is then a known truck with only its other values out of range.
        var sound = TournamentTruckVisuals.CreateFromBase64(Tournament.PlayersOrdered[0].TruckVisuals!);
        var truck = $"\"ConfigKey\":\"{sound.ConfigKey}\",\"PrefabName\":\"{sound.PrefabName}\"";
        // Four kinds of damage: a truck that does not exist, a known one with impossible levels,
        // counts and indexes, a small text that unpacks to more than three million characters, and
        // a packed text cut off after 50.
        string[] looks =
        [
            Pack("{\"ConfigKey\":\"T9_Unknown\",\"PrefabName\":\"T9_Unknown\"}"),
            Pack($$"""
                { {{truck}}, "Stars": 2000000000, "Upgrades": {"ENGINE": 99, "BODY": -4}, "PaintType": 77, "PaintIndex": 9999,
                  "Items": [null, {"ItemId": "Unknown", "Count": 3}, {"ItemId": "{{ConfigManager.AdditionalConfig.Items[0].ItemId}}", "Count": 2000000000}],
                  "Customizations": {"Wheels": 99, "Bumper": -1}, "Decals": [null, {"DecalTextureId": "../none", "Matrix4x4": [1]}] }
                """),
            Pack(new string(' ', 3 << 20) + "{}"),
            sound.ToCompessedBase64()[..50],
        ];
        foreach (var look in looks[..2])
        {
            // Changes the loaded rival and not the server's answer, so the race starts from the
            // damaged look directly.
            Tournament.GetOpponent(Self)!.TruckVisuals = look;
            player.Click("buttonStartRace");
            player.DriveRace();
            BackToStandings();
        }
        // Three races were driven, one with the cut recording and two with damaged looks, and each
        // may cost its fuel once. With 50 at the start and a cost of 5, between 35 and 36 must
        // remain, which leaves room for one unit gained meanwhile.
        Assert.InRange(Managers.Player.Fuel.CurrentValue, fuel - 3 * Tournament.Fuel, fuel - 3 * Tournament.Fuel + 1);

        var next = 0;
        // Deals the four looks out in turn, so the fifth player gets the first one again. Answers
        // without a user are passed on untouched.
        player.Connection.Changes = answer => answer.Contains("UserID")
            ? Regex.Replace(answer.Replace("avatar_free", "unknown"), "\"TruckVisuals\":\"[^\"]*", _ => "\"TruckVisuals\":\"" + looks[next++ % looks.Length])
            : answer;
        player.StartAgain(later: TimeSpan.FromDays(1));
        Assert.True(player.GoToNotice());
        player.Click("_showResult");
        player.Until(() => player.Find("_nextStep") is not null, atMost: 30, "the podium");

        var podium = TournamentSceneController.Instance!;
        // Only one spot may hold anything, because the other looks give no truck to show. Distinct
        // is needed since several views can stand on the same spot.
        Assert.Equal([podium.Spots.ElementAt(1)], podium.CarViews.Select(static view => view.Transform.Parent).Distinct());
        // A place without a truck still keeps its panel with the player's result.
        Assert.Equal(3, Managers.Windows.GetWindow<TournamentRewardingWindow>().Object.GetAllBelow<TournamentFinishPlayerPanel>().Count);
        player.Click("_nextStep");
        player.Wait(1);
        Assert.Empty(player.Faults);

        static string Pack(string json) => Compression.CompressBase64(json, Encoding.UTF8);
    }

    [Fact]
    public void ALongListHasOnlyTheRowsInSightAndPinsThePlayersOwnUntilItIsReached()
    {
        player.OpenTournament();
        Race();
        var list = Managers.Windows.GetWindow<StartTournamentRaceWindow>().Object.GetBelow<TournamentPlayersScrollView>()!;
        // The time equals the number, so player 399 is also in place 399. The size tag in the
        // names would blow up the rows if it were obeyed.
        var others = Enumerable.Range(1, 500).Select(static n => new DailyTournamentPlayer { UserID = $"{n}", Nickname = $"<size=900>{n}", Time = n }).ToList();
        DailyTournamentsReward[] brackets = [new() { Position = 3 }, new() { Position = 400 }];
        List<string> Places() => [.. list.Object.GetAllBelow<Text>().Where(static text => text.Object.Id == "_position").Select(static text => text.Text)];
        bool IsPinned() => player.Game.Shows("StartTournamentRaceWindow/_selfPlayer");

        list.SetPlayersData(brackets, others, "399");
        player.Wait(0.1);
        Assert.True(IsPinned());
        // Of hundreds of places only about a screenful may exist as rows.
        Assert.InRange(Places().Count, 8, 12);

        // Zero is the lower end of the list, where the player's own row comes into sight and needs
        // no pin any more.
        list.Scroll.VerticalNormalizedPosition = 0;
        player.Wait(0.1);
        Assert.False(IsPinned());
        // The list ends with the last bracket, at place 400, although 500 players were given.
        Assert.Equal(400, Places().Max(int.Parse));

        // Place 401 lies below the last bracket, and a player there gets no pinned row.
        list.SetPlayersData(brackets, others, "401");
        player.Wait(0.1);
        Assert.False(IsPinned());
    }

    [Fact]
    public void WithoutAFinishedTournamentThePodiumLeadsBackToTheGarage()
    {
        // Goes to the podium without having raced, which must lead home and not wait for a result
        // that will never come.
        MainEventsHelper.ToTournamentRewarding(CarTierEnum.TIER_1);
        player.Until(() => player.State.StartsWith("MainTournamentRewarding"), atMost: 30, "the podium");
        player.Until(() => player.Find("_buttonRace") is not null, atMost: 30, "the home screen");
        Assert.Empty(player.Faults);
    }

    /// <summary>
    /// Finds the player's own row by its place, because the row is judged only by its texts.
    /// PlaceOf counts from 0 and the list from 1, so a result of 4 matches the text "5".
    /// </summary>
    static bool IsOwn(Control row) => row.Transform.Parent!.Object.GetAllBelow<Text>()
        .Exists(static text => text.Object.Id == "_position" && text.Text == $"{Tournament.PlaceOf(Self) + 1}");

    void Race()
    {
        player.Click("buttonStartRace");
        player.DriveRace();
        BackToStandings();
    }

    /// <summary>
    /// After a tournament race the garage button leads to the standings, and a profile button is
    /// the sign that their rows are there.
    /// </summary>
    void BackToStandings()
    {
        player.Click("_garageButton");
        player.AnswerUntil(() => player.Find("_profileButton") is not null, atMost: 60, "the standings");
    }

    void StartAgainBefore(R3.ReadOnlyReactiveProperty<int> secondsLeft, int seconds)
    {
        // With 3600 seconds left and 40 wanted, the clock goes 3560 ahead. The time left is read
        // before the restart, while the tournament is still loaded.
        player.StartAgain(later: TimeSpan.FromSeconds(secondsLeft.CurrentValue - seconds));
        player.GoHome();
    }

    public void Dispose()
    {
        // The player is closed first, since its game works in the folder that is deleted next.
        player.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
