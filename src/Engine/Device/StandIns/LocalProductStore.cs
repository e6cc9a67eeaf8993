namespace Velmora.Engine.Device.StandIns;

/// <summary>A shop on this computer. Nothing costs real money here.</summary>
/// <param name="offer">Title, text and price of a product; null for one that is not sold.</param>
/// <param name="receipt">Makes a receipt that the game's own backend accepts, from a product and a transaction.</param>
/// <param name="owner">Who buys, as a word. Nobody else gets what is bought here.</param>
public sealed class LocalProductStore(Func<string, StoreProduct?> offer, Func<string, string, string> receipt, string owner) : IProductStore
{
    /// <summary>
    /// Holds a line for each purchase: its transaction, a slash, its owner, a space, its product. Lines from before there were owners
    /// lack the slash and what follows it; they belong to whoever plays.
    /// </summary>
    const string UnconfirmedKey = "LocalProductStore.Unconfirmed";

    IReadOnlyList<StoreProduct> products = [];
    bool isAsking;

    public bool CanMakePurchases { get; set; } = true;

    /// <summary>Asks whether the player takes the product. Without one, every purchase is taken.</summary>
    public Func<StoreProduct, Task<bool>>? PaymentSheet { get; init; }

    /// <summary>Set: the shop does not start, for this reason.</summary>
    public string? FailReason { get; set; }

    /// <summary>Set: the next purchases fail like this.</summary>
    public StoreFailure? NextFailure { get; set; }

    /// <summary>Above 0: a purchase waits so long for somebody's approval before it succeeds or fails.</summary>
    public double ApprovalSeconds { get; set; }

    public event Action<StorePurchase>? Purchased;
    public event Action<string, StoreFailure>? Failed;
    public event Action<string>? Deferred;

    /// <summary>The lines of all players. They are on the disk, so that a purchase outlives a crash.</summary>
    static IEnumerable<string> Lines
    {
        get => (Platform.Store.Read(UnconfirmedKey) ?? "").Split('\n').Where(static line => line.Contains(' '));
        set
        {
            Platform.Store.Write(UnconfirmedKey, string.Join('\n', value));
            Platform.Store.Flush();
        }
    }

    IEnumerable<StorePurchase> Unconfirmed => Lines.Select(Read).OfType<StorePurchase>();

    /// <summary>Null when it belongs to somebody else.</summary>
    StorePurchase? Read(string line)
    {
        var end = line.IndexOf(' ');
        var (transaction, product) = (line[..end].Split('/', 2), line[(end + 1)..]);
        return transaction is [_] || transaction[1] == owner ? new StorePurchase(product, transaction[0], receipt(product, transaction[0])) : null;
    }

    public async Task<IReadOnlyList<StoreProduct>?> Start(IReadOnlyCollection<string> productIds)
    {
        await Platform.Loop.NextFrame();
        if (FailReason != null)
            return null;
        products = [.. productIds.Select(offer).OfType<StoreProduct>()];
        foreach (var purchase in Unconfirmed)
            Platform.Loop.Post(() => Purchased?.Invoke(purchase));
        return products;
    }

    public async void Buy(string productId)
    {
        if (await Ask(productId) is { } refusal)
        {
            Failed?.Invoke(productId, refusal);
            return;
        }

        var failure = NextFailure;
        var transaction = Guid.NewGuid().ToString("N");
        var purchase = new StorePurchase(productId, transaction, receipt(productId, transaction));
        if (failure is null)
            Lines = Lines.Append($"{transaction}/{owner} {productId}");
        if (ApprovalSeconds > 0)
        {
            Deferred?.Invoke(productId);
            await Platform.Loop.Delay(ApprovalSeconds, Platform.Clock.RealTime);
        }
        if (failure is { } reason)
            Failed?.Invoke(productId, reason);
        else
            Purchased?.Invoke(purchase);
    }

    public void Confirm(StorePurchase purchase) => Lines = Lines.Where(line => Read(line) != purchase);

    /// <returns>Why nothing is bought; null when the player takes the product.</returns>
    async Task<StoreFailure?> Ask(string productId)
    {
        if (products.FirstOrDefault(product => product.Id == productId && product.IsAvailable) is not { } wanted)
            return StoreFailure.ProductUnavailable;
        if (isAsking || Unconfirmed.Any(purchase => purchase.ProductId == productId))
            return StoreFailure.ExistingPurchasePending;
        isAsking = true;
        try
        {
            return PaymentSheet is null || await PaymentSheet(wanted) ? null : StoreFailure.UserCancelled;
        }
        catch (Exception error)
        {
            Log.Error(error, "The payment sheet could not be shown");
            return StoreFailure.Unknown;
        }
        finally
        {
            isAsking = false;
        }
    }
}
