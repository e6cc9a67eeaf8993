/*
 * Changes the look of a truck in one operation. Customize goes through parts, paint and decals in
 * turn; each helper checks its piece, writes it to the truck and returns the cost. What the truck
 * wears already costs nothing. The costs are added up and charged once at the end.
 */
using Drayline.Config;
using Drayline.Economy;
using Drayline.LocalBackend.Graph;
using Drayline.Profiles;
using Velmora.Utils;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>Paint, parts of the look and decals: one purchase, all of it or nothing.</summary>
static class LookResolvers
{
    // Body and windows, as bits.
    const int LastDecalMask = 3;

    public static void Register(OperationTable table) => table["profile_truck_customize"] = (context, args) => Customize(context, GarageResolvers.Find(context, args), args);

    static Profile Customize(RequestContext context, TruckServerData truck, Arguments args)
    {
        var tier = context.Economy.TierOf(truck);
        var data = context.Economy.DataOf(truck);
        var cost = default(ItemCost);

        var parts = args.Records("CustomizationItems").ToArray();
        // Each type may appear once: three records of which two share a type leave 2 distinct
        // ones, and 2 is less than 3. Otherwise a variant could be paid for and replaced within
        // the same purchase.
        if (parts.DistinctBy(part => part.Text("Type")).Count() < parts.Length)
            throw Refusal.OutOfStep("a part is named twice");
        foreach (var part in parts)
        {
            // Asked inside the loop, so that a truck with fixed parts can still send an empty list
            // and change its paint or decals.
            if (!data.isCustomizable)
                throw Refusal.OutOfStep("this truck cannot be changed");
            cost += BuyPart(context, truck, tier, part.Choice<CustomizablePart>("Type"), part.Number("Index"), part.Flag("ForGold"));
        }
        if (args.Has("PaintItem"))
        {
            if (!data.isPaintable)
                throw Refusal.OutOfStep("this truck keeps its paint");
            cost += BuyPaint(context, truck, args.Record("PaintItem"));
        }
        // Runs even if nothing else changed, because the list sent replaces the one the truck has.
        cost += BuyDecals(context, truck, tier, [.. args.Records("Decals")]);
        Wallet.Charge(context, cost);
        return context.Profile;
    }

    /// <summary>
    /// The variant must exist for this prefab and the tier must be high enough, even for a part
    /// that is worn already.
    /// </summary>
    static ItemCost BuyPart(RequestContext context, TruckServerData truck, CarTierEnum tier, CustomizablePart part, int variant, bool forGold)
    {
        if (!context.Services.Variants.Has(truck.PrefabName, part, variant) || tier < CustomizationUtils.GetMinTier(part))
            throw Refusal.OutOfStep("this part cannot be changed");
        // What the truck wears already costs nothing.
        if (truck.Customizations.GetValueOrDefault(part) == variant)
            return default;
        var price = context.Economy.Looks.PartVariant(truck.PrefabName, tier, part, variant);
        // Compares two yes-or-no values: is there a gold price, and did the client mean gold. A
        // price of 20 gold with ForGold unset gives true against false and is refused.
        if (price.Gold > 0 != forGold)
            throw Refusal.OutOfStep("this part is sold for the other currency");
        truck.Customizations[part] = variant;
        return price;
    }

    static ItemCost BuyPaint(RequestContext context, TruckServerData truck, Arguments paint)
    {
        var (type, index, colour) = (paint.Choice<CarPaintTypeEnum>("Type"), paint.Number("Index"), paint.Number("Color"));
        // The same paint again is free and returns before the quest counter, so it does not count
        // as a repaint.
        if ((truck.PaintType, truck.PaintIndex, truck.PaintColor) == (type, index, colour))
            return default;
        // Paint cannot be bought for gold here; a request that asks for it is refused.
        if (!context.Economy.Looks.IsPaintOnSale(type, index) || paint.Flag("ForGold"))
            throw Refusal.OutOfStep("this paint is not for sale");
        (truck.PaintType, truck.PaintIndex, truck.PaintColor) = (type, index, colour);
        QuestResolvers.Count(context, DailyQuestType.RepaintCount);
        return context.Economy.Looks.Repaint(type, index);
    }

    /// <summary>The list is all that the truck keeps. Decals that it wears already are free, and stay even when they are broken.</summary>
    static ItemCost BuyDecals(RequestContext context, TruckServerData truck, CarTierEnum tier, Arguments[] layers)
    {
        if (layers.Length > context.Services.Trucks.MaxDecalLayerCount)
            throw Refusal.OutOfStep("there are too many decals");
        // A copy from which matches are struck out, so a worn decal pays for one layer only. If
        // the truck wears a decal once and the list has it twice, the first is free and the second
        // costs the price of the tier.
        var worn = truck.Decals.ToList();
        var cost = default(ItemCost);
        // The spread runs through the layers at once, in their order, so the cost is complete when
        // it is returned. The new list is assigned after the last layer, and a refusal on the way
        // leaves the old decals in place.
        truck.Decals = [.. layers.Select(layer =>
        {
            var decal = ReadDecal(layer);
            var known = worn.Find(other => IsSame(decal, other));
            if (known is not null)
                worn.Remove(known);
            else if (IsSound(context, decal))
                cost += context.Economy.Looks.Decal(tier);
            else
                throw Refusal.OutOfStep("there is no such decal");
            return decal;
        })];
        return cost;
    }

    /// <summary>
    /// Only reads the fields. BuyDecals passes the result to IsSound unless the truck wears the
    /// same decal already.
    /// </summary>
    static TruckDecal ReadDecal(Arguments layer) => new()
    {
        DecalTextureId = layer.Text("DecalTextureId"),
        Matrix4x4 = layer.Reals("Matrix4x4"),
        Mirrored = layer.Flag("Mirrored"),
        LayerMask = layer.Number("LayerMask"),
    };

    /// <summary>Others load these decals, too: no name that leads out of the folder, no number that breaks the picture.</summary>
    public static bool IsSound(RequestContext context, TruckDecal decal) => context.Services.Decals.Contains(decal.DecalTextureId)
        && DecalRules.IsPose(decal.Matrix4x4) && decal.LayerMask is >= 1 and <= LastDecalMask;

    /// <summary>
    /// The matrix must match number for number. A decal moved by the smallest amount counts as a
    /// new one, is checked by IsSound and has to be paid for.
    /// </summary>
    static bool IsSame(TruckDecal one, TruckDecal other) => one.DecalTextureId == other.DecalTextureId && one.Mirrored == other.Mirrored
        && one.LayerMask == other.LayerMask && one.Matrix4x4.AsSpan().SequenceEqual(other.Matrix4x4);
}
