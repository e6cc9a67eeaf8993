using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;
using Drayline.StandIns;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>What is sold for real money: offers that come and go, the safe, and products of the shop.</summary>
static class OfferResolvers
{
    const int MaxTransactionLength = 64;

    public static void Register(OperationTable table)
    {
        table["profile_offer_shown"] = (context, args) => MarkShown(context, args.Text("OfferId"));
        table["profile_iap_complete"] = (context, args) => Grant(context, args.Text("ShopId"), args.Text("TransactionId"), args.Text("Receipt"));
    }

    /// <summary>One offer after the other; those that share a banner come together.</summary>
    public static void Renew(RequestContext context)
    {
        var profile = context.Profile;
        profile.Offers.RemoveAll(offer => context.IsReached(offer.Expire));
        if (!Career.IsTaught(context))
            return;
        profile.Safe.IsActive = true;
        if (profile.Offers.Count > 0)
            return;

        var rows = context.Rows.IAP.FindAll(row => !string.IsNullOrEmpty(row.OfferId));
        var next = rows[(rows.FindIndex(row => row.OfferId == context.Player.LastOffer) + 1) % rows.Count];
        foreach (var row in rows.Where(row => context.Economy.ShareBanner(next.OfferId, row.OfferId)))
        {
            context.Player.LastOffer = row.OfferId;
            profile.Offers.Add(new OfferServerData
            {
                OfferID = row.OfferId,
                ID = row.ID,
                BannerShow = true,
                Appearance = 1,
                Expire = context.Now + context.Settings.Offers.Seconds,
                Prefab = "",
            });
        }
    }

    public static void FillSafe(RequestContext context)
    {
        ref var safe = ref context.Profile.Safe;
        if (!safe.IsActive)
            return;
        safe.Current = Math.Min(safe.Current + context.Settings.Safe.GoldPerWin, safe.Max);
        safe.CanBuy = safe.Current >= context.Settings.Safe.BuyFrom;
    }

    static Profile MarkShown(RequestContext context, string offerId)
    {
        var offers = context.Profile.Offers;
        for (var i = 0; i < offers.Count; i++)
        {
            if (offers[i].OfferID == offerId)
                offers[i] = offers[i] with { BannerShow = false };
        }
        return context.Profile;
    }

    static Gain Grant(RequestContext context, string productId, string transaction, string receipt)
    {
        // The shop may report a purchase again after a crash.
        if (context.Player.Purchases.TryGetValue(transaction, out var granted))
            return new Gain(context.Profile, granted);
        var row = context.Rows.IAP.Find(row => row.ID == productId) ?? throw EconomyCatalog.Missing("IAP", productId);
        if (!context.Services.Options.AcceptsStandIns || transaction.Length is 0 or > MaxTransactionLength
            || !LocalShop.IsReceiptFor(productId, transaction, receipt))
            throw Refusal.OutOfStep("the receipt is not valid");

        var contents = new ChestContains { Silver = row.Silver, Gold = row.Gold, Items = [.. row.SlotPart ?? []] };
        if (!string.IsNullOrEmpty(row.ConfigKey))
            contents.Trucks.Add(GarageResolvers.NewTruck(row.ConfigKey, row.PrefabName, row.Stars));
        if (productId == context.Profile.Safe.IapID)
            contents.Gold += EmptySafe(context);
        if (context.Rows.TrucksData.Exists(truck => truck.isHighStakesBoss && truck.ConfigKey == row.ConfigKey))
            context.Player.Rematches++;

        context.Profile.Offers.RemoveAll(offer => offer.ID == productId);
        context.Profile.InAppTransactionIds = [.. context.Profile.InAppTransactionIds, transaction];
        context.Player.Purchases[transaction] = Wallet.Give(context, contents);
        DailyRaceResolvers.RenewBosses(context);
        return new Gain(context.Profile, contents);
    }

    static int EmptySafe(RequestContext context)
    {
        ref var safe = ref context.Profile.Safe;
        if (!safe.CanBuy)
            throw Refusal.OutOfStep("the safe is still too empty");
        var gold = safe.Current;
        (safe.Current, safe.CanBuy) = (0, false);
        return gold;
    }
}
