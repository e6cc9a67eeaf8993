namespace Velmora.Engine.Device.StandIns;

/// <summary>A shop on this computer. Nothing costs real money here.</summary>
/// <param name="offer">Title, text and price of a product; null for one that is not sold.</param>
/// <param name="receipt">Makes a receipt that the game's own backend accepts, from a product and a transaction.</param>
public sealed class LocalProductStore(Func<string, StoreProduct?> offer, Func<string, string, string> receipt) : IProductStore
{
    // What asking a shop over the network feels like, in seconds.
    const double AnswerTime = 0.5;

    readonly List<StorePurchase> unconfirmed = [];
    IReadOnlyList<StoreProduct> products = [];
    string? underWay;

    public bool CanMakePurchases { get; set; } = true;

    /// <summary>Set: the shop does not start, for this reason.</summary>
    public string? FailReason { get; set; }

    /// <summary>Set: the next purchases fail like this.</summary>
    public StoreFailure? NextFailure { get; set; }

    public event Action<StorePurchase>? Purchased;
    public event Action<string, StoreFailure>? Failed;

    public async Task<IReadOnlyList<StoreProduct>?> Start(IReadOnlyCollection<string> productIds)
    {
        await Wait();
        if (FailReason != null)
            return null;
        products = [.. productIds.Select(offer).OfType<StoreProduct>()];
        foreach (var purchase in unconfirmed.ToArray())
            Platform.Loop.Post(() => Purchased?.Invoke(purchase));
        return products;
    }

    public async void Buy(string productId)
    {
        if (underWay != null)
        {
            await Platform.Loop.NextFrame();
            Failed?.Invoke(productId, StoreFailure.ExistingPurchasePending);
            return;
        }
        underWay = productId;
        await Wait();
        underWay = null;
        var failure = NextFailure ?? (products.Any(product => product.Id == productId && product.IsAvailable) ? null : StoreFailure.ProductUnavailable);
        if (failure is { } reason)
        {
            Failed?.Invoke(productId, reason);
            return;
        }
        var transaction = Guid.NewGuid().ToString("N");
        var purchase = new StorePurchase(productId, transaction, receipt(productId, transaction));
        unconfirmed.Add(purchase);
        Purchased?.Invoke(purchase);
    }

    public void Confirm(StorePurchase purchase) => unconfirmed.Remove(purchase);

    static ValueTask Wait() => Platform.Loop.Delay(AnswerTime, Platform.Clock.RealTime);
}
