namespace Drayline.StandIns;

/// <summary>Stands in for an app shop where there is none: its receipts cost nothing and hold only for the game's own backend.</summary>
public static class LocalShop
{
    public static string ReceiptFor(string productId, string transactionId) => $"local-shop/{productId}/{transactionId}";

    public static bool IsReceiptFor(string productId, string transactionId, string receipt) => receipt == ReceiptFor(productId, transactionId);
}
