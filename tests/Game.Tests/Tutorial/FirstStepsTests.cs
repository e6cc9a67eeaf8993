/*
 * Runs a headless game against its own backend and waits, stage by stage, for the state or window
 * that the next stage needs. `FollowHint` presses where a hinted button lies. The race and the
 * purchase are not played: a tutorial flag and a direct backend call take their place.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Game.Tests.Cloud;
using Drayline.Game.Tests.UI;
using Drayline.Server;
using Drayline.UI;
using Drayline.UI.Windows;
using Velmora.Engine.Hosts;
using Velmora.Engine.Input;

namespace Drayline.Game.Tests.Tutorial;

/// <summary>From the first race to the first race of the career, pressing only what the hints show.</summary>
public sealed class FirstStepsTests : IDisposable
{
    readonly OwnBackend backend = new();
    readonly Stage stage;

    public FirstStepsTests() => stage = new Stage(backend.Options, DateTimeOffset.UtcNow);

    public void Dispose()
    {
        stage.Dispose();
        backend.Dispose();
    }

    HeadlessHost Game => stage.Game;
    string State => stage.Manager.MainStateMachine.Path;

    /// <summary>
    /// Takes a function, so that the button is looked up only when the hint is showing; before
    /// that, its window or panel may not be there.
    /// </summary>
    void FollowHint(Func<UIButton> button)
    {
        Game.Until(() => Managers.Tutorial.IsTutorialWindowShowing, atMost: 30);
        Game.Run(0.5);
        var place = button().Transform.Position;
        Game.PressAt(new(place.X, place.Y));
        Game.Release();
        Game.Until(() => !Managers.Tutorial.IsTutorialWindowShowing, atMost: 5);
    }

    [Fact]
    public void TheHintsLeadFromTheFirstRaceOverTheDealerToTheMap()
    {
        stage.Manager.StartGame();
        Game.Until(() => State.StartsWith("MainRace"), atMost: 60);
        Managers.Tutorial.InitialRace.IsCompleted.Value = true;
        MainEventsHelper.ToMainMenu();

        Game.Until(() => stage.Windows.FindWindow<DialogWindow>() is { IsShowing: true }, atMost: 60);
        // The condition does the work: each check presses once, runs 0.3 seconds and stops as soon
        // as a hint is up, however long the talk is.
        Game.Until(() =>
        {
            // The talk, then the chest with the money.
            Game.PressAt(new(960, 120));
            Game.Release();
            Game.Run(0.3);
            return Managers.Tutorial.IsTutorialWindowShowing;
        }, atMost: 60);
        FollowHint(() => stage.Windows.GetWindow<MainWindow>().ButtonTrucksStore);
        Game.Until(() => State.StartsWith("MainStore/"), atMost: 60);

        // Skips rows with no gold price and rows dearer than the purse; `First` throws if none is
        // left.
        var offer = ConfigManager.StoreTrucks.First(row => row.Gold > 0 && row.Gold <= Managers.Profiles.Current!.Gold);
        Managers.Player.AddCar(Game.Await(Backend.ProfileTruckBuy(offer.ShopId, forGold: true)).Contains!.Trucks[0], selectCar: true);
        // Has the tutorial look at the player model again, now that it holds the truck, before the
        // main menu is asked for.
        Managers.Tutorial.ServerProfileAppliedToPlayerModel();
        MainEventsHelper.ToMainMenu();
        Game.Until(() =>
        {
            if (Game.Shows("NewCarPreviewWindow"))
                Game.Key(Key.Escape);
            return Managers.Tutorial.IsTutorialWindowShowing;
        }, atMost: 60);
        FollowHint(() => stage.Windows.GetWindow<MainWindow>().ButtonRace);
        Game.Until(() => State.StartsWith("MainGarage/RaceSelectionState"), atMost: 10);

        FollowHint(() => stage.Windows.GetWindow<RaceSelectionWindow>().TierPanels.First(panel => panel.Tier == CarTierEnum.TIER_1)
            .Marks.First(mark => mark.LevelType == LevelTypeEnum.Series).ButtonShowRaceWindow);
        Game.Until(() => State.Contains("StartSeriesRaceState"), atMost: 5);
    }
}
