/*
 * Keeps a list of things the player does once, each with a condition, and works through it at a
 * few entries a day. The constructor fills the list through PlanFirsts, and LiveADay calls
 * TrySomethingNew, which takes the first entry that is possible now, hands it to Try and ends on
 * the home screen. Entries start from that screen and are built from Press, Type, Errand and the
 * race methods of this class. The daily race, tournaments with their podium, and the conditions
 * that look for a spare truck or a race that is too hard are here as well.
 */
using System.Text;
using Drayline.Config;
using Drayline.Core;
using Drayline.MVVM.Models;
using Velmora.Engine;
using Velmora.Engine.UI;
using Velmora.Helpers;

namespace Drayline.Fixtures;

// What a curious player tries once, as soon as it can be done.
partial class LifePlayer
{
    /// <summary>New things a day.</summary>
    const int Curiosity = 5;

    /// <summary>
    /// The order is the priority, since the search starts at the front. An entry leaves the list
    /// when it is begun, so what remains is what Plans reports.
    /// </summary>
    readonly List<(string What, Func<bool> IsPossible, Action Do)> firsts = [];
    /// <summary>
    /// Both outlive Sleep, which restarts the game but not this player, so the paid second race and
    /// the look around from the podium happen once in a career.
    /// </summary>
    bool hasBossTruck, hasSeenPodium;

    /// <summary>What could not be tried yet.</summary>
    public IEnumerable<string> Plans => firsts.Select(static first => first.What);

    /// <summary>
    /// Only stores the entries. The conditions are asked again at each search, so they see the
    /// account as it is then, and an entry whose moment does not come simply stays in the list.
    /// </summary>
    void PlanFirsts()
    {
        First("a name", "_buttonProfile", "_buttonChangeName", "type Big Walt", "_buttonChangeForFree");
        // Must wait until the gold is below the price, because the last step needs the window that
        // refuses the purchase.
        First("a name that costs more than there is", static () => Me.Gold.Value < ConfigManager.AdditionalConfig.Globals.NicknameChangeGold,
            "_buttonProfile", "_buttonChangeName", "type Small Walt", "_buttonChangeForGold", "NotEnoughGoldWindow/_closeButton");
        First("the wheel's announcement", static () => Me.Roulette.State.CurrentValue == EventState.Coming, "_rouletteButton", "_buttonClose");
        First("the wheel", static () => Me.Roulette.State.CurrentValue == EventState.Active, () =>
        {
            // Comes first because TakeGold is an errand that ends on the home screen; called later
            // it would leave the wheel.
            TakeGold();
            Press("_rouletteButton");
            // A hint may have pressed it.
            player.Wait(2);
            // TryPress goes on when the button is gone, where Press would keep looking for it and
            // fail in the end.
            TryPress("_firstRollButton");
            Press("_drawButton", "_buyChipsButton", "10 Chips/_buyButton", "_buttonBack", "_challengesButton");
        });
        First("the festival", static () => Me.ZorereRadu.CanRace.CurrentValue, () => Press("_buttonFest", "buttonStartRace", "Cabover Trucks"), Drive);
        First("a tournament", static () => TournamentTier is not null, RaceTournament);
        First("settings, in another language", "_buttonSettings", "_isImperialSystem", "_isImperialSystem", "_notifications", "_languageButton", "ButtonLanguage1");
        // Has to stay behind the entry that changes the language. Both are possible at any time,
        // so the front-to-back search reaches this one later the same day or, when the five are
        // used up, on another day.
        First("back to English", "_buttonSettings", "_languageButton", "ButtonLanguage");
        First("a question", "_buttonSettings", "_buttonSupport", "_articlesTab", "_questionsTab", "_buttonClose");
        First("another face", "_buttonProfile", "_buttonChangeAvatar", "avatar_free_3", "_buttonApplyChanges");
        First("a wrong code", "_buttonSettings", "_redeemCodeButton", "type LUCKY7LUCK", "PromoCodeWindow/_buttonSubmit");
        First("the parts on the shelf", "_buttonInventory", "InventoryWindow/_buttonChests", "_chestParts/_buttonDropInfo");
        First("a close look", LookClosely);
        // Written as actions, because a step given as a string can only press a button or type.
        First("a nearly ended game", () => player.Key("Escape"), () => Press("_buttonCancel"));
        First("a pack of gold", "_buttonGold", "HandfulOfGold/_button", "_buttonTake");
        First("a pack of cash", "_buttonCash", "tabCash", "HandfulOfCash/_button", "_buttonTake");
        // This and the next entry exclude each other through CanBuy: one visits a safe that cannot
        // be bought yet, the other buys it.
        First("the safe", static () => Me.SafeModel is { IsActive.CurrentValue: true, CanBuy.CurrentValue: false }, "_buttonGoldSafe", "_notEnoughButton");
        First("the safe's gold", static () => Me.SafeModel is { IsActive.CurrentValue: true, CanBuy.CurrentValue: true }, "_buttonGoldSafe", "_buttonSafe/_button", "_buttonTake");
        // Cells count from zero. Paints, decals and wheels are the cells 1, 0 and 2 of the same
        // selection.
        First("another paint", "_buttonPaints", "_uiMainSelection/#1", "_uiPaintTypes/#2", "_buttonAddToCart", "_buyForCashButton");
        First("a decal", "_buttonPaints", "_uiMainSelection/#0", "_uiDecalTypes/#0", "_uiDecalVariants/#1", "_applyLayerButton", "_buyForCashButton");
        First("other wheels", "_buttonPaints", "_uiMainSelection/#2", "_uiPartVariants/#1", "_buttonAddToCart", "_buyForCashButton");
        First("an account", "_buttonProfile", "_buttonSignInFacebook", "_buttonAdd");
        First("a chest of parts", static () => Me.SecondsToNextFreeChest.CurrentValue > 0, "_buttonChests", "tabChest", "_chestParts/_buttonOpenForAd");
        First("a truck of the silver chest", "_buttonChests", "tabChest", "_chestSilver/_buttonOpenForGold");
        // TakeGold returns nothing, so it is taken as the first step and not as a condition.
        First("a truck of the golden chest", TakeGold, () => Press("_buttonChests", "tabChest", "_chestGold/_buttonOpenForGold"));
        First("what loyal players get", "_buttonChests", "tabChest", "_chestSilver/_loyaltyDetailsButton");
        First("a pause", RaceWithPause);
        First("a look at the fuel", "_buttonGetMoreFuel", "_closeButton");
        First("fuel", static () => Me.Fuel.CurrentValue < 8, "_buttonGetMoreFuel", "_buttonRefuelFromAd");
        First("the shop inside the store", "_buttonTrucksStore", "_buttonShop", "tabGold", "HandfulOfGold/_button", "_buttonTake",
            "tabChest", "_chestSilver/_loyaltyDetailsButton", "_buttonGetMoreFuel", "_closeButton");
        First("a code of the store", "_buttonTrucksStore", "_buttonShop", "tabPromoCode", "_inputField", "type HAULER2024", "_buttonSubmit");
        // The last step starts the game again an hour later. Without it, Try would look for the
        // home screen in a game that has quit.
        First("the game left by its door", () => player.Key("Escape"), () => Press("CharacterQuestionWindow/_buttonConfirm"),
            () => player.Until(() => player.Game.HasQuit, atMost: 10, "the end"), () => Sleep(Pause));
        First("a race that cannot be won", static () => TooHard is not null, () =>
        {
            // Read again because the condition only told that there is such a pair. Nothing is
            // pressed in between, so it is still there when TrySomethingNew leads here; a direct
            // call of Try has to make sure of it.
            var (race, truck) = TooHard!.Value;
            TakeTruck(truck);
            OpenMap();
            OpenRace(race);
            Press("buttonStartRace", "ExtremeDifficultyWindow/_buttonCancel");
        });
        First("a purchase that ends behind a closed window", () =>
        {
            var isHeld = false;
            // True for a single call: the first body with this text sets isHeld, and from then on
            // !isHeld makes the answer false. A call without a body counts as empty text and does
            // not match.
            player.Connection.Holds = call => !isHeld && (isHeld = Encoding.UTF8.GetString(call.Body ?? []).Contains("profile_iap_complete"));
            Press("_buttonGold", "HandfulOfGold/_button", "_buttonTake");
            player.Until(() => isHeld, atMost: 10, "the purchase");
            player.Connection.Holds = null;
            // Restarts with no time passed, while the purchase has been sent but its window is
            // still open.
            Sleep(TimeSpan.Zero);
        });
        // Asks for twice the price, so that cash is left for parts: an offer of 4,000 needs more
        // than 8,000.
        First("a truck brought at once", static () => CheapestOffer(CarTierEnum.TIER_1) is { } offer && offer.Silver < Me.Silver.Value / 2, BringTruck);
        First("a truck sold", static () => Spare is not null, () =>
        {
            // Tried alone, before any other truck was bought.
            if (Spare is null)
                BringTruck();
            // Spare leaves out trucks that are still being delivered, so one just brought counts
            // only once it has arrived.
            Mark(Spare!);
            Press("_buttonSellTruck");
        });
    }

    /// <param name="steps">Names of buttons, and what is typed.</param>
    void First(string what, params string[] steps) => First(what, static () => true, steps);

    /// <summary>
    /// The marker with its space is five characters long, so "type LUCKY7LUCK" types LUCKY7LUCK.
    /// Any other step is a button path for Press, which waits until it can be pressed.
    /// </summary>
    void First(string what, Func<bool> isPossible, params string[] steps) => First(what, isPossible, () =>
    {
        foreach (var step in steps)
            if (step.StartsWith("type "))
                Type(step[5..]);
            else
                Press(step);
    });

    void First(string what, params Action[] steps) => First(what, static () => true, steps);

    /// <summary>
    /// The steps run in order, and one that throws ends the entry there.
    /// </summary>
    void First(string what, Func<bool> isPossible, params Action[] steps) =>
        firsts.Add((what, isPossible, () => Array.ForEach(steps, static step => step())));

    void TrySomethingNew()
    {
        // Searches anew each round, because one entry can make another possible or impossible.
        // Find gives a tuple of nulls when nothing fits, hence the test of Do.
        for (var today = 0; today < Curiosity && firsts.Find(static first => first.IsPossible()) is { Do: not null } first; today++)
            Try(first.What);
    }

    /// <summary>For the one who works on this player, too.</summary>
    public void Try(string plan)
    {
        // The plan must be the exact text of an entry still in the list; for any other, Do is null
        // and the call throws. The condition is not asked here.
        var first = firsts.Find(first => first.What == plan);
        // Removed before it runs, so a step that fails does not bring the entry back.
        firsts.Remove(first);
        first.Do();
        player.Wait(2);
        ComeHome();
    }

    /// <summary>A free place of the truck for a part on the shelf.</summary>
    static (string Component, string Place)? FittablePart => Me.SelectedCarModel.CurrentValue!.Components.Values
        .SelectMany(static component => component.SocketWithRarityCanFitted.Values)
        .Where(static places => places.CanBeFittedCount.CurrentValue > 0)
        .Select(static places => ((string, string)?)($"{places.ComponentType}", $"_{places.RarityType}".ToLowerInvariant())).FirstOrDefault();

    /// <summary>A second truck of a tier, that is not the best.</summary>
    static CarModel? Spare => Trucks.GroupBy(static truck => truck.Tier).Where(static tier => tier.Count() > 1)
        .Select(static tier => tier.MinBy(static truck => truck.CurrentPPIndex.Value)).FirstOrDefault();

    /// <summary>
    /// The gold comes first so that Hurry has more than GoldToKeep and can have the truck delivered
    /// at once.
    /// </summary>
    void BringTruck()
    {
        TakeGold();
        BuyTruck(CarTierEnum.TIER_1);
    }

    void TakeGold() => Errand("_buttonGold", "StackOfGold/_button", "_buttonTake");

    /// <summary>With one of the trucks that may enter.</summary>
    static (LevelModel Race, CarModel Truck)? TooHard => Me.Tiers.Where(static tier => !tier.IsLocked.CurrentValue)
        .SelectMany(static tier => new[] { tier.CareerLevels, tier.LadderLevels }.Select(static levels => levels.Find(static race => !race.IsCompleted.Value)))
        .OfType<LevelModel>()
        .SelectMany(static race => Trucks.Where(truck => truck.Tier == race.RaceConfigServerData!.Tier && DifficultyOf(race, truck) == Difficulty.Extreme),
            static (race, truck) => ((LevelModel, CarModel)?)(race, truck))
        .FirstOrDefault();

    /// <summary>
    /// Expects LiveADay to have checked that the race is unlocked and available. Drive counts it
    /// among the day's races, so of 12 there are 11 left, or 10 after the second race.
    /// </summary>
    void RaceOfTheDay()
    {
        OpenMap();
        Pull("Start Daily Race Button");
        Press("Start Daily Race Button");
        GoToTheLine();
        Drive();
        player.Wait(2);
        // A boss may leave his truck, for a second race.
        if (Shows("HighStakesPaidRaceWindow") && !hasBossTruck)
        {
            hasBossTruck = true;
            Press("HighStakesPaidRaceWindow/_iapButton/_button", "_buttonTake");
            Drive();
        }
        ComeHome();
    }

    /// <summary>One that the selected truck may enter.</summary>
    static CarTierEnum? TournamentTier => Me.SelectedCarModel.CurrentValue is { CarInfo: { } truck } && Me.DailyTournamentsModel.TournamentsUnlocked(truck.baseCarTier)
        && Me.DailyTournamentsModel.GetCurrentTournament(truck.baseCarTier) is { IsCooldown.CurrentValue: false } tournament && tournament.Admits(truck) ? truck.baseCarTier : null;

    void RaceTournament()
    {
        // Built before anything is pressed, such as "Start TIER_1 Tournament Race Button", and
        // used for both finding and pressing the mark.
        var mark = $"Start {TournamentTier} Tournament Race Button";
        OpenMap();
        Pull(mark);
        Press(mark);
        GoToTheLine();
        Drive();
        // LookAtMyself needs at least one row, so the list has to be there first.
        Go("the standings", () => player.Find("_profileButton") is not null, key: null);
        player.Wait(1);
        LookAtMyself();
    }

    /// <summary>From the podium of a finished tournament.</summary>
    void TakePrize()
    {
        Press("_nextStep");
        if (!hasSeenPodium)
            LookAtMyself();
        hasSeenPodium = true;
        // No key is given, so Escape is not used to get off the podium. Going on until the state
        // changes copes with any number of steps, and the prize is preferred when several buttons
        // are shown.
        Go("the prize", () => !player.State.StartsWith("MainTournamentRewarding"), key: null, "_takeRewardButton", "_nextStep", "_toGarage");
    }

    /// <summary>In a list of racers.</summary>
    void LookAtMyself()
    {
        var name = Managers.Profiles.Current!.Nickname;
        var rows = player.Reachable().FindAll(static control => control.Object.Id == "_profileButton");
        // The own row is the one with a text equal to the nickname beside its button. When it is
        // not within reach, the first row serves instead.
        player.Press(rows.Find(row => row.Transform.Parent!.Object.GetAllBelow<Text>().Exists(text => text.Text == name)) ?? rows[0]);
        player.Wait(1);
        // If the avatar page opens, it takes an Escape of its own; the one below then closes the
        // profile.
        if (TryPress("_buttonChangeAvatar"))
        {
            player.Wait(1);
            player.Key("Escape");
            player.Wait(1);
        }
        player.Key("Escape");
        player.Wait(1);
    }

    /// <summary>
    /// Does not go through Drive, so neither Races nor defeats change. That is why DrivesWell has
    /// to be set and reset here.
    /// </summary>
    void RaceWithPause()
    {
        BeginRace();
        player.DrivesWell = true;
        player.Until(() => player.State.Contains("InRace"), atMost: 60, "the race");
        Press("_pauseButton", "_resumeButton", "_pauseButton", "_restartButton");
        player.Until(() => player.State.Contains("InRace"), atMost: 60, "the race again");
        Press("_pauseButton", "_quitButton");
        player.DrivesWell = false;
    }

    void LookClosely()
    {
        // Stops as soon as the state is Inspection, or without complaint after 12 turns of the
        // wheel, about 3.6 seconds.
        for (var turns = 0; turns < 12 && !player.State.Contains("Inspection"); turns++, player.Wait(0.3))
            player.Game.Scroll(Platform.Device.ScreenSize / 2, 1);
    }

    void Type(string text)
    {
        player.Wait(0.5);
        // Typed text goes to whatever has the focus, so a field must have it by now. Emptying it
        // first makes the text replace the old one instead of adding to it.
        if (Platform.Ui.Focus.Current is not InputField field)
            player.Fail("No line waits for a text");
        else
            field.Text = "";
        player.Game.Input.Type(text);
        player.Wait(0.3);
    }
}
