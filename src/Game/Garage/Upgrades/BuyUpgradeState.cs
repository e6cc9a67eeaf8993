/*
 * Takes the pending request from the blackboard on entry, pays for it through the store and
 * reports the status to the asker. Pay refuses early when the level is owned or another purchase
 * holds the lock, and checks ownership again inside it. Buy turns a failure into a Fail status, so
 * the state finishes and AfterUpgrade is called either way. While the state is entered, further
 * requests on the event go to Refuse.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Events;
using Drayline.UI.Dialogs;

namespace Drayline.Core.States;

/// <summary>
/// Makes one purchase of an upgrade. Whoever asked for it is answered exactly once, whatever happens; who asks meanwhile is refused.
/// </summary>
public sealed class BuyUpgradeState() : DraylineState("BuyUpgradeState")
{
    /// <summary>Milliseconds.</summary>
    const int LockTimeout = 5000;

    static readonly PerHost<AsyncLock> _asyncLock = new(static () => new());

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        EventSystem<BuyUpgradeEvent>.Subscribe(Refuse);
        var purchase = DraylineBlackboard.BuyUpgradeEvent ?? throw new InvalidOperationException("BuyUpgradeEvent was not set");
        // Emptied at once, so that entering again without a new request throws and does not buy
        // the same upgrade twice.
        DraylineBlackboard.BuyUpgradeEvent = null;
        Buy(purchase).RunLogged();
    }

    protected override void _OnExitInternal()
    {
        EventSystem<BuyUpgradeEvent>.Unsubscribe(Refuse);
        base._OnExitInternal();
    }

    static void Refuse(BuyUpgradeEvent purchase) => purchase.AfterUpgrade?.Invoke(StoreManagerStatus.Fail);

    async Task Buy(BuyUpgradeEvent purchase)
    {
        var (isDecided, status) = await Pay(purchase).SuppressThrow(caller: nameof(BuyUpgradeState));
        if (!isDecided)
            status = StoreManagerStatus.Fail;
        // The state is told to finish before the asker is answered, so a callback that throws
        // cannot keep it from ending.
        Finish(status == StoreManagerStatus.Successful);
        purchase.AfterUpgrade?.Invoke(status);
    }

    static async Task<StoreManagerStatus> Pay(BuyUpgradeEvent purchase)
    {
        var component = purchase.ComponentModel!;
        if (IsOwned() || _asyncLock.Value.IsLocked)
            return StoreManagerStatus.Fail;
        using (await _asyncLock.Value.LockAsync(LockTimeout, Managers.Profiles.CancellationToken))
        {
            // Ownership may have changed during the wait for the lock. The suggestion comes last,
            // so it is made just for a purchase that could go ahead, and making it refuses that
            // purchase.
            if (IsOwned() || component.TruckUpgradeStoreConfigServerData is not { } prices || await SuggestBuyTierTwoTruck())
                return StoreManagerStatus.Fail;
            return await Managers.Store.BuyUpgrade(purchase.TruckServerData!, prices, purchase.LevelToBuy, purchase.ForGold);
        }

        // With level 3 bought, a request for 2 or 3 counts as owned and 4 does not.
        bool IsOwned() => purchase.LevelToBuy <= component.BoughtLevel.Value;
    }

    /// <summary>Once, when tier 2 has opened: the money is better spent on a truck for it.</summary>
    /// <returns>Whether it was said now.</returns>
    public static async Task<bool> SuggestBuyTierTwoTruck()
    {
        var preference = PlayerPreferencesSingleton.Instance.SuggestBuyTierTwoTruck;
        var player = Managers.Player;
        if (!Managers.Tutorial.IsFinished.CurrentValue || preference.Value
            || player.MaxUnlockedTierModel.CurrentValue?.Tier != CarTierEnum.TIER_2
            || player.Trucks.Any(static truck => truck.TruckConfigServerData?.Tier == CarTierEnum.TIER_2))
            return false;
        await Managers.Dialogs.ShowCharacterMessageWindow(new SuggestBuyTierTwoTruck());
        // Set after the message has been awaited, so a window that fails leaves the suggestion to
        // be made later.
        preference.Value = true;
        return true;
    }
}
