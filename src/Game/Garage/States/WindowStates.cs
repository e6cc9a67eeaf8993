using Drayline.UI.Windows;

namespace Drayline.Core.States;

// States that show one window each.

public sealed class SettingsState()
    : AbstractGarageState<SettingsWindow>("Settings Window", TopPanelState.BackButton, isPreviousState: true);

public sealed class LanguageSelectState()
    : AbstractGarageState<LanguageSelectWindow>("Language Select Window", TopPanelState.BackButton, isPreviousState: true);

public sealed class GetMoreFuelState()
    : AbstractGarageState<NotEnoughFuelWindow>("Get More Fuel", TopPanelState.BackButtonFuelBarFinanceBar, isPreviousState: true)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        _SetFuelBar(isHere: true);
    }

    protected override void _OnExitInternal()
    {
        _SetFuelBar(isHere: false);
        base._OnExitInternal();
    }

    // The bar shows how long the next fuel takes, and no button that leads here.
    static void _SetFuelBar(bool isHere)
    {
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        topPanel.IsFuelReserveTimerVisible = isHere;
        topPanel.IsFuelReserveEnabled = !isHere;
    }
}

public sealed class LocalProfileState()
    : AbstractGarageState<LocalProfileWindow>("Profile Local Window", TopPanelState.BackButton, isPreviousState: true);

public sealed class TruckSelectionState()
    : AbstractGarageState<GarageCollectionWindow>("Truck Selection", TopPanelState.BackButtonFinanceBar);

// Their windows do not exist yet.

public sealed class ChallengeMenuState() : ComingState("Challenge Menu");
public sealed class ChangeAvatarState() : ComingState("Change Avatar Window", isPreviousState: true);
public sealed class DailyRewardState() : ComingState("DailyRewardState");
public sealed class GetMoreChipsState() : ComingState("Get More Chips", isPreviousState: true);
public sealed class InventoryMenuState() : ComingState("Inventory Menu");
public sealed class LoyaltyRewardDetailsState() : ComingState("LoyaltyRewardDetailsWindow", isPreviousState: true);
public sealed class MailWindowState() : ComingState("MailWindowState", isPreviousState: true);
public sealed class PaintsMenuState() : ComingState("Paints Menu");
public sealed class PromoCodeWindowState() : ComingState("PromoCodeWindow", isPreviousState: true);
public sealed class RouletteBannerWindowState() : ComingState("RouletteBannerWindow", isPreviousState: true);
public sealed class RouletteChallengesWindowState() : ComingState("RouletteChallenges", isPreviousState: true);
public sealed class RouletteWindowState() : ComingState("RouletteWindow", isPreviousState: true);
public sealed class TournamentFinishedMenuState() : ComingState("Tournament Finished Menu");
