/*
 * Raises the menu events through EventSystem: without an event object where the type says enough,
 * with a filled one where the listener needs arguments. The methods return nothing, so an outcome
 * comes back only through callbacks, as in BuyUpgrade and BuyIAP. The methods that open a shop tab
 * meet in the private ShowShop, and those that name a mode of the race map in
 * GoToSelectionRaceWindow. Some data travels beside the event in static members, which must be set
 * before the trigger.
 */
using Drayline.Config;
using Drayline.Events;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.Events;

/// <summary>Opens screens and reports what the player does in them. Every button ends in one of these lines.</summary>
public static class MenuEventHelper
{
    public static void ShowHomeMenu() => EventSystem<ShowHomeMenuEvent>.TriggerEvent();
    public static void ShowTruckInspection() => EventSystem<ShowTruckInspectionEvent>.TriggerEvent();
    public static void ShowTruckSelection() => EventSystem<ShowTruckSelectionEvent>.TriggerEvent();
    /// <summary>
    /// The event does not say which truck is wanted. MainEventsHelper.SelectTruck stores it in
    /// MainGarageState.NeedToSelect before it calls this.
    /// </summary>
    public static void ChangeGarageInstance() => EventSystem<ChangeGarageInstanceEvent>.TriggerEvent();

    /// <summary>Shows the cheapest component that cash can upgrade.</summary>
    public static void ShowUpgrades() => EventSystem<ShowUpgradesEvent>.TriggerEvent(
        new ShowUpgradesEvent(Managers.Player.SelectedCarModel.Value?.CheapestAvailableComponentForSilver.Value?.ComponentType));

    /// <summary>
    /// Shows the given component, whether or not cash can upgrade it; the overload without
    /// arguments passes null when no truck is selected or no component qualifies.
    /// </summary>
    public static void ShowUpgrades(CarComponentTypeEnum componentToUpgrade) =>
        EventSystem<ShowUpgradesEvent>.TriggerEvent(new ShowUpgradesEvent(componentToUpgrade));

    /// <summary>
    /// Only asks for the purchase; the result arrives in afterUpgrade, which may be null when the
    /// caller does not need it. The level is the one to reach by this purchase, as LevelToBuy, and
    /// forGold chooses the currency.
    /// </summary>
    public static void BuyUpgrade(
        TruckServerData truck, CarComponentModel component, int level, bool forGold, Action<StoreManagerStatus>? afterUpgrade) =>
        EventSystem<BuyUpgradeEvent>.TriggerEvent(new BuyUpgradeEvent
        {
            TruckServerData = truck,
            ComponentModel = component,
            LevelToBuy = level,
            ForGold = forGold,
            AfterUpgrade = afterUpgrade,
        });

    public static void ShowPartSetup(CarComponentModel.AggregatedSocketData slots)
    {
        // The event carries no data, so the slots must be in the window before it is raised; in
        // the other order a listener could open the window with the slots of the previous call.
        PartSetupWindow.AggregatedSocketData = slots;
        EventSystem<ShowPartSetupEvent>.TriggerEvent();
    }

    /// <summary>
    /// Carries no result, so a listener has to look up for itself what was fitted.
    /// </summary>
    public static void SuccessfulPartSetup() => EventSystem<SuccessfulPartSetupEvent>.TriggerEvent();

    public static void ShowPaints() => EventSystem<ShowPaintsEvent>.TriggerEvent();
    /// <summary>
    /// MainEventsHelper.ToGame first notes the race type and tier in DraylineBlackboard; its
    /// RestartRace calls this without doing so, and the values there then stay as they were.
    /// </summary>
    public static void GetMoreFuel() => EventSystem<GetMoreFuelEvent>.TriggerEvent();
    public static void ShowInventory() => EventSystem<ShowInventoryEvent>.TriggerEvent();
    /// <summary>Nothing in the game uses it today.</summary>
    public static void ShowTournamentFinished() => EventSystem<ShowTournamentFinishedEvent>.TriggerEvent();
    public static void ShowChallenge() => EventSystem<ShowChallengeEvent>.TriggerEvent();
    public static void ShowGoldSafe() => EventSystem<OpenSafePopupEvent>.TriggerEvent();

    /// <summary>
    /// Opens at the chests only while no offer is running: with HasRunningOffer true the tab
    /// becomes Offers. ShowShopChestTab goes to the chests in either case.
    /// </summary>
    public static void ShowShop() => ShowShopTabWithOffersPriority(ShopTab.Chest);

    /// <summary>That tab, unless an offer is running.</summary>
    public static void ShowShopTabWithOffersPriority(ShopTab tab) =>
        ShowShop(new ShowShopCurrencyEvent(Managers.Player.OffersModel.HasRunningOffer ? ShopTab.Offers : tab));

    /// <summary>
    /// The id goes by name because the second position belongs to the flag for the "not enough"
    /// message, as in ShowShopGoldTab.
    /// </summary>
    public static void ShowShopOffer(string offerId) => ShowShop(new ShowShopCurrencyEvent(ShopTab.Offers, offerId: offerId));
    /// <summary>Nothing in the game uses it today.</summary>
    public static void ShowShopOffersTab() => ShowShop(new ShowShopCurrencyEvent(ShopTab.Offers));
    public static void ShowShopChestTab() => ShowShop(new ShowShopCurrencyEvent(ShopTab.Chest));
    /// <summary>
    /// The flag is for a player sent here because a purchase cost more gold than there was; a plain
    /// visit to the tab passes false. ShowShopCashTab works alike.
    /// </summary>
    public static void ShowShopGoldTab(bool showNotEnoughMessage) =>
        ShowShop(new ShowShopCurrencyEvent(ShopTab.Gold, showNotEnoughMessage));
    public static void ShowShopCashTab(bool showNotEnoughMessage) =>
        ShowShop(new ShowShopCurrencyEvent(ShopTab.Cash, showNotEnoughMessage));

    /// <summary>
    /// Names the chest by its kind only; this is its own event and does not pass through ShowShop.
    /// </summary>
    public static void OpenChest(ChestEnum chest) => EventSystem<OpenChestEvent>.TriggerEvent(new OpenChestEvent { ChestToOpen = chest });
    public static void BackToShopEntry() => EventSystem<BackToShopEntryEvent>.TriggerEvent();

    /// <summary>
    /// The two callbacks have the same type, so the compiler does not notice when they are swapped:
    /// the first belongs before the reward, the second after it. Either may be null.
    /// </summary>
    public static void BuyIAP(string productShopId, Action? beforeReward, Action? afterReward, bool returnToPreviousState) =>
        EventSystem<BuyIAPEvent>.TriggerEvent(new BuyIAPEvent
        {
            ProductShopId = productShopId,
            AfterPurchaseBeforeReward = beforeReward,
            AfterPurchaseAfterReward = afterReward,
            ReturnToPreviousState = returnToPreviousState,
        });

    /// <summary>The race map as it was left.</summary>
    public static void RaceSelection() => EventSystem<RaceSelectionEvent>.TriggerEvent();
    /// <summary>Nothing in the game uses it today.</summary>
    public static void GoToSeriesRace() => GoToSelectionRaceWindow(CarTierEnum.UNKNOWN, LevelTypeEnum.Series);
    /// <summary>
    /// The tier comes first here as in GoToSelectionRaceWindow, while
    /// MainEventsHelper.ToMainMenuAndShowRace takes the level type first.
    /// </summary>
    public static void GoToTournamentRace(CarTierEnum tier) => GoToSelectionRaceWindow(tier, LevelTypeEnum.Tournament);

    /// <summary>
    /// Sends mode and tier in a RaceSelectionEvent, whereas RaceSelection triggers the same type
    /// without an object and so asks for neither. From outside the garage use
    /// MainEventsHelper.ToMainMenuAndShowRace, which keeps the event until the garage is entered.
    /// </summary>
    public static void GoToSelectionRaceWindow(CarTierEnum tier, LevelTypeEnum levelType) =>
        EventSystem<RaceSelectionEvent>.TriggerEvent(new RaceSelectionEvent { LevelType = levelType, TierToSelect = tier });

    /// <summary>
    /// Each race mode has its own window event, and none carries a level, so the level must be
    /// known to the window by another way. HideStartRaceWindow is the one counterpart for these
    /// modes.
    /// </summary>
    public static void ShowStartCareerRaceWindow() => EventSystem<StartCareerRaceWindowEvent>.TriggerEvent();
    public static void ShowStartLadderRaceWindow() => EventSystem<StartLadderRaceWindowEvent>.TriggerEvent();
    public static void ShowStartSeriesRaceWindow() => EventSystem<StartSeriesRaceWindowEvent>.TriggerEvent();
    public static void ShowStartDailyRaceWindow() => EventSystem<StartDailyRaceWindowEvent>.TriggerEvent();
    public static void ShowStartTournamentRaceWindow() => EventSystem<StartTournamentRaceWindowEvent>.TriggerEvent();
    public static void ShowStartZorereRadu2021RaceWindow() => EventSystem<StartZorereRadu2021RaceWindowEvent>.TriggerEvent();
    public static void HideStartRaceWindow() => EventSystem<HideStartRaceWindowEvent>.TriggerEvent();

    public static void ShowSettingsWindow() => EventSystem<SettingsEvent>.TriggerEvent();
    public static void ShowLanguageSelectWindow() => EventSystem<LanguageSelectEvent>.TriggerEvent();
    public static void ShowProfileLocalWindow() => EventSystem<ProfileLocalEvent>.TriggerEvent();
    public static void ShowChangeAvatarWindow() => EventSystem<ChangeAvatarEvent>.TriggerEvent();
    public static void ShowDailyRewardWindow() => EventSystem<DailyRewardEvent>.TriggerEvent();
    /// <summary>
    /// Without arguments it asks for no particular letter and leaves the way back as it is.
    /// </summary>
    public static void ShowMailWindow(ILetter? letterToShow = null, bool forceReturnToHome = false) =>
        EventSystem<MailWindowEvent>.TriggerEvent(new MailWindowEvent { LetterToShow = letterToShow, ForceReturnToHome = forceReturnToHome });
    public static void ShowPromoCodeWindow() => EventSystem<PromoCodeWindowEvent>.TriggerEvent();
    /// <summary>Nothing in the game uses it today.</summary>
    public static void ShowSaleBannerWindow() => EventSystem<SaleBannerEvent>.TriggerEvent();
    public static void ShowRouletteBannerWindow() => EventSystem<RouletteBannerEvent>.TriggerEvent();
    public static void ShowRouletteWindow() => EventSystem<RouletteEvent>.TriggerEvent();
    public static void ShowRouletteChallengesWindow() => EventSystem<RouletteChallengesEvent>.TriggerEvent();
    public static void ShowRouletteBuyChipsWindow() => EventSystem<RouletteBuyChips>.TriggerEvent();

    /// <summary>
    /// FinishNewCarPreview is the other half of this pair and carries no truck, so a listener that
    /// needs it at the end must keep it from here.
    /// </summary>
    public static void ShowNewCarPreview(CarModel carModel) =>
        EventSystem<ShowNewCarPreviewEvent>.TriggerEvent(new ShowNewCarPreviewEvent { CarModel = carModel });
    public static void FinishNewCarPreview() => EventSystem<FinishNewCarPreviewEvent>.TriggerEvent();

    public static void ShowLoyaltyRewardDetailsWindow(bool isGoldChest) =>
        EventSystem<LoyaltyRewardDetailsEvent>.TriggerEvent(new LoyaltyRewardDetailsEvent { IsGoldChest = isGoldChest });

    /// <summary>
    /// The prefix and postfix are both strings and easily swapped; the prefix stands before the
    /// remaining time.
    /// </summary>
    public static void ShowSpecialDelivery(IDeliveryPurchasesHandler purchasesHandler, string timerPrefix, string timerPostfix) =>
        EventSystem<SpecialDeliveryEvent>.TriggerEvent(new SpecialDeliveryEvent
        {
            PurchasesHandler = purchasesHandler,
            TimerPrefix = timerPrefix,
            TimerPostfix = timerPostfix,
        });

    /// <summary>
    /// Method and event share a name. Inside the angle brackets and after "new" the compiler looks
    /// for a type, so the event is meant there.
    /// </summary>
    public static void ClaimArrivedTruckEvent(CarModel carModel) =>
        EventSystem<ClaimArrivedTruckEvent>.TriggerEvent(new ClaimArrivedTruckEvent { Data = carModel });

    /// <summary>
    /// An upgrade is known only by truck and component together, so both travel as one tuple.
    /// </summary>
    public static void ClaimArrivedUpgradeEvent(CarModel carModel, CarComponentTypeEnum componentType) =>
        EventSystem<ClaimArrivedUpgradeEvent>.TriggerEvent(new ClaimArrivedUpgradeEvent { Data = (carModel, componentType) });

    /// <summary>
    /// Differs from the public ShowShop only by its parameter: this one takes a finished request
    /// and does not look at running offers.
    /// </summary>
    static void ShowShop(ShowShopCurrencyEvent request) => EventSystem<ShowShopCurrencyEvent>.TriggerEvent(request);
}
