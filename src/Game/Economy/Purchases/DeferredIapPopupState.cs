using Drayline.UI;
using Drayline.UI.Dialogs;
using Velmora.Services.Store;

namespace Drayline.Core.States;

/// <summary>Shows the purchases that ended while nobody waited for them.</summary>
public sealed class DeferredIapPopupState() : PopupState("DeferredIapPopupState")
{
    protected override async Task Show()
    {
        if (Services.ServiceContainer.TryResolve<IStoreService>() is not { } store)
            return;
        // A truck for another garage sets that one up and so ends this state: each entry goes before it is shown, and the rest waits.
        while (IsCurrent && store.DeferredInApps is [var contents, ..])
        {
            store.DeferredInApps.RemoveAt(0);
            await new RewardOpener(Managers.Windows)
                .Open(contents, showHomeMenu: false, goToMainMenu: false, changeClientModel: false, selectNewTruck: true).SuppressThrow();
            if (contents.Trucks is { Count: > 0 })
                return;
        }
        while (IsCurrent && store.DeferredFailedInApps is [var title, ..])
        {
            store.DeferredFailedInApps.RemoveAt(0);
            await Managers.Dialogs.ShowCharacterMessageWindow(new PurchaseNotFinishedWithParam(title));
        }
    }
}
