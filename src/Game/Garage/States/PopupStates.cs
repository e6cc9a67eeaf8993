using Drayline.UI;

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

/// <summary>Pays and shows the next rank. Several that wait come one after the other.</summary>
public sealed class NewRankPopupState() : AbstractGarageState("NewRankPopupState")
{
    protected override void _OnEnterInternal()
    {
        Managers.Player.HaveSeenPopupInCurrentGarageSession.Value = true;
        base._OnEnterInternal();
        _Show().Run();
    }

    /// <summary>What could not be paid now is asked for again at the next visit, not at once and for ever.</summary>
    async Task _Show()
    {
        DraylineBlackboard.HasRankRewardFailed = !await Managers.Player.NewRankModel.GetNewRank().SuppressThrow();
        if (IsCurrent)
            Finish();
    }
}

public sealed class AvailableUpgradePopupState() : ComingPopupState("AvailableUpgradePopupState");
public sealed class ImportantMessagePopupState() : ComingPopupState("ImportantMessagePopupState");
public sealed class DeferredIapPopupState() : ComingPopupState("DeferredIapPopupState");
public sealed class OpenSafeSuggestionPopupState() : ComingPopupState("OpenSafeSuggestionPopupState");
public sealed class OfferPopupState() : ComingPopupState("OfferPopupState");
public sealed class SalePopupState() : ComingPopupState("SalePopupState");
public sealed class RoulettePopupState() : ComingPopupState("RoulettePopupState");
public sealed class RateSuggestionPopupState() : ComingPopupState("RateSuggestionPopupState");
