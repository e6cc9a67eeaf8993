/*
 * Gives each menu signal a class of its own, because EventSystem<T> keeps one listener list per
 * event type: the type alone decides who hears a raise. Most classes here declare no data, so for
 * them a raise without an instance tells as much as one with it. BuyIAPEvent and
 * LoyaltyRewardDetailsEvent declare details, which reach listeners only through a raise that
 * passes a filled instance.
 */
namespace Drayline.Core.Events;

// Each opens a screen or reports an action there. Screens never open each other: they raise one of these through
// MenuEventHelper, and the condition of the target's state does the rest.

public sealed class ShowHomeMenuEvent : AbstractUIEvent;
public sealed class ShowTruckInspectionEvent : AbstractUIEvent;
public sealed class ShowTruckSelectionEvent : AbstractUIEvent;
public sealed class ChangeGarageInstanceEvent : AbstractUIEvent;
public sealed class DailyRewardEvent : AbstractUIEvent;

/// <summary>What to fit travels through the part setup window.</summary>
public sealed class ShowPartSetupEvent : AbstractUIEvent;
public sealed class SuccessfulPartSetupEvent : AbstractUIEvent;
public sealed class ShowPaintsEvent : AbstractUIEvent;
public sealed class GetMoreFuelEvent : AbstractUIEvent;
public sealed class ShowInventoryEvent : AbstractUIEvent;
public sealed class ShowTournamentFinishedEvent : AbstractUIEvent;
public sealed class ShowChallengeEvent : AbstractUIEvent;
public sealed class SettingsEvent : AbstractUIEvent;
public sealed class LanguageSelectEvent : AbstractUIEvent;
public sealed class OpenSafePopupEvent : AbstractUIEvent;
public sealed class ProfileLocalEvent : AbstractUIEvent;
public sealed class ChangeAvatarEvent : AbstractUIEvent;
public sealed class ShopChestEvent : AbstractUIEvent;
public sealed class BackToShopEntryEvent : AbstractUIEvent;

/// <summary>
/// Fill a new instance before raising it, since listeners run inside TriggerEvent and see only what
/// is set by then. A raise without an instance delivers one shared object, with no product, no
/// callbacks and false; a listener that wrote to it would change what later raises deliver.
/// </summary>
public sealed class BuyIAPEvent : AbstractUIEvent
{
    public string? ProductShopId { get; set; }
    public Action? AfterPurchaseBeforeReward { get; set; }
    public Action? AfterPurchaseAfterReward { get; set; }
    public bool ReturnToPreviousState { get; set; }
}

public sealed class StartCareerRaceWindowEvent : AbstractUIEvent;
public sealed class StartLadderRaceWindowEvent : AbstractUIEvent;
public sealed class StartSeriesRaceWindowEvent : AbstractUIEvent;
public sealed class StartDailyRaceWindowEvent : AbstractUIEvent;
public sealed class StartTournamentRaceWindowEvent : AbstractUIEvent;
public sealed class StartZorereRadu2021RaceWindowEvent : AbstractUIEvent;
public sealed class HideStartRaceWindowEvent : AbstractUIEvent;
public sealed class PromoCodeWindowEvent : AbstractUIEvent;
public sealed class SaleBannerEvent : AbstractUIEvent;
public sealed class RouletteBannerEvent : AbstractUIEvent;
public sealed class RouletteEvent : AbstractUIEvent;
public sealed class RouletteChallengesEvent : AbstractUIEvent;
public sealed class RouletteBuyChips : AbstractUIEvent;

public sealed class LoyaltyRewardDetailsEvent : AbstractUIEvent
{
    /// <summary>
    /// Stays false unless the raiser sets it, also in a raise without an instance.
    /// </summary>
    public bool IsGoldChest;
}

public sealed class FinishNewCarPreviewEvent : AbstractUIEvent;
