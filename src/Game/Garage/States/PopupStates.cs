namespace Drayline.Core.States;

// Each interrupts the home screen once, and finishes when the player is done with it.

public abstract class ComingPopupState(string name) : ComingStepState(name)
{
    protected override void _OnEnterInternal()
    {
        Managers.Player.HaveSeenPopupInCurrentGarageSession.Value = true;
        base._OnEnterInternal();
    }
}

public sealed class NewRankPopupState() : ComingPopupState("NewRankPopupState");
public sealed class AvailableUpgradePopupState() : ComingPopupState("AvailableUpgradePopupState");
public sealed class ImportantMessagePopupState() : ComingPopupState("ImportantMessagePopupState");
public sealed class DeferredIapPopupState() : ComingPopupState("DeferredIapPopupState");
public sealed class OpenSafeSuggestionPopupState() : ComingPopupState("OpenSafeSuggestionPopupState");
public sealed class OfferPopupState() : ComingPopupState("OfferPopupState");
public sealed class SalePopupState() : ComingPopupState("SalePopupState");
public sealed class RoulettePopupState() : ComingPopupState("RoulettePopupState");
public sealed class RateSuggestionPopupState() : ComingPopupState("RateSuggestionPopupState");
