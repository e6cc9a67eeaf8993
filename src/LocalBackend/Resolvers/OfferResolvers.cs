/*
 * Keeps the store of a player current and hands out what was bought. Renew sets the safe, drops
 * offers that have ended or no longer suit, and asks MakeNextOffer for new ones when none are
 * left. Grant checks a purchase, gives its contents, notes the transaction and then calls Renew,
 * so that the store matches the changed garage. LastOffer and EndedOffers on the player decide
 * what comes next.
 */
using Drayline.Config;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;
using Drayline.StandIns;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>What the store sells: offers that come and go, the safe, and products of the shop.</summary>
static class OfferResolvers
{
    const int MaxTransactionLength = 64;

    public static void Register(OperationTable table)
    {
        table["profile_offer_shown"] = (context, args) => MarkShown(context, args.Text("OfferId"));
        table["profile_iap_complete"] = (context, args) => Grant(context, args.Text("ShopId"), args.Text("TransactionId"), args.Text("Receipt"));
    }

    /// <summary>
    /// The order matters: old offers have to go before the list is tested for being empty, or the
    /// next one would not appear until a later call.
    /// </summary>
    public static void Renew(RequestContext context)
    {
        var profile = context.Profile;
        profile.AcceptsLocalReceipts = context.Services.Options.AcceptsStandIns;
        var isOpen = profile.AcceptsLocalReceipts && Career.IsTaught(context);
        // The safe opens once the lessons are over and then stays open for as long as local
        // receipts are accepted.
        profile.Safe.IsActive = profile.AcceptsLocalReceipts && (isOpen || profile.Safe.IsActive);
        SetSafe(context, profile.Safe.Current);

        // FindAll returns a list of its own, so End can remove offers from the profile while this
        // loop runs.
        foreach (var offer in profile.Offers.FindAll(offer => context.IsReached(offer.Expire)))
            End(context, offer.ID);
        // An offer dropped here is not noted as ended, unlike one that ran out, so it may return
        // when it suits again.
        profile.Offers.RemoveAll(offer => !context.Rows.IAP.Exists(row => row.ID == offer.ID && Suits(context, row)));
        if (isOpen && profile.Offers.Count == 0)
            MakeNextOffer(context);
    }

    /// <summary>
    /// A safe that is not active collects nothing.
    /// </summary>
    public static void FillSafe(RequestContext context)
    {
        if (context.Profile.Safe.IsActive)
            SetSafe(context, context.Profile.Safe.Current + context.Settings.Safe.GoldPerWin);
    }

    /// <summary>The size comes from the settings each time, so that it holds for saved games too.</summary>
    static void SetSafe(RequestContext context, int gold)
    {
        // The reference makes the lines below write to the safe of the profile itself.
        ref var safe = ref context.Profile.Safe;
        safe.Max = context.Settings.Safe.Max;
        // With a size of 500, 480 and a win of 50 give 500, not 530, and the safe can be bought.
        // If the size in the settings grows, a full safe stops being full.
        safe.Current = Math.Min(gold, safe.Max);
        safe.CanBuy = safe.Current == safe.Max;
    }

    /// <summary>The starter pack first, then one truck after the other; those that share a banner come together.</summary>
    static void MakeNextOffer(RequestContext context)
    {
        var rows = context.Rows.IAP.FindAll(row => !string.IsNullOrEmpty(row.OfferId));
        // An unknown last offer gives -1 and so a start at 0. With rows A, B, C and B as the last,
        // the search begins at 2 and goes C, A, B.
        var after = rows.FindIndex(row => row.OfferId == context.Player.LastOffer) + 1;
        var suitable = rows.Skip(after).Concat(rows.Take(after)).Where(row => Suits(context, row)).ToList();
        // An offer without a truck goes first wherever it stands in that order; otherwise the
        // first suitable one is taken.
        if ((suitable.Find(row => row.Truck is null) ?? suitable.FirstOrDefault()) is not { } next)
            return;
        foreach (var row in rows.Where(row => suitable.Contains(row) && context.Economy.ShareBanner(next.OfferId, row.OfferId)))
        {
            // Ends on the last row added, so the next search starts behind the whole group.
            context.Player.LastOffer = row.OfferId;
            context.Profile.Offers.Add(new OfferServerData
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

    /// <summary>A truck of an open tier that the player lacks; any other offer only once.</summary>
    static bool Suits(RequestContext context, IAPServerData row) => row.Truck is null
        ? !context.Player.EndedOffers.Contains(row.ID)
        : context.Rows.FindTruck(row.ConfigKey) is { } truck && Career.IsOpen(context, truck.Tier)
            && !context.Profile.Trucks.Exists(own => own.ConfigKey == row.ConfigKey);

    /// <summary>
    /// The product is noted as ended only if an offer for it was running. Buying it without one
    /// leaves it free to be offered later.
    /// </summary>
    static void End(RequestContext context, string? productId)
    {
        if (context.Profile.Offers.RemoveAll(offer => offer.ID == productId) > 0 && productId is not null)
            context.Player.EndedOffers.Add(productId);
    }

    static Profile MarkShown(RequestContext context, string offerId)
    {
        var offers = context.Profile.Offers;
        for (var i = 0; i < offers.Count; i++)
        {
            // The changed copy has to be put back into the list by its index. An id that matches
            // no offer changes nothing.
            if (offers[i].OfferID == offerId)
                offers[i] = offers[i] with { BannerShow = false };
        }
        return context.Profile;
    }

    /// <summary>
    /// A transaction already on record is answered from Purchases before the receipt is looked at,
    /// and nothing is given a second time.
    /// </summary>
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
        // EmptySafe refuses a safe that is not full. It is called before anything is given or
        // noted, so such a purchase leaves no trace.
        if (productId == context.Profile.Safe.IapID)
            contents.Gold += EmptySafe(context);
        if (context.Rows.TrucksData.Exists(truck => truck.isHighStakesBoss && truck.ConfigKey == row.ConfigKey))
            context.Player.Rematches++;

        // The steps build on each other: the offer ends and the truck arrives first, so that Renew
        // sees both when it looks for the next offer.
        End(context, productId);
        context.Profile.InAppTransactionIds = [.. context.Profile.InAppTransactionIds, transaction];
        context.Player.Purchases[transaction] = Wallet.Give(context, contents);
        DailyRaceResolvers.RenewBosses(context);
        Renew(context);
        return new Gain(context.Profile, contents);
    }

    /// <summary>
    /// Reads the amount before setting it to 0 and leaves adding it to the contents to Grant. The
    /// safe stays active and can fill again.
    /// </summary>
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
