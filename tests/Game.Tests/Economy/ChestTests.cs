/*
 * Opens chests in the shop, by clicks or through MenuEventHelper, and checks what they cost, what
 * they bring and which page or window follows. ShopPlayer supplies the steps: Begin sets up a
 * career, TakeCards goes through the cards of an opened chest, and Parts, Gold and Trucks are read
 * before and after. Most tests finish with AssertAccounts, after the last change to the account.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.UI;
using Drayline.UI.Windows;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.Economy;

public sealed class ChestTests : ShopPlayer
{
    [Fact]
    public void TheFreeChestThenOneForAVideoFillTheInventory()
    {
        Begin(CareerPoint.Taught);
        Click("MainWindow/_buttonChests");
        AssertPage("chests");
        Click("ShopWindow/_buttonOpenForFree");
        TakeCards();
        AssertPage("chests");

        Click("ShopWindow/_buttonOpenForAd");
        // Leaving the video early brings no chest: Parts stays at the 1 from the free chest, and
        // the button can be used again.
        Player.Key("Escape");
        Player.Wait(2);
        Assert.Equal(1, Parts);
        Click("ShopWindow/_buttonOpenForAd");
        TakeCards();
        AssertPage("chests");
        Assert.True(Player.Game.Shows("ShopWindow/_chestParts/_buttonOpenForGold"));

        Player.GoHome();
        Click("MainWindow/_buttonChests");
        // With the free chest and the video both used up, the same button now opens the offers
        // instead of the chests.
        AssertPage("offers");
        Player.GoHome();
        Player.Wait(3);
        Assert.Equal(2, Player.Game.Find("MainWindow/_buttonInventory").GetBelow<Badge>()!.Count);
        Click("MainWindow/_buttonInventory");
        var cards = Player.Game.Find("InventoryWindow").GetAllBelow<UIInventoryImportPart>();
        // All 21 cards are listed, owned or not, and their badges add up to the two new parts.
        // Inactive badges are included because a card with nothing new may hide its own.
        Assert.Equal((21, 2), (cards.Count, cards.Sum(static card => card.Object.GetBelow<Badge>(alsoInactive: true)!.Count)));
        // Opening the inventory is what marks the parts as seen.
        Assert.Empty(PlayerPreferencesSingleton.Instance.NewItems);
        AssertAccounts();
    }

    [Fact]
    public void AVideoBringsItsChestAlsoWhenTheFreeOneHasBecomeDueMeanwhile()
    {
        Begin(CareerPoint.Taught);
        MenuEventHelper.ShowShopChestTab();
        Until("ShopWindow/_buttonOpenForFree");
        // The chest is asked for directly while the free one is still waiting. Taking it must
        // leave the free one in place, so its button is expected again below.
        MenuEventHelper.OpenChest(ChestEnum.Ad);
        TakeCards();

        Assert.Equal(1, Parts);
        Until("ShopWindow/_buttonOpenForFree");
        AssertAccounts();
    }

    [Fact]
    public void FiveTruckChestsBringALoyaltyTruck()
    {
        Begin(CareerPoint.Rich);
        var (gold, trucks) = (Gold, Trucks);
        for (var opened = 0; opened < 5; opened++)
        {
            // The progress runs from 0 to 4 of 5 before each purchase; the fifth chest turns it
            // into one reward ready to collect.
            Assert.Equal((opened, 5), LoyaltyExtractDataHelper.GetProgressBarValuesRelative(isGold: false));
            MenuEventHelper.ShowShopChestTab();
            Click("ShopWindow/_chestSilver/_buttonOpenForGold");
            TakeCards();
            Until("NewCarPreviewWindow");
            Player.GoHome();
        }
        Assert.Equal((1, 0), (LoyaltyExtractDataHelper.GetReadyCount(isGold: false), LoyaltyExtractDataHelper.GetReadyCount(isGold: true)));

        MenuEventHelper.ShowShopChestTab();
        Click("ShopWindow/_chestSilver/_loyaltyDetailsButton");
        Click("LoyaltyRewardDetailsWindow/_actionCollect");
        TakeCards();
        Until("NewCarPreviewWindow");

        // Collecting starts the count again with a higher goal, 10 in place of 5.
        Assert.Equal((0, 10), LoyaltyExtractDataHelper.GetProgressBarValuesRelative(isGold: false));
        // Five chests at 60 gold cost 300. They bring five trucks and the loyalty reward a sixth,
        // for no gold.
        Assert.Equal((gold - 5 * 60, trucks + 6), (Gold, Trucks));
        AssertAccounts();
    }

    [Fact]
    public void AChestThatIsTooDearLeadsToThePacksOfGold()
    {
        Begin(CareerPoint.Taught);
        MenuEventHelper.ShowShopChestTab();
        Click("ShopWindow/_chestGold/_buttonOpenForGold");

        AssertPage("gold");
        Assert.True(Player.Game.Shows("ShopWindow/_alert"));
        AssertAccounts();
        // The same page opened without the message must also remove the alert left from the failed
        // purchase.
        MenuEventHelper.ShowShopGoldTab(showNotEnoughMessage: false);
        AssertPage("gold");
        Assert.False(Player.Game.Shows("ShopWindow/_alert"));
    }

    [Fact]
    public void PartsCountInTheProfileAlsoAfterItWasFetchedAgain()
    {
        Begin(CareerPoint.Rich);
        AssertAccounts();
        var parts = Parts;
        MenuEventHelper.ShowShopChestTab();
        Click("ShopWindow/_buttonOpenForFree");
        TakeCards();

        Assert.True(Parts > parts);
        // The player's parts and the items of the current profile are counted separately, and a
        // chest has to reach both.
        Assert.Equal(Parts, Managers.Profiles.Current!.Items.Sum(static part => part.Count));
    }

    /// <summary>
    /// A null response must become a Fail status with no contents rather than an exception.
    /// </summary>
    [Fact]
    public async Task NoAnswerIsNoChest() => Assert.Equal(
        (StoreManagerStatus.Fail, null), await ChestsManager.ContentsOf(Task.FromResult<Server.ProfileAndChestContainsResponse?>(null)));

    [Fact]
    public void TheInventoryLeavesOutAPartThatNobodyKnows()
    {
        Begin(CareerPoint.Taught);
        Managers.Player.InventoryItemModels.Add(new InventoryItemModel(new ItemForProfileServerData { ItemId = "Gone", Count = 1 }));
        // The selected truck's brand is unknown too, so the window cannot preselect it and has to
        // fall back to the first brand button.
        Managers.Player.SelectedCarModel.CurrentValue!.TruckConfigServerData!.Brand = "Gone";
        Click("MainWindow/_buttonInventory");

        var brands = Player.Game.Find("InventoryWindow").GetAllBelow<UIBrandButton>();
        Assert.True(brands[0].Object.GetBelow<Toggle>()!.Value);
        Assert.Empty(Player.Faults);
    }
}
