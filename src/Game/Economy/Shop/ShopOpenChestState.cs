/*
 * On entry this takes the chest from the blackboard and starts Open, which is not waited for. Open
 * gets the contents through Obtain, has ChestOpener show them, and raises the event that ShopGraph
 * answers by returning to the window.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Profiles;
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Gets one chest and shows what is in it. A truck leads home to its arrival; all else leads back to the shop.</summary>
public sealed class ShopOpenChestState() : DraylineState("ShopOpenChestState")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        topPanel.Setup(TopPanelState.FinanceBar);
        topPanel.IsShopButtonVisible = false;
        // Errors of the task, such as that for an invalid chest, end here; without the way back
        // the player would be stuck in this state.
        Open(DraylineBlackboard.ChestToOpen).RunLogged(onFailed: () =>
        {
            topPanel.PlayProfileChangedAnimation();
            MenuEventHelper.BackToShopEntry();
        });
    }

    protected override void _OnExitInternal()
    {
        // The running task has its own copy of the value, so clearing it here does not disturb the
        // opening.
        DraylineBlackboard.ChestToOpen = ChestEnum.Invalid;
        base._OnExitInternal();
    }

    static async Task Open(ChestEnum chest)
    {
        // The status is dropped; null contents alone tell that there is nothing to show.
        var contents = await RewardRequest.Send(async () => (await Obtain(chest)).Contains);
        if (contents is not null)
            await new ChestOpener(Managers.Windows, chest)
                .Open(contents, showHomeMenu: true, goToMainMenu: true, changeClientModel: true, selectNewTruck: true);
        // True for null contents, a missing list and an empty one. With a truck no event is
        // raised, as the opener was told to go to the main menu.
        if (contents?.Trucks is not { Count: > 0 })
            MenuEventHelper.BackToShopEntry();
    }

    static Task<(StoreManagerStatus Status, ChestContains? Contains)> Obtain(ChestEnum chest) => chest switch
    {
        ChestEnum.Free => Managers.Chests.OpenFreeChest(),
        ChestEnum.Ad => Managers.Chests.OpenAdChest(),
        ChestEnum.Parts => Managers.Store.BuyPartsChest(ConfigManager.AdditionalConfig.Globals),
        ChestEnum.SilverTruck or ChestEnum.GoldTruck => Managers.Store.BuyTruckChest(ConfigManager.AdditionalConfig.Globals, chest == ChestEnum.GoldTruck),
        _ => throw new ArgumentException("ChestToOpen can not be invalid", nameof(chest)),
    };
}
