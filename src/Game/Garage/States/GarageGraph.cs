/*
 * Builds the state machine of the garage menu, with smaller machines nested inside some of its
 * states. Create makes the shared states first, then adds the ways open from any state, those that
 * start at one screen only, and last the way home for whatever has finished. On waits for an
 * event, If tests a condition, and Done needs the source state to have finished. The private
 * methods build inner machines, and the one for the home tutorials sits two levels deep, inside
 * that of the home screen. Every call creates new states and keeps no reference to them.
 */
using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>
/// The screens of the garage and the ways between them. Every screen can be asked for from everywhere; what interrupts the
/// player does so only on the home screen.
/// </summary>
public static class GarageGraph
{
    public static StateMachine Create()
    {
        // States named by more than one way are kept in variables; creating one again at its
        // second use would give a separate state with fields of its own.
        var home = new HomeMenuState { Inner = Home() };
        var inspection = new TruckInspectionState();
        var preview = new NewCarPreviewState { Inner = Preview() };
        // The truck selection below gets a delivery graph of its own, so the two states do not
        // share one inner machine.
        var festival = new StartZorereRadu2021RaceState { Inner = DeliveryGraph.Create() };
        var profile = new LocalProfileState();
        var safe = new OpenSafeSuggestionPopupState();
        var sale = new SalePopupState();

        var graph = new StateMachine("Garage") { StartState = home };

        // These can be asked for anew while they are open: at another tab, component, race or letter.
        graph.Any.Again().On<ShopCurrencyCondition>().To(new ShopState { Inner = ShopGraph.Create() });
        graph.Any.Again().On<ShowUpgradesCondition>().To(new UpgradesMenuState { Inner = UpgradesGraph.Create() });
        graph.Any.Again().On<RaceSelectionCondition>().To(new RaceSelectionState { Inner = RaceMapGraph.Create() });
        graph.Any.Again().On<MailWindowCondition>().To(new MailWindowState());

        // The common way out: the default back action of the window states and the unfinished
        // screens both ask for the home menu.
        graph.Any.On<ShowHomeMenuCondition>().To(home);
        graph.Any.On<ShowNewCarPreviewCondition>().To(preview);
        graph.Any.On<BuyIAPCondition>().To(new BuyIAPState());
        graph.Any.On<OpenSafePopupCondition>().To(safe);
        graph.Any.On<SaleBannerCondition>().To(sale);
        graph.Any.On<ZorereRadu2021RaceWindow>().To(festival);
        graph.Any.On<GetMoreFuelCondition>().To(new GetMoreFuelState());
        graph.Any.On<ShowChallengeCondition>().To(new ChallengeMenuState());
        graph.Any.On<DailyRewardCondition>().To(new DailyRewardState { Inner = _DailyReward() });
        graph.Any.On<ShowInventoryCondition>().To(new InventoryMenuState());
        graph.Any.On<ShowPaintsCondition>().To(new PaintsMenuState());
        graph.Any.On<ShowTruckSelectionCondition>().To(new TruckSelectionState { Inner = DeliveryGraph.Create() });
        graph.Any.On<SettingsCondition>().To(new SettingsState());
        graph.Any.On<LanguageSelectCondition>().To(new LanguageSelectState());
        graph.Any.On<ProfileCondition>().To(profile);
        graph.Any.On<PromoCodeWindowCondition>().To(new PromoCodeWindowState());
        graph.Any.On<RouletteCondition>().To(new RouletteWindowState());
        graph.Any.On<RouletteBannerCondition>().To(new RouletteBannerWindowState());
        graph.Any.On<RouletteChallengesCondition>().To(new RouletteChallengesWindowState());
        graph.Any.On<RouletteBuyChipsCondition>().To(new GetMoreChipsState());
        graph.Any.On<LoyaltyReawardDetailsCondition>().To(new LoyaltyRewardDetailsState());

        // In this machine the event leads home from the festival race only; from any other screen
        // it opens no way.
        graph.From(festival).On<HideStartRaceWindowCondition>().To(home);
        // The avatar screen can be reached from the profile alone, unlike the screens above.
        graph.From(profile).On<ChangeAvatarCondition>().To(new ChangeAvatarState());

        // What waits for the player on the home screen, the most important first.
        var trucks = new ClaimArrivedTrucksState();
        var upgrades = new ClaimArrivedUpgradesState();
        var rank = new NewRankPopupState();
        var letter = new ImportantMessagePopupState();
        var purchase = new DeferredIapPopupState();
        var upgrade = new AvailableUpgradePopupState();
        var offer = new OfferPopupState();
        var roulette = new RoulettePopupState();
        var rating = new RateSuggestionPopupState();
        // Asked for by an event, but only at home. It is not among the states that lead home when
        // done, because its back button asks for the home menu instead.
        graph.From(home).On<ShowTruckInspectionCondition>().To(inspection);
        // The order of these lines is the priority. If both a truck and an offer are due, the
        // truck is claimed first; that state leads home when done, and the offer gets its turn
        // from there.
        graph.From(home).If<ClaimArrivedTrucksCondition>().To(trucks);
        graph.From(home).If<ClaimArrivedUpgradesCondition>().To(upgrades);
        graph.From(home).If<NewRankPopupCondition>().To(rank);
        graph.From(home).If<ImportantMessagePopupCondition>().To(letter);
        // No way home is tied to this state being done, so it has to leave by one of the ways open
        // from any state.
        graph.From(home).If<ShowTournamentFinishedCondition>().To(new TournamentFinishedMenuState());
        graph.From(home).If<DeferredIapPopupCondition>().To(purchase);
        // The same state as the one its event opens above, so both share one way back. The sale
        // popup further down works alike.
        graph.From(home).If<NeedToShowOpenSafeSuggestion>().To(safe);
        graph.From(home).If<AvailableUpgradePopupCondition>().To(upgrade);
        graph.From(home).If<OfferPopupCondition>().To(offer);
        graph.From(home).If<SalePopupCondition>().To(sale);
        graph.From(home).If<RoulettePopupCondition>().To(roulette);
        graph.From(home).If<RateSuggestionPopupCondition>().To(rating);

        // Coming home enters the home screen anew, which lets the next waiting item have its turn;
        // after a preview, it is also how the next unseen truck gets to drive in. A new popup that
        // just finishes must be added here, or the player stays in it.
        graph.From(trucks, upgrades, rank, letter, purchase, safe, upgrade, offer, sale, roulette, rating, preview).Done().To(home);
        return graph;
    }

    static StateMachine Home()
    {
        var choice = new ChoiceState();
        var tutorials = new HomeMenuTutorialsState { Inner = HomeTutorials() };
        var notifications = new HomeMenuNotificationsState();

        var graph = new StateMachine("Home") { StartState = choice };
        // Tried before the plain way below, which also starts at choice. With a lesson due the
        // path is choice, tutorials, notifications; otherwise choice leads straight to
        // notifications.
        graph.From(choice).Done().If<HomeMenuTutorialStateConditionTask>().To(tutorials);
        graph.From(choice, tutorials).Done().To(notifications);
        return graph;
    }

    /// <summary>
    /// Picks one lesson, the first whose condition holds, so earlier lines win. No way leads from
    /// one lesson to another. If none is due the machine rests at choice, which is why the home
    /// machine asks its own condition before coming here.
    /// </summary>
    static StateMachine HomeTutorials()
    {
        var choice = new ChoiceState();
        var graph = new StateMachine("Home tutorials") { StartState = choice };
        graph.From(choice).Done().If<TruckBuyTutorialStepCondition>().To(new TruckBuyHomeMenuTutorialState());
        graph.From(choice).Done().If<RaceSeriesTutorialStepCondition>().To(new RaceSeriesHomeMenuTutorialState());
        graph.From(choice).Done().If<RaceCareerInvincibleTutorialStepCondition>().To(new RaceCareerInvincibleHomeMenuTutorialState());
        graph.From(choice).Done().If<UpgradeNitrousTutorialStepCondition>().To(new UpgradeNitrousHomeMenuTutorialState());
        graph.From(choice).Done().If<RaceCareerWithNitrousTutorialStepCondition>().To(new RaceCareerWithNitrousHomeMenuTutorialState());
        graph.From(choice).Done().If<RaceLadderTutorialStepCondition>().To(new RaceLadderHomeMenuTutorialState());
        graph.From(choice).Done().If<FreeChestTutorialStepCondition>().To(new FreeChestHomeMenuTutorialState());
        graph.From(choice).Done().If<SocketFitTutorialStepCondition>().To(new SocketFitHomeMenuTutorialState());
        graph.From(choice).Done().If<DailyRewardTutorialStepCondition>().To(new DailyRewardHomeMenuTutorialState());
        return graph;
    }

    static StateMachine Preview()
    {
        var start = new NewCarPreviewStartState();
        var finish = new NewCarPreviewFinishState();
        var graph = new StateMachine("New truck") { StartState = start };
        // The start state holds until the finishing event arrives. Nothing leads on from the
        // finish state here; the way home belongs to the outer machine.
        graph.From(start).On<FinishNewCarPreviewCondition>().To(finish);
        return graph;
    }

    static StateMachine _DailyReward()
    {
        var choice = new ChoiceState();
        var tutorial = new DailyRewardWindowTutorialState();
        var idle = new IdleState();
        var graph = new StateMachine("Daily reward") { StartState = choice };
        // The same condition as for the last of the home lessons, so while that step is due the
        // window has its own part of the lesson.
        graph.From(choice).Done().If<DailyRewardTutorialStepCondition>().To(tutorial);
        // Without a lesson, or after it, the machine rests in idle. It has no way out, so the
        // window stays until the outer machine moves to another screen.
        graph.From(choice, tutorial).Done().To(idle);
        return graph;
    }
}
