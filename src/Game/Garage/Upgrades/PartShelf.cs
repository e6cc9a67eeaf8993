using Drayline.Profiles;

namespace Drayline.MVVM.Models;

/// <summary>The answers that bring or take parts do not repeat the whole shelf, so it is kept in order here.</summary>
public static class PartShelf
{
    /// <param name="by">How many of each have come; below 0 they have gone.</param>
    public static void Change(IEnumerable<string> itemIds, int by)
    {
        var player = Managers.Player;
        var shelf = player.InventoryItemModels;
        foreach (var id in itemIds)
        {
            if (shelf.FirstOrDefault(model => model.ItemForProfileServerData?.ItemId == id) is { } known)
            {
                known.ItemForProfileServerData!.Count += by;
                shelf[shelf.IndexOf(known)] = known;
            }
            else if (by > 0)
            {
                var record = new ItemForProfileServerData { ItemId = id, Count = by };
                // The profile has to know it too: the next change of the shelf is read from there.
                Managers.Profiles.Current?.Items.Add(record);
                var added = new InventoryItemModel(record);
                added.ApplyConfig(ConfigManager.Config, ConfigManager.AdditionalConfig);
                shelf.Add(added);
            }
        }
        player.InvokeServerProfileChangesApplied();
    }
}
