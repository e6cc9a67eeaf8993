/*
 * Checks the local replacements for device services: test videos, a product store, notifications
 * and the sharing choice. Every host is started on the same data folder, so disposing the game and
 * starting another plays a restart in which only saved things remain. Platform gives access to the
 * services of the running host, and time passes only through its Run and Frame. Events are
 * gathered in a list and compared in order.
 */
using Velmora.Engine;
using Velmora.Engine.Device;
using Velmora.Engine.Device.StandIns;
using Velmora.Engine.Hosts;

namespace Drayline.Engine.Tests.Device;

public sealed class StandInTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("device").FullName;
    readonly List<string> events = [];
    /// <summary>
    /// Replaced by tests that play a restart. The old host is disposed before the new one starts on
    /// the same folder.
    /// </summary>
    HeadlessHost game;

    public StandInTests() => game = Start();

    HeadlessHost Start(DateTimeOffset? date = null) => HeadlessHost.Start(new HostOptions { DataFolder = folder, Width = 1280, Height = 720 }, date);

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData("TestVideo/toTheEnd", "opened rewarded closed")]
    [InlineData("TestVideo/close", "opened closed")]
    [InlineData(null, "opened rewarded closed")]
    public void ATestVideoCanBeWatchedOrClosed(string? click, string expected)
    {
        var video = new TestVideo();
        video.Opened += () => events.Add("opened");
        video.Rewarded += () => events.Add("rewarded");
        video.Closed += () => events.Add("closed");
        video.Show();
        // Show itself raises nothing; Opened comes while the game runs.
        Assert.Empty(events);
        game.Run(0.5);
        if (click != null)
            game.Click(click);
        else
            game.Run(5);
        Assert.Equal(expected, string.Join(' ', events));
        Assert.False(game.Shows("TestVideo"));
        // Longer than the whole video, to show that nothing is raised a second time after it
        // closed.
        game.Run(6);
        Assert.Equal(expected, string.Join(' ', events));
    }

    [Fact]
    public void AVideoThatNobodyCouldSeeBeginsAnew()
    {
        var video = new TestVideo();
        video.Rewarded += () => events.Add("rewarded");
        video.Show();
        game.Run(3);
        video.SetPaused(true);
        game.Run(60);
        video.SetPaused(false);
        // With the 3 seconds before the pause this would make 7, more than the video lasts. No
        // reward yet means that it began anew, and 2 more seconds bring it to its end.
        game.Run(4);
        Assert.Empty(events);
        game.Run(2);
        Assert.Single(events);
        Assert.False(game.Shows("TestVideo"));
    }

    [Fact]
    public void TheNextVideoIsReadyThreeMinutesAfterAWatchedOneAlsoInAnotherRun()
    {
        var video = new TestVideo();
        video.Show();
        game.Frame(2);
        // Closing early costs nothing: the video is ready again at once, whereas one watched to
        // its end starts the wait.
        game.Key(Velmora.Engine.Input.Key.Escape);
        game.Frame(2);
        Assert.True(video.IsReady && !game.Shows("TestVideo"));

        video.Show();
        game.Run(5.5);
        Assert.False(video.IsReady);
        // Read before the host goes. The new run begins 170 seconds later, so 8 more seconds make
        // about 178, still short of 180, and another 3 pass it.
        var later = Platform.Clock.Now.AddSeconds(170);
        game.Dispose();
        game = Start(later);
        video = new TestVideo();
        video.Start("");
        game.Run(8);
        Assert.False(video.IsReady);
        game.Run(3);
        Assert.True(video.IsReady);
    }

    /// <summary>
    /// Knows every product but "gone", and makes receipts from product and transaction, so that a
    /// test can work out the one to expect.
    /// </summary>
    static LocalProductStore ShopOf(string player) => new(
        id => id == "gone" ? null : new StoreProduct(id, id, "", 1.99m, "USD"), (product, transaction) => $"{product}:{transaction}", player);

    /// <summary>What the shop reminds of when it starts for this player.</summary>
    List<StorePurchase> RemindersOf(string player, out LocalProductStore shop)
    {
        var reminders = new List<StorePurchase>();
        shop = ShopOf(player);
        // Added before Start, or the reminders would be missed. It stays on, so later purchases in
        // this shop land in the same list.
        shop.Purchased += reminders.Add;
        game.Await(shop.Start(["gold", "cash"]));
        game.Frame();
        return reminders;
    }

    [Fact]
    public void WhatWaitsForItsConfirmationBelongsToItsBuyer()
    {
        // From before a purchase had an owner.
        Platform.Store.Write("LocalProductStore.Unconfirmed", "old cash");
        RemindersOf("anna", out var annas);
        annas.Buy("gold");
        game.Run(1);

        // Ben gets the entry without an owner, whose first word is the transaction, but not the
        // gold that Anna has yet to confirm.
        var bens = RemindersOf("ben", out var bensShop);
        Assert.Equal("old", Assert.Single(bens).TransactionId);
        bensShop.Confirm(bens[0]);
        bensShop.Buy("gold");
        game.Run(1);
        Assert.Equal("gold", bens[1].ProductId);

        // Ben has confirmed the old entry, so her own gold is left. Both bought the same product,
        // and their purchases must still differ.
        var annasGold = Assert.Single(RemindersOf("anna", out _));
        Assert.NotEqual(bens[1], annasGold);
    }

    [Fact]
    public void TheShopSellsFailsAndRemindsOfWhatWasNotConfirmed()
    {
        var shop = ShopOf("anna");
        StorePurchase? last = null;
        shop.Purchased += purchase => last = purchase;
        shop.Failed += (_, reason) => events.Add($"{reason}");

        // Three were asked for, but "gone" has no product behind it and is left out.
        Assert.Equal(2, game.Await(shop.Start(["gold", "cash", "gone"]))!.Count);
        shop.Buy("gold");
        // Refused because the first gold is still on its way or unconfirmed.
        shop.Buy("gold");
        game.Run(1);
        Assert.Equal($"gold:{last!.TransactionId}", last.Receipt);
        shop.NextFailure = StoreFailure.PaymentDeclined;
        shop.Buy("cash");
        game.Run(1);
        shop.NextFailure = null;
        shop.Buy("gone");
        game.Run(1);
        Assert.Equal(["ExistingPurchasePending", "PaymentDeclined", "ProductUnavailable"], events);

        var unconfirmed = last;
        last = null;
        game.Dispose();
        game = Start();
        game.Await(shop.Start(["gold"]));
        game.Frame();
        // The restart brings back the very same purchase. Once it is confirmed, the next start
        // stays quiet.
        Assert.Equal(unconfirmed, last);
        shop.Confirm(unconfirmed);
        last = null;
        game.Await(shop.Start(["gold"]));
        game.Frame();
        Assert.Null(last);
    }

    [Fact]
    public void TheWordOnSharingIsKeptAndNotificationsEndWithTheGame()
    {
        var at = new DateTimeOffset(2024, 3, 6, 12, 0, 0, TimeSpan.Zero);
        Platform.Notifications.Schedule(new("fuel", "Fuel", "The tank is full", at));
        // The same id replaces the earlier notification instead of adding a second.
        Platform.Notifications.Schedule(new("fuel", "Fuel", "Full again", at));
        Platform.Notifications.Schedule(new("chest", "Chest", "Free", at));
        Platform.Notifications.Cancel("chest");
        Platform.Publisher.DoNotShare = true;
        Assert.Equal(new Notification("fuel", "Fuel", "Full again", at), Assert.Single(Platform.Notifications.Scheduled));
        game.Dispose();
        game = Start();
        Assert.Empty(Platform.Notifications.Scheduled);
        Assert.True(Platform.Publisher.DoNotShare);
    }

    [Fact]
    public void AClickTellsWhatLiesInTheWay()
    {
        new TestVideo().Show();
        new TestVideo().Show();
        game.Frame(2);
        // The two videos lie on top of each other. Click refuses to press a covered button and
        // names what covers it.
        var error = Assert.Throws<InvalidOperationException>(() => game.Click("TestVideo/close"));
        Assert.Contains("close lies in the way", error.Message);
    }
}
