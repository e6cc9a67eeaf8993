/*
 * Plays through the race map as a player would, with clicks, keys and drags on a headless garage,
 * from the home screen to the start windows and into races. Each test makes its own GarageStage,
 * and OpenMap or ComeHome brings it to a known state first. Progress is mostly set directly on the
 * player's levels before the map opens, since that is when new races are presented. Waits are
 * bounded, so a state that fails to come ends the test.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.Core;
using Drayline.Game.Tests.Garage;
using Drayline.MVVM.Models;
using Drayline.Server;
using Drayline.UI;
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Input;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.Game.Tests.RaceScreens;

public sealed class RaceMapTests
{
    /// <summary>
    /// Asked for anew at each use, so it needs a running stage and follows the window manager of
    /// the moment.
    /// </summary>
    static RaceSelectionWindow Map => Managers.Windows.GetWindow<RaceSelectionWindow>();

    /// <summary>
    /// Returns once the map is idle, so the caller can press marks straight away.
    /// </summary>
    static void OpenMap(GarageStage stage)
    {
        ComeHome(stage);
        stage.Game.Click("MainWindow/_buttonRace");
        stage.Game.Until(() => stage.State == "MainGarage/RaceSelectionState/Idle", atMost: 5);
    }

    /// <summary>
    /// A new stage begins with the preview of a new car, which Escape closes. The suggestion to
    /// rate is switched off beforehand so that it can't come between the home screen and the next
    /// click.
    /// </summary>
    static void ComeHome(GarageStage stage)
    {
        var game = stage.Game;
        PlayerPreferencesSingleton.Instance.NeverShowRateSuggestion.Value = true;
        game.Until(() => stage.State.StartsWith("MainGarage/New Car Preview State"), atMost: 5);
        game.Run(2);
        game.Key(Key.Escape);
        game.Until(() => stage.State.StartsWith("MainGarage/Home Menu"), atMost: 5);
        game.Run(1);
    }

    /// <summary>
    /// The first two frames give a snap time to begin; without them the wait could end before the
    /// map has moved at all. Clicks and measurements after this meet marks that stand still.
    /// </summary>
    static void Rest(HeadlessHost game)
    {
        game.Frame(2);
        game.Until(static () => !Map.Map.ScrollSnap.IsSnap, atMost: 3);
        game.Frame(2);
    }

    [Fact]
    public void FromTheHomeScreenTheMapLeadsIntoASeriesRaceAndBack()
    {
        using var stage = new GarageStage();
        var game = stage.Game;
        OpenMap(stage);
        var player = Managers.Player;
        // Read before the race, for comparison once fuel is spent and the reward has come.
        var (fuel, cash) = (player.Fuel.CurrentValue, player.Silver.Value);

        game.Click("Start TIER_1 Series Race Button");
        game.Until(() => stage.State.StartsWith("MainGarage/RaceSelectionState/StartSeriesRaceState"), atMost: 2);
        game.Run(0.5);
        game.Click("StartSeriesRaceWindow/buttonStartRace");
        game.Until(() => stage.State == "MainRace/PreviewRace", atMost: 60);
        // The fuel is gone by the preview already: 10 in the tank and a race for 2 leave 8.
        Assert.Equal(fuel - player.SelectedLevelModel.Value!.RaceConfigServerData!.Fuel, player.Fuel.CurrentValue);

        game.Key(Key.Escape);
        game.Until(() => game.Shows("GameWindow/_throttleButton"), atMost: 20);
        game.Run(2);
        // Press holds the throttle down until Release, so the truck drives through to the end
        // window without further input.
        game.Press("GameWindow/_throttleButton");
        game.Until(() => game.Shows("EndRaceWindow/_garageButton"), atMost: 200);
        game.Release();
        game.Run(5);
        // The garage button can be used once the shade of the server wait has gone.
        game.Until(() => !game.Shows("ServerWaitingWindow/Shade"), atMost: 30);
        Assert.True(player.Silver.Value >= cash);

        game.Click("EndRaceWindow/_garageButton");
        game.Until(() => stage.State.StartsWith("MainGarage/Home Menu"), atMost: 60);
    }

    [Fact]
    public void TheRaceOfTheDayIsDrivenOnceInALentTruck()
    {
        using var stage = new GarageStage();
        var (game, daily) = (stage.Game, Managers.Player.DailyRaceModel);
        // Backend and local levels are advanced separately, so both have to be told that the first
        // two career races are done.
        game.Await(Backend.AdminProfileModifyProgress("Tier1_2"));
        Managers.Player.Tiers[0].CareerLevels.GetRange(0, 2).ForEach(static level => level.IsCompleted.Value = true);
        PlayerPreferencesSingleton.Instance.LastSessionDayWithHighStakeAvailable.Value = Platform.Clock.Now.DayOfYear;
        OpenMap(stage);
        Assert.True(daily.IsAvailable.CurrentValue);
        Rest(game);

        game.Click("Start Daily Race Button");
        game.Until(() => stage.State.StartsWith("MainGarage/RaceSelectionState/StartDailyRaceState"), atMost: 2);
        game.Run(0.5);
        game.Click("StartDailyRaceWindow/buttonStartRace");
        game.Until(() => stage.State == "MainRace/PreviewRace", atMost: 60);
        // Compared with the truck the level names for the player, not with the one selected in the
        // garage, because this race lends its own.
        Assert.Equal(Managers.Player.SelectedLevelModel.Value!.Player, RaceSceneController.Instance!.LocalCarController!.CarView.CarModel);

        game.Key(Key.Escape);
        game.Until(() => game.Shows("GameWindow/_throttleButton"), atMost: 20);
        game.Run(2);
        game.Press("GameWindow/_throttleButton");
        // Waits for the race to be used up rather than for an end window, which is what allows it
        // once.
        game.Until(() => !daily.IsAvailable.CurrentValue, atMost: 200);
    }

    [Fact]
    public void TheTeamPresentsItselfBeforeItsFirstRace()
    {
        using var stage = new GarageStage();
        var game = stage.Game;
        OpenMap(stage);
        game.Click("Start TIER_1 Career Race Button");
        game.Until(() => game.Shows("StartCareerRaceWindow/buttonStartRace"), atMost: 2);
        game.Run(0.5);
        game.Click("StartCareerRaceWindow/buttonStartRace");
        game.Until(() => game.Shows("TeamMessageWindow"), atMost: 1);
        game.Until(() => game.Shows("TeamMemberPresentationWindow"), atMost: 5);
        game.Run(0.3);
        game.Key(Key.Escape);
        // Escape on the presentation has to lead out of the garage within half a second, without a
        // second press of the start button.
        game.Until(() => !stage.State.StartsWith("MainGarage"), atMost: 0.5);
        game.Until(() => stage.State == "MainRace/PreviewRace", atMost: 60);
    }

    [Fact]
    public void ReturnLeadsToTheNextRaceOfTheCareer()
    {
        using var stage = new GarageStage();
        OpenMap(stage);
        stage.Game.Frame(2);

        stage.Game.Key(Key.Return);

        stage.Game.Until(() => stage.State.StartsWith("MainGarage/RaceSelectionState/StartCareerRaceState"), atMost: 2);
    }

    [Fact]
    public void NoMarkCoversAnotherOrLeavesTheMap()
    {
        using var stage = new GarageStage();
        OpenMap(stage);
        var map = (RectTransform)Map.Map.TiersScrollView.Transform;
        // Each mark at its largest: all tiers open, nothing won, and a truck that may enter.
        var marks = new List<RaceSelectionMark> { Map.Map.TiersScrollView.ButtonDailyRace };
        // Zip pairs panels, tiers and marks by position and stops at the shorter side. A mark left
        // out this way would show in the count of pieces below.
        foreach (var (panel, tier) in Map.TierPanels.Zip(Managers.Player.Tiers))
            foreach (var (mark, info) in panel.Marks.Zip(TierConfigContainer.Instance.TierConfig[tier.Tier].Marks))
            {
                mark.SetData(info, tier.LadderLevels, static () => Task.CompletedTask, CarTierEnum.TIER_1, Quaternion.Identity, isTierLocked: false);
                marks.Add(mark);
            }

        // Words differ in length between languages and can stretch a mark, so the places are
        // measured again for each, three frames after the change.
        foreach (var language in Platform.Texts.Languages)
        {
            Platform.Texts.CurrentLanguage = language;
            stage.Game.Frame(3);
            var pieces = marks.SelectMany(mark => mark.Object.GetAllBelow<Image>()
                .Where(static image => image.Object.Name is "_backgroundImage" or "_panelCanvasGroup")
                .Select(image => (Mark: mark, Place: image.RectTransform.RectIn(map)))).ToList();
            // The daily mark and 20 tier marks give two images each, 42 in all. A hidden or
            // renamed image would otherwise slip past the checks below.
            Assert.Equal(2 * 21, pieces.Count);
            Assert.All(pieces, piece =>
            {
                Assert.True(map.Rect.Contains(piece.Place.Min) && map.Rect.Contains(piece.Place.Max), $"{language}: {piece.Place}");
                // Images of the same mark may lie over each other, so they are left out of the
                // comparison.
                Assert.DoesNotContain(pieces, other => other.Mark != piece.Mark && other.Place.Overlaps(piece.Place));
            });
        }
    }

    [Fact]
    public void EveryMarkOpensItsWindow()
    {
        using var stage = new GarageStage();
        var game = stage.Game;
        OpenMap(stage);
        var marks = Map.TierPanels.SelectMany(static panel => panel.Marks).Where(static mark => mark is { IsVisible: true, IsVisibleByDefault: true }).ToArray();
        // The order matters too: the tournament has to be last, as marks[^1] and marks[..^1] below
        // rely on it.
        Assert.Equal([LevelTypeEnum.Career, LevelTypeEnum.Ladder, LevelTypeEnum.Series, LevelTypeEnum.Tournament], marks.Select(static mark => mark.LevelType));
        var lockedLabel = marks[^1].Object.GetAllBelow<Text>().Single(static text => text.Object.Id == "_lockedLabel");
        Assert.Contains(Translation.Text(DailyTournamentsModel.TournamentUnlockMoment.RacerNameTerm), lockedLabel.Text);
        // The tournament is still locked, so its mark brings a message instead of a start window.
        // The message is confirmed before the other marks are pressed.
        game.Click(marks[^1].ButtonShowRaceWindow.Object.Name);
        stage.Click("CharacterMessageWindow/_buttonConfirm");
        game.Run(1);
        foreach (var mark in marks[..^1])
        {
            game.Click(mark.ButtonShowRaceWindow.Object.Name);
            // State and window names are put together from the level type: Series gives
            // StartSeriesRaceState and StartSeriesRaceWindow.
            game.Until(() => stage.State.StartsWith($"MainGarage/RaceSelectionState/Start{mark.LevelType}RaceState"), atMost: 2);
            game.Run(1);
            Assert.True(game.Shows($"Start{mark.LevelType}RaceWindow/buttonStartRace"));
            game.Key(Key.Escape);
            game.Until(() => stage.State == "MainGarage/RaceSelectionState/Idle", atMost: 5);
        }
    }

    /// <summary>
    /// Null stands for a click on the map instead of a key.
    /// </summary>
    [Theory]
    [InlineData(Key.Return)]
    [InlineData(Key.Escape)]
    [InlineData(null)]
    public void AKeyOrAClickEndsTheTourOfNewRaces(Key? key)
    {
        using var stage = new GarageStage();
        var game = stage.Game;
        ComeHome(stage);
        // Finishing the first tier's career while at home opens the second tier, so the map begins
        // with the tour of its races.
        Managers.Player.Tiers[0].CareerLevels.ForEach(static level => level.IsCompleted.Value = true);
        game.Click("MainWindow/_buttonRace");
        game.Run(1);
        Assert.False(Map.IsActivated);

        if (key is { } pressed)
            game.Key(pressed);
        else
        {
            game.PressAt(new(100, 100));
            game.Release();
        }

        // At 0.2 s the tour can't have run out by itself. The marks it had yet to show must be
        // visible all the same.
        game.Until(() => stage.State == "MainGarage/RaceSelectionState/Idle", atMost: 0.2);
        Assert.All(Map.TierPanels[1].Marks.Take(4).Append(Map.Map.TiersScrollView.ButtonDailyRace), static mark => Assert.True(mark.IsVisible));
    }

    [Fact]
    public void ANewTierShowsItsRacesOneByOneAndTheMapOpensWhereItWasLeft()
    {
        using var stage = new GarageStage();
        var game = stage.Game;
        OpenMap(stage);
        // The map has been open once before the tier is finished, so it has to notice the change
        // when it comes back.
        game.Key(Key.Escape);
        game.Until(() => stage.State.StartsWith("MainGarage/Home Menu"), atMost: 5);
        Managers.Player.Tiers[0].CareerLevels.ForEach(static level => level.IsCompleted.Value = true);
        game.Run(1);

        game.Click("MainWindow/_buttonRace");
        game.Run(1);
        var marks = Map.TierPanels[1].Marks;
        // After one second some of the four marks are still missing, which shows that they come
        // singly and not together.
        Assert.True(marks.Count(static mark => mark is { IsVisible: true, IsVisibleByDefault: true }) < 4);
        Assert.False(game.Shows("RaceSelectionWindow/_keys"));
        Assert.DoesNotContain(WordsOnMap(), words => words.Overlaps(Place("_skip")));
        game.Until(() => stage.State == "MainGarage/RaceSelectionState/Idle", atMost: 20);
        Assert.Equal(4, marks.Count(static mark => mark is { IsVisible: true, IsVisibleByDefault: true }));

        // With the second story race the race of the day has opened, too.
        Assert.True(Map.Map.TiersScrollView.ButtonDailyRace.IsVisible);
        game.Until(() => game.Shows("TutorialWindow"), atMost: 2);
        game.Run(1);
        // A click anywhere closes the tutorial, which would otherwise take the input meant for the
        // map.
        game.PressAt(new(100, 100));
        game.Release();
        game.Until(() => !game.Shows("TutorialWindow"), atMost: 2);
        Rest(game);
        Assert.True(game.Shows("RaceSelectionWindow/_keys/_nextRace"));
        Assert.DoesNotContain(WordsOnMap(), words => words.Overlaps(Place("_keys")));

        game.Scroll(new(900, 500), 1);
        game.Run(1);
        game.Drag(new(900, 500), new(800, 600));
        game.Run(2);
        // Taken two seconds after the drag, when the map has come to rest; a place read earlier
        // would differ from the one it returns to.
        var (zoom, place) = (Map.Map.Zoom, Map.Map.ScrollSnap.ScrollRect.Content!.LocalPosition);
        Assert.Equal(0.75f, zoom, 0.01f);
        OpenAgain();
        Assert.Equal(zoom, Map.Map.Zoom);
        Assert.True((place - Map.Map.ScrollSnap.ScrollRect.Content!.LocalPosition).Length() < 1);

        // Also far from the next race.
        Map.FocusPoint(Map.TierPanels[4].Transform.Position, ScrollSnapFocusType.Immediate);
        // Tier 5 lies far from the next race, so a map that went back to that race on opening
        // would miss this place by more than 1.
        game.Run(2);
        place = Map.Map.ScrollSnap.ScrollRect.Content!.LocalPosition;
        OpenAgain();
        Assert.True((place - Map.Map.ScrollSnap.ScrollRect.Content!.LocalPosition).Length() < 1);

        // The tournaments have opened as well, and are pointed out once.
        game.Key(Key.Escape);
        // Cleared so that the hint is due again; showing it sets the flag, which keeps it from
        // coming a second time.
        PlayerPreferencesSingleton.Instance.NotifiedOfUnlockedTournament.Value = false;
        stage.Click("MainWindow/_buttonRace");
        game.Until(() => game.Shows("TutorialWindow"), atMost: 5);
        Assert.True(PlayerPreferencesSingleton.Instance.NotifiedOfUnlockedTournament.Value);

        // Goes home and back to the map, and waits for the idle state so that zoom and place are
        // final.
        void OpenAgain()
        {
            game.Key(Key.Escape);
            game.Until(() => stage.State.StartsWith("MainGarage/Home Menu"), atMost: 5);
            game.Run(1);
            game.Click("MainWindow/_buttonRace");
            game.Until(() => stage.State == "MainGarage/RaceSelectionState/Idle", atMost: 5);
        }

        // Measured in the coordinates of the map window, the same as WordsOnMap, since Overlaps
        // means something only within one system.
        Rect Place(string id) => ((RectTransform)game.Find("RaceSelectionWindow/" + id).Transform).RectIn(Map.Transform);

        // Gathers the texts of visible marks and the plate of each tier. The query runs when it is
        // read, so each call sees the marks as they stand then.
        static IEnumerable<Rect> WordsOnMap() => Map.TierPanels.SelectMany(static panel => panel.Marks
            .Where(static mark => mark is { IsVisible: true, IsVisibleByDefault: true }).SelectMany(static mark => mark.Object.GetAllBelow<Text>())
            .Select(static words => words.RectTransform).Append(panel.Object.GetBelow<TierPlate>()!.RectTransform))
            .Select(static words => words.RectIn(Map.Transform));
    }
}
