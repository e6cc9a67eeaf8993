/*
 * Pairs an item ID with a count for a request; null members are left out.
 */
namespace Drayline.Server;

public sealed class ItemInput : BackendInputBase
{
    public string? ItemId;
    public int? Count;
}
