/*
 * Joins the player's record of a part, which gives the count, with its configuration row, which
 * ApplyConfig finds by item id.
 */
using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.MVVM.Models;

/// <summary>Parts of one kind on the player's shelf.</summary>
public sealed class InventoryItemModel(ItemForProfileServerData? itemForProfileServerData) : IModel
{
    static readonly ILogger _logger = LoggingService.GetLogger<InventoryItemModel>();

    public ItemConfigServerData? ItemConfigServerData { get; private set; }

    public ItemForProfileServerData? ItemForProfileServerData { get; } = itemForProfileServerData;

    /// <summary>
    /// Read from the record on each call, and 0 without one. It also caps AmountOfNew: with 2 parts
    /// and 3 matching new ids, the result is 2.
    /// </summary>
    public int Count => ItemForProfileServerData?.Count ?? 0;

    /// <summary>Those that the player has not looked at yet.</summary>
    public int AmountOfNew => ItemConfigServerData is { } row
        ? Math.Min(Count, PlayerPreferencesSingleton.Instance.NewItems.Count(id => id == row.ItemId))
        : 0;

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        if (ItemForProfileServerData is null)
            return;
        // Until a row is found AmountOfNew stays 0, as new ids are matched against the row's
        // ItemId.
        ItemConfigServerData = additionalConfig.FindItem(ItemForProfileServerData.ItemId);
        if (ItemConfigServerData is null)
            _logger.LogWarning(ItemForProfileServerData.ItemId + " is not found in server config");
    }
}
