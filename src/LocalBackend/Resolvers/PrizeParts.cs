using Drayline.Profiles;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>Parts that are promised before they are given. The player's trucks may change in between, or come only later.</summary>
static class PrizeParts
{
    public static void FitToTrucks(RequestContext context)
    {
        var profile = context.Profile;
        foreach (var prize in profile.DailyQuests.Where(quest => !quest.Rewarded).Select(quest => quest.Reward).Concat(profile.HighStakes.List))
            FitToTrucks(context, prize);
    }

    /// <summary>A part that none of the trucks can use becomes the same kind of part for the selected one.</summary>
    public static ChestContains FitToTrucks(RequestContext context, ChestContains prize)
    {
        if (prize.Items.Count > 0 && (GarageResolvers.Selected(context) ?? context.Trucks.FirstOrDefault()) is { } truck)
            prize.Items = prize.Items.ConvertAll(id => Fitting(context, truck, id));
        return prize;
    }

    static string Fitting(RequestContext context, TruckServerData truck, string id)
    {
        string BrandOf(TruckServerData owned) => context.Economy.Truck(owned.ConfigKey).Brand;

        if (context.Rows.FindItem(id) is not { } part || context.Trucks.Any(owned => BrandOf(owned) == part.Brand))
            return id;
        var brand = BrandOf(truck);
        return context.Rows.Items.Find(other => other.Brand == brand && other.Component == part.Component && other.Rarity == part.Rarity)?.ItemId ?? id;
    }
}
