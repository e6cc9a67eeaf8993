/*
 * Plays the wheel event in the whole game, by pressing buttons as a player would. Each test starts
 * a rich career in the wheel's week, in a temporary folder of its own. Some tests start the game
 * again at a later time, others alter the backend's answers on their way through the connection.
 * Most end by comparing the account on the screen with the one on the server.
 */
using System.Text.RegularExpressions;
using Drayline.Core;
using Drayline.MVVM.Models;
using Drayline.Rewards;
using Drayline.Server;
using Drayline.UI.Windows;

namespace Drayline.Game.Tests.Economy;

/// <summary>The whole game in the wheel's week, at a backend that grants no favours.</summary>
public sealed class RouletteTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("wheel").FullName;
    readonly SoftwarePlayer player;

    public RouletteTests() => player = Careers.Begin(CareerPoint.Rich, folder, date: EventPlayer.WheelWeek);

    /// <summary>
    /// Looked up at each use, so after StartAgain the tests don't hold on to the wheel of the
    /// earlier run.
    /// </summary>
    static IRoulette Wheel => Managers.Player.Roulette;

    static RouletteWindow Window => Managers.Windows.GetWindow<RouletteWindow>();

    [Fact]
    public void TheLightStopsOnWhatIsPaidAndFiftySpinsWinTheTruck()
    {
        player.OpenWheel();
        for (var spin = 0; spin < 50; spin++)
        {
            // BuyPack expects exactly 300 chips afterwards, so it has to come when none are left,
            // as after the first spin.
            if (spin == 1)
                BuyPack("300 Chips");
            // The prize for 10 spins waits, and the count goes on.
            if (spin == 12)
                Assert.Equal("12 / 25", Wheel.CurrentGuaranteedPrizesProgress.CurrentValue);
            var (cash, parts) = (Managers.Player.Silver.Value, Parts());
            // Without chips the spin first buys the smallest listed pack for gold, so its cost is
            // taken off beforehand. With 100 gold, a pack for 10 and a prize of 5, the start
            // counts as 90 and the end is 95, which leaves the 5.
            var gold = Managers.Player.Gold.Value - (Wheel.Chips.CurrentValue == 0 ? Wheel.BuyChipsModels[0].GoldCost : 0);
            player.Spin();
            var prize = Window.Cells[Window.CurrentActiveSector].Collectible!;
            // At most one of the three amounts is above zero. For any other kind of prize, cash,
            // gold and parts must all stay as they were.
            Assert.Equal(
                (prize is CollectibleCash ? prize.Amount : 0, prize is CollectibleGold ? prize.Amount : 0, prize is CollectibleItem ? prize.Amount : 0),
                (Managers.Player.Silver.Value - cash, Managers.Player.Gold.Value - gold, Parts() - parts));
        }

        Assert.Equal("50 / 50", Wheel.CurrentGuaranteedPrizesProgress.CurrentValue);
        player.Click("_challengesButton");
        // The stages at 10, 25 and 50 spins are still unclaimed, so 2, 1 and 0 prizes remain after
        // each claim. The wait also asks for the next claim button, or for the wheel to be left
        // after the last one.
        for (var left = 2; left >= 0; left--)
        {
            player.Click("_claimButton");
            player.AnswerUntil(() => Wheel.GuaranteedPrizes.Count == left && (player.Find("_claimButton") is not null || !player.State.Contains("Roulette")),
                atMost: 30, "the stage's prize");
        }
        player.GoHome();
        Assert.Equal(Roulette.MainTruckTemplateName, Managers.Player.SelectedCarModel.CurrentValue!.PrefabName);
        AssertInStep();

        static int Parts() => Managers.Player.InventoryItemModels.Sum(static part => part.Count);
    }

    [Fact]
    public void AChallengeBringsChips()
    {
        player.GoHome();
        player.Game.Await(Backend.ProgressPlayTimeQuest(600));
        player.Click("_buttonChallenge");
        player.Wait(1);
        // The 2 chips expected below hold for whichever challenge is taken, because each of them
        // pays the same.
        Assert.All(Managers.Profiles.Current!.DailyQuests, static challenge => Assert.Equal(2, challenge.Reward.RouletteChipsGetter!()));
        var chips = Wheel.Chips.CurrentValue;
        player.Click("_takeRewardButton");
        player.AnswerUntil(() => Wheel.Chips.CurrentValue == chips + 2, atMost: 20, "the chips");
        player.GoHome();
        AssertInStep();
    }

    [Fact]
    public void AVideoBringsASpinOnceADay()
    {
        player.OpenWheel();
        player.Spin();
        player.Click("_freeRollButton");
        // The free spin counts as the second one. The draw button comes back only when its show is
        // over.
        player.AnswerUntil(() => Wheel.SpinsMade.CurrentValue == 2 && player.Find("_drawButton") is not null, atMost: 60, "the free spin");

        Assert.Null(player.Find("_freeRollButton"));
        Assert.Equal(0, Wheel.Chips.CurrentValue);
        AssertInStep();
    }

    [Fact]
    public void ASlotOutsideTheWheelPaysWithoutAShow()
    {
        player.OpenWheel();
        // Puts 12 in place of the first number in the list: "Slots":[3,5 becomes "Slots":[12,5. It
        // is set after the wheel has opened, so only later answers are changed.
        player.Connection.Changes = static answer => Regex.Replace(answer, @"""Slots"":\[\d+", "\"Slots\":[12");
        player.Spin();
        AssertInStep();
    }

    [Fact]
    public void ARefusedPackBringsNoChipsAndNoSpin()
    {
        player.OpenWheel();
        player.Spin();
        ErrorLog.Expect("");
        // Only the answer to the purchase is emptied. The spin before it has used up the chips, so
        // the draw button now asks to buy a pack.
        player.Connection.Changes = static answer => answer.Contains("buy_chips") ? "{\"data\":null}" : answer;
        player.Click("_drawButton");
        player.Click("_buttonConfirm");
        player.Wait(5);
        // The one spin is the one made before the refusal.
        Assert.Equal((0, 1), (Wheel.Chips.CurrentValue, Wheel.SpinsMade.CurrentValue));
        Assert.Null(player.Find("_buttonCollect"));
    }

    [Fact]
    public void AtItsEndTheWheelClosesAndAnEarnedStageIsInTheMail()
    {
        player.OpenWheel();
        for (var spin = 0; spin < 10; spin++)
            player.Spin();
        // Ten spins earn the first stage, which stays unclaimed. The game comes back 60 seconds
        // before the end, so the cooldown can be seen first, and the 70 seconds allowed below
        // reach past the end to the letter.
        player.StartAgain(later: Wheel.FinishAfter.CurrentValue - TimeSpan.FromSeconds(60));
        player.OpenWheel();
        Assert.Equal(EventState.Cooldown, Wheel.State.CurrentValue);
        Assert.Null(player.Find("_freeRollButton"));

        player.Until(() => Managers.Profiles.Current!.MailBox.Exists(static letter => letter.Title == "Wheel"), atMost: 70, "the letter");
        player.Wait(1);
        Assert.DoesNotContain("Roulette", player.State);
        player.GoHome();
        Assert.Null(player.Find("_rouletteButton"));
        Assert.Empty(player.Faults);
    }

    [Fact]
    public void ThePopUpComesOnceADayAndAgainForALink()
    {
        player.GoHome();
        Assert.False(Wheel.NeedToShowPopUp);
        // The pop-up is not due any more at this point, so it is the link alone that brings it
        // back.
        GameManager.DeepLinkWords["halloween"]();
        player.Click("_buttonContinue");
        player.Until(() => player.Find("_firstRollButton") is not null, atMost: 5, "the wheel");

        player.StartAgain(later: TimeSpan.FromDays(11));
        player.GoHome();
        player.Click("_rouletteButton");
        player.Until(() => player.Find("_buttonClose") is not null, atMost: 5, "the announcement");
        // Eleven days later the button opens an announcement, which can be closed but offers no
        // way on to the wheel.
        Assert.Null(player.Find("_buttonContinue"));
    }

    void BuyPack(string name)
    {
        player.Click("_buyChipsButton");
        player.Wait(1);
        // The buttons in the shop are told apart by the name of their parent. Single throws if no
        // reachable pack, or more than one, has that name.
        player.Press(player.Reachable().Single(button => button.Transform.Parent!.Object.Name == name));
        player.Click("_buttonCollect");
        player.Wait(3);
        player.Key("Escape");
        Assert.Equal(300, Wheel.Chips.CurrentValue);
    }

    void AssertInStep()
    {
        player.Wait(5);
        // Both values are read before the server is asked, so that this request can't change what
        // is compared.
        var (shown, chips) = (Account.Shown(), Wheel.Chips.CurrentValue);
        Assert.Equal(Account.OnTheServer(player), shown);
        Assert.Equal(Managers.Profiles.Current!.Events.Halloween2021Event.Chips, chips);
        Assert.Empty(player.Faults);
    }

    public void Dispose()
    {
        // The player goes first, since the running game uses the folder that is deleted next.
        player.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
