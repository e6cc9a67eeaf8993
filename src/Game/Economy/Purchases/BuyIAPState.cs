/*
 * Runs one purchase as a state: entering it starts an asynchronous flow that finds the product,
 * buys it under a blocking cover, opens the reward and then leaves. The product's shop id and two
 * callbacks come in through DraylineBlackboard, so they must be set before the state is entered;
 * the exit clears them. Failures are told in character messages, and the outcome picks the way out
 * in Leave. Subclasses can replace the handling of the top panel and the way out.
 */
using Drayline.Core.Events;
using Drayline.Profiles;
using Drayline.UI;
using Drayline.UI.Dialogs;
using Drayline.UI.Windows;
using Velmora.Services.Store;

namespace Drayline.Core.States;

/// <summary>Buys one product of the store, shows what it brought, and leads on however that went.</summary>
public class BuyIAPState(bool isPreviousState = true) : AbstractGarageState("Buy IAP State", isPreviousState)
{
    /// <summary>
    /// Counts the visits. A flow keeps the number it started with, so one that outlasts its visit
    /// and ends during a later one does not leave on that one's behalf.
    /// </summary>
    int _entry;

    static TopPanel TopPanel => Managers.Windows.GetWindow<TopPanel>();

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        PrepareTopPanel(TopPanel);
        // Not awaited. The flow reads the blackboard before its first await, so clearing it on
        // exit takes nothing from a purchase that is still running.
        BuyAndLeave(++_entry).RunLogged();
    }

    protected override void _OnExitInternal()
    {
        DraylineBlackboard.ProductShopId = "";
        DraylineBlackboard.AfterPurchaseBeforeReward = DraylineBlackboard.AfterPurchaseAfterReward = null;
        base._OnExitInternal();
    }

    /// <summary>Only the money stays, for the reward to fly to.</summary>
    protected virtual void PrepareTopPanel(TopPanel topPanel)
    {
        topPanel.Setup(TopPanelState.FinanceBar);
        topPanel.IsShopButtonVisible = false;
    }

    protected virtual void Leave(bool isBought)
    {
        if (!isBought || DraylineBlackboard.IsBuyIAPReturnToPreviousState)
            CommonEventsHelper.ReturnToPreviousState();
        else
            MenuEventHelper.ShowHomeMenu();
    }

    async Task BuyAndLeave(int entry)
    {
        var isBought = false;
        try
        {
            isBought = await BuyIAP(
                DraylineBlackboard.ProductShopId ?? "", DraylineBlackboard.AfterPurchaseBeforeReward, DraylineBlackboard.AfterPurchaseAfterReward);
        }
        finally
        {
            // The seller may have led elsewhere before the reward; the way back would then close that screen.
            if (IsCurrent && entry == _entry)
                Leave(isBought);
        }
    }

    async Task<bool> BuyIAP(string shopId, Action? beforeReward, Action? afterReward)
    {
        var store = Services.ServiceContainer.TryResolve<IStoreService>();
        // A missing service fails this pattern just as an unknown or empty shop id does.
        if (store?.TryGetProductByShopId<Product>(shopId) is not { } product)
        {
            _logger.LogWarning(Translation.Text("Buttons/UIStore/StoreIsUnavailable"));
            await Tell(new ErrorMessage("Buttons/UIStore/StoreIsUnavailable"));
            return false;
        }
        if (!store.CanMakePayments)
        {
            _logger.LogWarning(Translation.Text("Buttons/UIStore/PaymentImpossible", store.InitializationFailReason));
            await Tell(new ErrorMessageWithParam("Buttons/UIStore/PaymentImpossibleWithParam", store.InitializationFailReason));
            return false;
        }

        var topPanel = TopPanel;
        topPanel.SetIgnoreNextProfileChange();
        PurchaseResult result;
        // A throw yields no value and falls back to ProductUnavailable, so there is a result to
        // judge below. The cover is gone before a reward or message opens.
        using (GlobalWindowBlockerDisposable.SetBlockerWithWaiter())
            result = (await store.RequestPurchase(product.Info).SuppressThrow()).Value ?? new PurchaseResult(StoreError.ProductUnavailable);

        // The reward opens only after a success. If there was none, or showing it threw, the panel
        // still has to animate the profile change it was told to ignore.
        if (!result.IsSuccessful || !await AfterSuccessfulPurchase(product, beforeReward, afterReward).SuppressThrow())
            topPanel.PlayProfileChangedAnimation();
        if (result.Error == StoreError.WaitingForParentsApproval)
            await Tell(new PurchaseWaitingForParentsApproval());
        else if (result.Error is not (StoreError.None or StoreError.Cancelled or StoreError.StoreDisposed))
            await Tell(new PurchaseNotFinished());
        // Waiting for approval counts as bought here, so Leave may go to the home menu although no
        // reward was shown.
        return result.IsSuccessfulOrWaitingForParents;
    }

    static async Task AfterSuccessfulPurchase(Product product, Action? beforeReward, Action? afterReward)
    {
        beforeReward?.Invoke();
        // Other products take what AStore put into their info from the backend's response; without
        // such info the chest is empty.
        var contents = product switch
        {
            ProductSilver pack => new ChestContains { Silver = pack.Amount },
            ProductGold pack => new ChestContains { Gold = pack.Amount },
            _ => (product.Info as ChestRewardProductInfo)?.ChestRewardContainer ?? new ChestContains(),
        };
        // Also true for an offer when there is no GameManager, since null is not a
        // MainGarageState.
        var goToMainMenu = product is ProductOffer && GameManager.Instance?.MainStateMachine.Current is not MainGarageState;
        await new RewardOpener(Managers.Windows).Open(contents, showHomeMenu: true, goToMainMenu, changeClientModel: true, selectNewTruck: true);
        afterReward?.Invoke();
    }

    static Task Tell(Message message) => Managers.Dialogs.ShowCharacterMessageWindow(message);
}
