using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.Server;
using Drayline.UI;

namespace Drayline.Core.Events;

// Each opens a screen or reports an action there. Screens never open each other: they raise one of these through
// MenuEventHelper, and the condition of the target's state does the rest.

public sealed class ShowHomeMenuEvent : AbstractUIEvent;
public sealed class ShowTruckInspectionEvent : AbstractUIEvent;
public sealed class ShowTruckSelectionEvent : AbstractUIEvent;
public sealed class ChangeGarageInstanceEvent : AbstractUIEvent;
public sealed class DailyRewardEvent : AbstractUIEvent;

public sealed class ShowUpgradesEvent(CarComponentTypeEnum? carComponentType) : AbstractUIEvent
{
    public ShowUpgradesEvent() : this(null) { }

    /// <summary>The component to show first.</summary>
    public CarComponentTypeEnum? CarComponentType { get; } = carComponentType;
}

public sealed class BuyUpgradeEvent : AbstractUIEvent
{
    public TruckServerData? TruckServerData { get; init; }
    public CarComponentModel? ComponentModel { get; init; }
    public int LevelToBuy { get; init; }
    public bool ForGold { get; init; }

    /// <summary>Told once, however the purchase ends.</summary>
    public Action<StoreManagerStatus>? AfterUpgrade { get; init; }
}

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

public sealed class OpenChestEvent : AbstractUIEvent
{
    public ChestEnum ChestToOpen { get; set; }
}

public sealed class BuyIAPEvent : AbstractUIEvent
{
    public string? ProductShopId { get; set; }
    public Action? AfterPurchaseBeforeReward { get; set; }
    public Action? AfterPurchaseAfterReward { get; set; }
    public bool ReturnToPreviousState { get; set; }
}

public sealed class ShowPlayerInfoEvent : AbstractUIEvent
{
    public DailyTournamentPlayer? DailyTournamentPlayer;
}

/// <summary>Opens the race map, where wanted at a mode and tier.</summary>
public sealed class RaceSelectionEvent : AbstractUIEvent
{
    public LevelTypeEnum LevelType { get; set; }
    public CarTierEnum TierToSelect { get; set; }
}

public sealed class StartCareerRaceWindowEvent : AbstractUIEvent;
public sealed class StartLadderRaceWindowEvent : AbstractUIEvent;
public sealed class StartSeriesRaceWindowEvent : AbstractUIEvent;
public sealed class StartDailyRaceWindowEvent : AbstractUIEvent;
public sealed class StartTournamentRaceWindowEvent : AbstractUIEvent;
public sealed class StartZorereRadu2021RaceWindowEvent : AbstractUIEvent;
public sealed class HideStartRaceWindowEvent : AbstractUIEvent;
public sealed class PromoCodeWindowEvent : AbstractUIEvent;

public sealed class MailWindowEvent : AbstractUIEvent
{
    /// <summary>None opens the first.</summary>
    public ILetter? LetterToShow { get; set; }

    /// <summary>The way back leads to the home screen, wherever the mail was opened.</summary>
    public bool ForceReturnToHome { get; set; }
}

public sealed class SpecialDeliveryEvent : AbstractUIEvent
{
    public IDeliveryPurchasesHandler? PurchasesHandler { get; set; }

    /// <summary>Terms that stand before and after the remaining time.</summary>
    public string TimerPrefix { get; set; } = "";
    public string TimerPostfix { get; set; } = "";
}

public sealed class SaleBannerEvent : AbstractUIEvent;
public sealed class RouletteBannerEvent : AbstractUIEvent;
public sealed class RouletteEvent : AbstractUIEvent;
public sealed class RouletteChallengesEvent : AbstractUIEvent;
public sealed class RouletteBuyChips : AbstractUIEvent;

public sealed class LoyaltyRewardDetailsEvent : AbstractUIEvent
{
    public bool IsGoldChest;
}

public sealed class ShowNewCarPreviewEvent : AbstractUIEvent
{
    public CarModel? CarModel;
}

public sealed class FinishNewCarPreviewEvent : AbstractUIEvent;

public sealed class ClaimArrivedTruckEvent : AbstractUIEvent
{
    public CarModel? Data;
}

public sealed class ClaimArrivedUpgradeEvent : AbstractUIEvent
{
    public (CarModel? Car, CarComponentTypeEnum Component) Data;
}
