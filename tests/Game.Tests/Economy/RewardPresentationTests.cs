/*
 * Drives the running game through chests and rewards, and checks the top bar's cash label, the
 * cards and the collectibles that fly across the screen. The constructor leads from the preview of
 * a new truck to the home menu, and xUnit builds a new instance, and so a new stage, for each
 * test. A test hands contents to an opener, or works on the top bar or the flying window directly,
 * then lets game time pass until the screen shows what is expected. An opener returns a task that
 * may need clicks to end, so tests that press buttons keep it and await it afterwards.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.Core;
using Drayline.Game.Tests.Garage;
using Drayline.Profiles;
using Drayline.Rewards;
using Drayline.Server;
using Drayline.UI;
using Drayline.UI.Windows;
using Velmora.Engine.Input;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.Economy;

/// <summary>From the backend's answer over the cards to what the screens show.</summary>
public sealed class RewardPresentationTests : IDisposable
{
    readonly GarageStage stage = new();

    public RewardPresentationTests()
    {
        // The new truck is looked at first.
        var game = stage.Game;
        // Escape leads home only from the preview, so that state has to be reached first. The
        // second wait asks for the cash label too, because tests read it at once.
        game.Until(() => stage.State.StartsWith("MainGarage/New Car Preview State"));
        game.Run(2);
        game.Key(Key.Escape);
        game.Until(() => stage.State.StartsWith("MainGarage/Home Menu") && game.Shows("TopPanel/_cash"));
        game.Run(1);
    }

    public void Dispose() => stage.Dispose();

    static Profile Profile => Managers.Profiles.Current!;

    /// <summary>
    /// Reads the label as it stands in this frame, so during a count it gives a number in between.
    /// A path without a Text throws here.
    /// </summary>
    string Shown(string label) => stage.Game.Find("TopPanel/" + label).Get<Text>()!.Text;

    /// <summary>Every part on the shelf, as often as it is there.</summary>
    static IEnumerable<string> Shelf => Managers.Player.InventoryItemModels
        .SelectMany(static part => Enumerable.Repeat(part.ItemForProfileServerData!.ItemId, part.Count)).Order();

    [Fact]
    public void AChestIsTakenCardByCardAndItsMoneyIsCountedWhenItArrives()
    {
        var game = stage.Game;
        var before = Shown("_cash");
        // Copied before the chest is opened. Parts owned twice are listed twice, so the later
        // comparison covers counts as well as kinds.
        List<string> expected = [.. Shelf];
        // Has to come before the backend is asked: its answer changes the profile, and the bar
        // would show the new cash before the cards are taken.
        Managers.Windows.GetWindow<TopPanel>().SetIgnoreNextProfileChange();
        var contents = game.Await(Backend.ChestFreeOpen())!.Contains!;
        Assert.True(contents is { Silver: > 0, Items.Count: > 0 });
        expected.AddRange(contents.Items);

        // Not awaited here, because the task needs the click on the collect button that follows.
        var opening = new ChestOpener(Managers.Windows, ChestEnum.Free).Open(contents, true, true, true, true);
        game.Until(() => game.Shows("CharacterChestCollectWindow/_buttonCollect"));
        Assert.Equal(before, Shown("_cash"));
        game.Click("CharacterChestCollectWindow/_buttonCollect");
        game.Await(opening);
        game.Until(() => Shown("_cash") == TextMeshStyles.CashTopPanelStyle(Profile.Silver));

        Assert.Equal(expected.Order(), Shelf);
        game.Until(() => !game.Shows("FloatingCollectibleWindow"));
        game.Frame(2);
        Assert.Equal(contents.Items.Order(), PlayerPreferencesSingleton.Instance.NewItems.Order());

        // The next change of the profile knows the new parts as well.
        Managers.Profiles.RaiseProfileChanged(Profile);
        Assert.Equal(expected.Order(), Shelf);
    }

    [Fact]
    public void GoldForTheSafeFliesIntoIt()
    {
        var game = stage.Game;
        var window = Managers.Windows.GetWindow<FloatingCollectibleWindow>();
        Vector3? end = null;
        // Subscribed before the flight starts, so that the arrival can't be missed. The element
        // may still be inactive then, hence the search among inactive objects.
        window.Object.GetBelow<FloatingCollectibleElement>(alsoInactive: true)!.DestinationArrived += coin => end = coin.Transform.Position;
        window.SetCollectible([new CollectibleSafeGold(1)], game.Find("TopPanel/_cash").Transform);
        game.Until(() => end is not null, atMost: 3);
        Assert.True(((RectTransform)game.Find("FloatingCollectibleWindow/_destinationSafe").Transform).Contains(end!.Value));
    }

    /// <summary>There is no card for it, so there must be nothing to wait for either.</summary>
    [Fact]
    public void ExperienceAloneFliesWithoutAWindow()
    {
        var game = stage.Game;
        // Nobody clicks here, so the task has to end by itself. The flight is still on the screen
        // at that moment and goes away afterwards.
        game.Await(new RewardOpener(Managers.Windows).Open(new ChestContains { Exp = 10 }, false, false, true, true));
        Assert.True(game.Shows("FloatingCollectibleWindow"));
        game.Until(() => !game.Shows("FloatingCollectibleWindow"));
    }

    [Fact]
    public void ARewardOfNothingLetsTheTopBarGoOn()
    {
        // The bar now holds back its next change. The empty reward has to release it, or the 77
        // cash and 7 gold set below would not appear.
        Managers.Windows.GetWindow<TopPanel>().SetIgnoreNextProfileChange();
        stage.Game.Await(new RewardOpener(Managers.Windows).Open(new ChestContains(), false, false, true, true));
        stage.Game.Await(Backend.AdminProfileModifyCurrency(silver: 77, gold: 7));
        stage.AssertMoney(77, 7);
    }

    /// <summary>As after a race that brings a new rank as well.</summary>
    [Fact]
    public void WhatTwoHaveHeldBackIsCountedOnce()
    {
        var game = stage.Game;
        var bar = Managers.Windows.GetWindow<TopPanel>();
        var before = Profile.Silver;
        foreach (var paid in new[] { 400, 70 })
        {
            bar.SetIgnoreNextProfileChange();
            // The backend is given the new total, not the increase: first before + 400, then
            // before + 470, as the profile is read anew each time. The hold is renewed ahead of
            // each change.
            game.Await(Backend.AdminProfileModifyCurrency(silver: Profile.Silver + paid, gold: 7));
        }
        Assert.Equal(TextMeshStyles.CashTopPanelStyle(before), Shown("_cash"));

        bar.PlayProfileChangedAnimation();
        game.Run(2);
        var counted = Shown("_cash");
        Assert.Equal(TextMeshStyles.CashTopPanelStyle(before + 470), counted);
        // Nothing is held back any more, so a second call must not count again from the old sum.
        // Looking at each of 30 frames would also catch a label that jumps back only briefly.
        bar.PlayProfileChangedAnimation();
        for (var frame = 0; frame < 30; frame++)
        {
            game.Frame();
            Assert.Equal(counted, Shown("_cash"));
        }
    }

    [Fact]
    public void APartThatNobodyKnowsHasNoCardAndKeepsNobodyFromTheRest()
    {
        var game = stage.Game;
        // CollectibleItem throws for an id the config doesn't have, so the unknown part has to be
        // passed over before a card is made of it. The cash still gets its card and the button.
        var opening = new RewardOpener(Managers.Windows).Open(new ChestContains { Silver = 5, Items = ["Gone"] }, false, false, true, true);
        game.Until(() => game.Shows("CharacterChestCollectWindow/_buttonCollect"));
        game.Run(0.5);
        game.Click("CharacterChestCollectWindow/_buttonCollect");
        game.Await(opening);
        Assert.False(game.Shows("CharacterChestCollectWindow"));
    }

    [Fact]
    public void ReturnTurnsTheCardsAndTakesThem()
    {
        var game = stage.Game;
        var opening = new ChestOpener(Managers.Windows, ChestEnum.Free).Open(new ChestContains { Gold = 5, Silver = 5 }, false, false, true, true);
        // The chest, the gold, the cash; by themselves they would take longer.
        for (var press = 0; press < 3; press++)
        {
            game.Run(0.4);
            // Checked before each press, so the show may end neither by itself nor after two
            // presses. Only the third finishes it, within 0.2 seconds.
            Assert.False(opening.IsCompleted);
            game.Key(Key.Return);
        }
        game.Await(opening, atMost: 0.2);
    }

    [Fact]
    public void AllOfALargeRewardCanBeSeenAtTheEnd()
    {
        const int parts = 14;
        var game = stage.Game;
        List<string> items = [.. ConfigManager.AdditionalConfig.Items.Take(parts).Select(static part => part.ItemId)];
        var opening = new RewardOpener(Managers.Windows).Open(new ChestContains { Gold = 5, Items = items }, false, false, true, true);
        // The condition does the work: each time it is asked, it presses Space and lets half a
        // second pass, until the collect button is there.
        game.Until(() =>
        {
            game.Key(Key.Space);
            game.Run(0.5);
            return game.Shows("CharacterChestCollectWindow/_buttonCollect");
        });

        var window = (RectTransform)game.Find("CharacterChestCollectWindow").Transform;
        // The lines are converted to the window's own coordinates, as only then can their edges be
        // compared with its Rect.
        var lines = window.Object.GetAllBelow<UICollectibleLine>().ConvertAll(line => ((RectTransform)line.Transform).RectIn(window));
        // 14 parts and the gold make 15 lines. The count also guards the next check, which would
        // pass on an empty list.
        Assert.Equal(parts + 1, lines.Count);
        Assert.All(lines, line => Assert.True(line.MinY > window.Rect.MinY && line.MaxY < window.Rect.MaxY));
        game.Click("CharacterChestCollectWindow/_buttonCollect");
        game.Await(opening);
    }

    [Fact]
    public void WhoeverWaitsForARewardGoesOnWhenItsWindowIsClosedFromOutside()
    {
        var game = stage.Game;
        var opening = new RewardOpener(Managers.Windows).Open(new ChestContains { Gold = 5, Silver = 5 }, false, false, true, true);
        game.Until(() => game.Shows("CharacterChestCollectWindow"));
        Managers.Windows.ClearStack();
        // No card is turned and no button pressed, so closing the window has to end the task.
        game.Await(opening);
    }
}
