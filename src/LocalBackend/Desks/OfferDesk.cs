/*
 * Runs the rotating offers, the safe that fills with gold, and the granting of purchases. Renew
 * drops expired offers and brings the next ones, FillSafe adds gold to an active safe, and Grant
 * turns a valid receipt into goods. Player.LastOffer keeps the place in the rotation, and
 * Player.Purchases keeps what each transaction brought.
 */
using Drayline.Config;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;
using Drayline.StandIns;

namespace Drayline.LocalBackend.Desks;

/// <summary>What is sold for real money: offers that come and go, the safe, and products of the shop.</summary>
static class OfferDesk
{
    const int MaxTransactionLength = 64;

    public static void Open(OperationTable table)
    {
        table["profile_offer_shown"] = (visit, ask) => MarkShown(visit, ask.Text("OfferId"));
        table["profile_iap_complete"] = (visit, ask) => Grant(visit, ask.Text("ShopId"), ask.Text("TransactionId"), ask.Text("Receipt"));
    }

    /// <summary>One offer after the other; those that share a banner come together.</summary>
    public static void Renew(Visit visit)
    {
        var profile = visit.Profile;
        profile.Offers.RemoveAll(offer => visit.IsReached(offer.Expire));
        if (!Career.IsTaught(visit))
            return;
        profile.Safe.IsActive = true;
        if (profile.Offers.Count > 0)
            return;

        var rows = visit.Rows.IAP.FindAll(row => !string.IsNullOrEmpty(row.OfferId));
        // An unknown LastOffer gives index -1 and so the first row. After the last of three rows,
        // (2 + 1) % 3 leads back to the first.
        var next = rows[(rows.FindIndex(row => row.OfferId == visit.Player.LastOffer) + 1) % rows.Count];
        foreach (var row in rows.Where(row => visit.Economy.ShareBanner(next.OfferId, row.OfferId)))
        {
            // With several rows under one banner, the last of them stays here, and the next search
            // starts behind it.
            visit.Player.LastOffer = row.OfferId;
            profile.Offers.Add(new OfferServerData
            {
                OfferID = row.OfferId,
                ID = row.ID,
                BannerShow = true,
                Appearance = 1,
                Expire = visit.Now + visit.Settings.Offers.Seconds,
                Prefab = "",
            });
        }
    }

    public static void FillSafe(Visit visit)
    {
        ref var safe = ref visit.Profile.Safe;
        if (!safe.IsActive)
            return;
        // The gold stops at Max: 95 with 10 more and a Max of 100 gives 100.
        safe.Current = Math.Min(safe.Current + visit.Settings.Safe.GoldPerWin, safe.Max);
        safe.CanBuy = safe.Current >= visit.Settings.Safe.BuyFrom;
    }

    static Profile MarkShown(Visit visit, string offerId)
    {
        var offers = visit.Profile.Offers;
        for (var i = 0; i < offers.Count; i++)
        {
            if (offers[i].OfferID == offerId)
                offers[i] = offers[i] with { BannerShow = false };
        }
        return visit.Profile;
    }

    /// <summary>
    /// A transaction already recorded is answered with what it brought then, before anything is
    /// given or taken from the safe.
    /// </summary>
    static Gain Grant(Visit visit, string productId, string transaction, string receipt)
    {
        // The shop may report a purchase again after a crash.
        if (visit.Player.Purchases.TryGetValue(transaction, out var granted))
            return new Gain(visit.Profile, granted);
        var row = visit.Rows.IAP.Find(row => row.ID == productId) ?? throw EconomyBook.Missing("IAP", productId);
        if (!visit.Parts.Options.AcceptsStandIns || transaction.Length is 0 or > MaxTransactionLength
            || !LocalShop.IsReceiptFor(productId, transaction, receipt))
            throw Refusal.OutOfStep("the receipt is not valid");

        var contents = new ChestContains { Silver = row.Silver, Gold = row.Gold, Items = [.. row.SlotPart ?? []] };
        if (!string.IsNullOrEmpty(row.ConfigKey))
            contents.Trucks.Add(GarageDesk.NewTruck(row.ConfigKey, row.PrefabName, row.Stars));
        // EmptySafe refuses a safe that cannot be bought yet. That happens before the profile is
        // changed, so nothing is half granted.
        if (productId == visit.Profile.Safe.IapID)
            contents.Gold += EmptySafe(visit);
        if (visit.Rows.TrucksData.Exists(truck => truck.isHighStakesBoss && truck.ConfigKey == row.ConfigKey))
            visit.Player.Rematches++;

        visit.Profile.Offers.RemoveAll(offer => offer.ID == productId);
        visit.Profile.InAppTransactionIds = [.. visit.Profile.InAppTransactionIds, transaction];
        // This record is what the check at the top looks for when the same purchase is reported
        // again.
        visit.Player.Purchases[transaction] = Purse.Give(visit, contents);
        // Comes last, when the rematch is counted and the goods are given.
        DailyRaceDesk.RenewBosses(visit);
        return new Gain(visit.Profile, contents);
    }

    static int EmptySafe(Visit visit)
    {
        ref var safe = ref visit.Profile.Safe;
        if (!safe.CanBuy)
            throw Refusal.OutOfStep("the safe is still too empty");
        var gold = safe.Current;
        (safe.Current, safe.CanBuy) = (0, false);
        return gold;
    }
}
