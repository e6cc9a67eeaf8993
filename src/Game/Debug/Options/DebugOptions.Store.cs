/*
 * Opens a fake store on request and sets off purchases and refusals that no screen has asked for.
 * The two purchase actions go through Try, which looks the store up in the service container at
 * each call, the same container that OpenFakeStore hands on.
 */
using System.ComponentModel;
using Velmora.Engine.Device;
using Velmora.Services.Store;

namespace Drayline.Debugging;

// The shop as it would be where things cost money, and purchases that end while nobody waits for them.
public sealed partial class DebugOptions
{
    const string StoreCategory = "Store";

    static readonly ConsoleAnswer _noStore = ConsoleAnswer.Failure("the store has not opened yet");

    /// <summary>Until the next login.</summary>
    [Category(StoreCategory), DisplayName("Made-up Prices")]
    public ConsoleAnswer OpenFakeStore()
    {
        if (!IsSignedIn)
            return NotSignedIn;
        Store.Store.OpenFake(Services.ServiceContainer);
        return "they come in a few seconds";
    }

    [Category(StoreCategory), DisplayName("Late Purchase")]
    public ConsoleAnswer BuyWithoutWaiting() => Try(static store => store.FakeProcessPurchase());

    [Category(StoreCategory), DisplayName("Late Refusal")]
    public ConsoleAnswer FailWithoutWaiting() => Try(static store => store.FakePurchaseFailure());

    static ConsoleAnswer Try(Action<IStoreService> purchase)
    {
        // One pattern covers two cases: no store is registered, or it cannot take payments. Both
        // get the same answer, and the console stays open.
        if (Services.ServiceContainer.TryResolve<IStoreService>() is not { CanMakePayments: true } store)
            return _noStore;
        purchase(store);
        HideConsole();
        return "the home screen tells how it ended";
    }
}
