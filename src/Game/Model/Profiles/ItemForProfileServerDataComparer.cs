/*
 * Treats two items as equal when ItemId and Count agree, and hashes the same two values so that
 * equal items collide.
 */
namespace Drayline.Profiles.Helpers;

public sealed class ItemForProfileServerDataComparer : IEqualityComparer<ItemForProfileServerData>
{
    public bool Equals(ItemForProfileServerData? x, ItemForProfileServerData? y) =>
        ReferenceEquals(x, y) || x is not null && y is not null && x.ItemId == y.ItemId && x.Count == y.Count;

    public int GetHashCode(ItemForProfileServerData obj) => (obj.ItemId?.GetHashCode() ?? 0) ^ obj.Count;
}
