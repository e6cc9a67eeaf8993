/*
 * Turns the events of the garage menu into condition types, which the garage graph names to say
 * what opens a way. An empty class is enough where the event alone decides, as the base class is
 * told the event type. Where the next screen needs data, _OnEvent runs the base handling and then
 * copies the data to DraylineBlackboard, because the graph itself passes nothing to a state.
 */
using Drayline.Core.Events;

namespace Drayline.Core.States;

// The ways between the screens of the garage. Some hand over what their event carries.

public sealed class ShowHomeMenuCondition : Condition<ShowHomeMenuEvent>;
public sealed class ShowTruckInspectionCondition : Condition<ShowTruckInspectionEvent>;
public sealed class ShowTruckSelectionCondition : Condition<ShowTruckSelectionEvent>;
public sealed class ChangeGarageInstanceCondition : Condition<ChangeGarageInstanceEvent>;
public sealed class ShowChallengeCondition : Condition<ShowChallengeEvent>;
public sealed class DailyRewardCondition : Condition<DailyRewardEvent>;
public sealed class ShowInventoryCondition : Condition<ShowInventoryEvent>;
public sealed class ShowPaintsCondition : Condition<ShowPaintsEvent>;
public sealed class SettingsCondition : Condition<SettingsEvent>;
public sealed class LanguageSelectCondition : Condition<LanguageSelectEvent>;
public sealed class ProfileCondition : Condition<ProfileLocalEvent>;
public sealed class ChangeAvatarCondition : Condition<ChangeAvatarEvent>;
public sealed class PromoCodeWindowCondition : Condition<PromoCodeWindowEvent>;
public sealed class RouletteCondition : Condition<RouletteEvent>;
public sealed class RouletteBannerCondition : Condition<RouletteBannerEvent>;
public sealed class RouletteChallengesCondition : Condition<RouletteChallengesEvent>;
public sealed class RouletteBuyChipsCondition : Condition<RouletteBuyChips>;
public sealed class OpenSafePopupCondition : Condition<OpenSafePopupEvent>;
public sealed class SaleBannerCondition : Condition<SaleBannerEvent>;
public sealed class FinishNewCarPreviewCondition : Condition<FinishNewCarPreviewEvent>;

/// <summary>
/// The blackboard holds one truck at a time, so each request replaces the model of the one before.
/// </summary>
public sealed class ShowNewCarPreviewCondition : Condition<ShowNewCarPreviewEvent>
{
    protected override void _OnEvent(ShowNewCarPreviewEvent gameEvent)
    {
        base._OnEvent(gameEvent);
        DraylineBlackboard.PreviewCarModel = gameEvent.CarModel;
    }
}

/// <summary>
/// Keeps which chest was asked about: true means the gold one.
/// </summary>
public sealed class LoyaltyReawardDetailsCondition : Condition<LoyaltyRewardDetailsEvent>
{
    protected override void _OnEvent(LoyaltyRewardDetailsEvent gameEvent)
    {
        base._OnEvent(gameEvent);
        DraylineBlackboard.IsLoyaltyRewardGoldChest = gameEvent.IsGoldChest;
    }
}

public sealed class MailWindowCondition : Condition<MailWindowEvent>
{
    protected override void _OnEvent(MailWindowEvent gameEvent)
    {
        base._OnEvent(gameEvent);
        // Both values are overwritten by every event, so nothing of an earlier request lingers.
        // That matters because the graph lets this window be asked for again while it is open,
        // with another letter.
        DraylineBlackboard.LetterToShow = gameEvent.LetterToShow;
        DraylineBlackboard.LettersForceReturnToHome = gameEvent.ForceReturnToHome;
    }
}
