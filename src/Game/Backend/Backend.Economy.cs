using AWS;
using Drayline.Profiles;

namespace Drayline.Server;

// Fuel, offers, letters, the roulette, promo codes and purchases.
public static partial class Backend
{
    /// <summary>A wrong or used promo code is told by the window itself; everything else goes the usual way.</summary>
    public sealed class PromocodesBackendDelegates : BackendDelegates
    {
        public bool IsCodeRefused { get; private set; }

        public override Task HandleException(Exception e, CancellationToken cancellationToken)
        {
            IsCodeRefused = e is RedeemCodeAlreadyUsedException or RedeemCodeNotExistsException;
            return IsCodeRefused ? Task.CompletedTask : base.HandleException(e, cancellationToken);
        }
    }

    /// <summary>A refused purchase is reported again at the next start, so a restart would never end.</summary>
    sealed class PurchaseBackendDelegates : BackendDelegates
    {
        public static readonly PurchaseBackendDelegates Default = new();

        public override Task HandleException(Exception e, CancellationToken cancellationToken) =>
            e is BackendDesyncException or BackendMalformedHttpRequestException
                ? Task.FromException(new PurchaseRefusedException(e.Message))
                : base.HandleException(e, cancellationToken);
    }

    public static Task RefuelForGold() => Change($$"""profile_refuel(ID: "#id") { Gold {{FuelState}} }""");

    public static Task RefillFuelForAd() => Change($$"""profile_refuel_ads(ID: "#id") { Gold {{FuelState}} }""");

    public static Task OfferShown(string offerId) =>
        Change($$"""profile_offer_shown(ID: "#id", OfferId: {{Quote(offerId)}}) { Offers {{Offers}} }""");

    /// <summary>Takes what a letter holds and removes the letter.</summary>
    public static Task<ProfileAndChestContainsResponse?> ProfileMailBoxRead(string mbmuid, int mailBoxMessageIndex) =>
        Mutate<ProfileAndChestContainsResponse>($$"""
            profile_mailbox_read(ID: "#id", MBMUID: {{Quote(mbmuid)}}, MailBoxMessageIndex: {{mailBoxMessageIndex}})
            { Profile { Gold Silver MailBox {{MailBoxMessage}} } Contains {{ChestReward}} }
            """);

    /// <summary>The code's gift arrives as a letter.</summary>
    /// <returns>None only for a code that is wrong or already used; every other failure throws.</returns>
    public static async Task<ProfileAndMailBoxMessageResponse?> RedeemCode(string code)
    {
        var handler = new PromocodesBackendDelegates();
        var response = await Mutate<ProfileAndMailBoxMessageResponse>($$"""
            profile_redeem_code(ID: "#id", RedeemCodeID: {{Quote(code)}})
            { Profile { MailBox {{MailBoxMessage}} } Message {{MailBoxMessage}} }
            """, handler);
        return handler.IsCodeRefused ? null : Needed(response);
    }

    public static Task QueryMailBox() => Query<Profile>($$"""profile_my(ID: "#id") { MailBox {{MailBoxMessage}} }""", SilenceDelegates.Default);

    /// <summary>Grants what was paid for in the store, once for each transaction.</summary>
    /// <exception cref="PurchaseRefusedException">It never will.</exception>
    public static Task<ProfileAndChestContainsResponse?> PurchaseComplete(string shopId, string transactionId, string receipt) =>
        Mutate<ProfileAndChestContainsResponse>($$"""
            profile_iap_complete(ID: "#id", ShopId: {{Quote(shopId)}}, TransactionId: {{Quote(transactionId)}}, Receipt: {{Quote(receipt)}})
            { Profile { Gold Silver RankRewarded Exp Offers {{Offers}} Safe {{Safe}} InAppTransactionIds } Contains {{ChestReward}} }
            """, PurchaseBackendDelegates.Default);

    /// <summary>The rounds of the seasonal events, and the letters that an ended one has left.</summary>
    public static Task QueryEvents() =>
        Events.Length == 0 ? Task.CompletedTask : Query<Profile>($$"""profile_my(ID: "#id") { {{Events}} MailBox {{MailBoxMessage}} }""");

    public static Task<Halloween2021Response> RouletteRoll(int rollAmount) =>
        Roulette($$"""profile_halloween_2021_roll(ID: "#id", RollAmount: {{rollAmount}})""");

    public static Task<Halloween2021Response> RouletteGetGuaranteedReward(int spinNum) =>
        Roulette($$"""profile_halloween_2021_get_guaranteed_reward(ID: "#id", SpinNum: {{spinNum}})""");

    /// <summary>Nothing of this is merged: the caller takes over chips and time.</summary>
    public static async Task<Halloween2021Response.Halloween2021Params> RouletteChipsForAd() =>
        Needed(await Mutate<Halloween2021Response.Halloween2021Params>($$"""profile_halloween_2021_chips_for_ad(ID: "#id") {{Halloween2021Params}}"""));

    public static Task<Halloween2021Response> RouletteBuyChips(int amount) =>
        Roulette($$"""profile_halloween_2021_buy_chips(ID: "#id", Amount: {{amount}})""");

    static async Task<Halloween2021Response> Roulette(string operation) =>
        Needed(await Mutate<Halloween2021Response>($"{operation} {Halloween2021Response}"));
}
