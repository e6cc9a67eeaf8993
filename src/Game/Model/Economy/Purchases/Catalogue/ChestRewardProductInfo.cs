using Drayline.Profiles;

namespace Velmora.Services.Store;

/// <summary>A product of which only the backend knows what it brings.</summary>
public sealed class ChestRewardProductInfo(string productId, string shopId, bool isConsumable) : ProductInfo(productId, shopId, isConsumable)
{
    /// <summary>What the latest purchase brought.</summary>
    public ChestContains? ChestRewardContainer { get; set; }
}
