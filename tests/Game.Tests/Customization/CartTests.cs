/*
 * Checks the customization cart, first by itself and then with purchases through the backend. The
 * first test listens to the cart's events while lines enter, change and leave, and compares the
 * total with the price provider. The second buys a look in one CloudGame and opens another on the
 * same folder to see that the look was kept. Enter prepares such a game in the needed order and
 * returns the customization model, through which the cart, the paint and the decals are reached.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.Core;
using Drayline.Customization;
using Drayline.Game.Tests.Model;
using Drayline.MVVM.Models;
using Drayline.Server;
using R3;
using Velmora.Engine.Maths;
using Velmora.Engine.Reactive;
using Velmora.Services;

namespace Drayline.Game.Tests.Customization;

public sealed class CartTests
{
    [Fact]
    public void TheCartTellsWhatEntersAndLeavesItAndAddsItUp()
    {
        using var stage = new PlayerStage();
        stage.Apply(PlayerStage.Truck("T3_Fairhaul_Meridian", "a"));
        var model = stage.Player.SelectedCarModel.Value!.CustomizationModel;
        var (cart, prices) = (model.Cart, ((CustomizationModel)model).CostProvider);
        var heard = new List<string>();
        cart.ObserveAdd.Subscribe(line => heard.Add("add " + line.LocalizationTerm));
        cart.ObserveRemove.Subscribe(line => heard.Add("remove " + line.LocalizationTerm));
        cart.ObserveReplace.Subscribe(change => heard.Add($"replace {change.Old.Order} by {change.New.Order}"));
        cart.ObserveReset.Subscribe(_ => heard.Add("reset"));
        var bumper = new List<int?>();
        cart.ObserveCartPartVariant(CustomizablePart.Bumper).Subscribe(bumper.Add);

        cart.Add(CustomizablePart.Bumper, 1);
        cart.Add(new PaintData(CarPaintTypeEnum.Atlas, 1, Colour.White));
        // A part has one line in the cart, so another variant replaces the first instead of
        // joining it.
        cart.Add(CustomizablePart.Bumper, 2);
        // Adding the same variant again changes nothing and raises no event.
        cart.Add(CustomizablePart.Bumper, 2);
        cart.AddDecal(new DecalData(7, "bat", Matrix4x4.Identity, false, 1));

        // Replacing the bumper gave it a new order number, 2 after the paint's 1, so it now stands
        // behind the paint although it was added first.
        Assert.Equal(["Customization/Paint", "Customization/Bumper", "Customization/Decal"], cart.Items.Select(line => line.LocalizationTerm));
        // The sum counts the bumper at variant 2 alone; the price of the replaced variant must be
        // gone.
        Assert.Equal(
            prices.GetPartVariantCost(CustomizablePart.Bumper, 2) + prices.GetRepaintCost(CarPaintTypeEnum.Atlas, 1) + prices.GetDecalVariantCost(default),
            cart.Cost.CurrentValue);

        cart.Items.Last().RequestRemove();
        // No tubes are in the cart, and removing them must stay silent.
        cart.Remove(CustomizablePart.Tubes);
        cart.Clear();
        // Of the two lines left at Clear, the paint is reported as removed, while the bumper's end
        // is told by the reset.
        Assert.Equal(
            ["add Customization/Bumper", "add Customization/Paint", "replace 0 by 2", "add Customization/Decal", "remove Customization/Decal",
                "remove Customization/Paint", "reset"],
            heard);
        // The observer starts with the first change, skips the repeated 2 and gives null once the
        // part has left.
        Assert.Equal([1, 2, null], bumper);
        Assert.True(cart.IsEmpty.CurrentValue);
        Assert.Equal(default, cart.Cost.CurrentValue);

        // A negative index is refused with an exception before the cart changes, as the check for
        // emptiness below confirms.
        Assert.Throws<ArgumentException>(() => { cart.Add(CustomizablePart.Bumper, -1); });
        Assert.Throws<ArgumentException>(() => { cart.Add(new PaintData(CarPaintTypeEnum.Atlas, -1, Colour.White)); });
        Assert.True(cart.IsEmpty.CurrentValue);
    }

    [Fact]
    public void ALookIsPaidAndKept()
    {
        var folder = Directory.CreateTempSubdirectory("look").FullName;
        var red = new PaintData(CarPaintTypeEnum.Paint, 2, new Colour(1, 0, 0));
        // One third has no exact decimal form, so the comparison after the restart also shows that
        // the matrix loses no precision in storage.
        var bat = new DecalData(0, "bat", Matrix4x4.CreateScale(0.1f, 1 / 3f, 7), true, 3);
        using (var game = new CloudGame(folder))
        {
            var model = Enter(game, buyTruck: true);
            // Buying an empty cart is an error, not a success that costs nothing.
            Assert.Equal(BuyResult.InternalError, game.Wait(model.Cart.BuyAsync()));

            // The first day's reward pays for one paint and one decal.
            game.Wait(Backend.TakeDailyReward());
            var cash = CloudGame.Profile.Silver;
            model.DecalsModel.CurrentDecalLayers.Add(bat);
            model.Cart.AddDecal(bat);
            model.Cart.Add(red);
            // The cost is read before buying, because a successful purchase empties the cart.
            var cost = model.Cart.Cost.CurrentValue.Cash;
            Assert.Equal(BuyResult.Success, game.Wait(model.Cart.BuyAsync()));
            Assert.Equal(cash - cost, CloudGame.Profile.Silver);
            Assert.Equal(red, model.PaintModel.RealPaint.CurrentValue);
            Assert.Equal([bat], model.DecalsModel.RealDecalLayers);
            Assert.True(model.Cart.IsEmpty.CurrentValue);

            // Another colour of the same paint type is a new purchase, which the remaining cash
            // does not cover.
            model.Cart.Add(red with { ColorIndex = 1 });
            Assert.Equal(BuyResult.NotEnoughCash, game.Wait(model.Cart.BuyAsync()));
            // The backend does not take the game's word for it.
            Assert.False(game.Wait(model.ApplyCartItemsAsync()));
            Assert.Equal(red, model.PaintModel.RealPaint.CurrentValue);
            // After a refusal the cart keeps its line, and neither the paint nor the cash has
            // changed.
            Assert.False(model.Cart.IsEmpty.CurrentValue);
            Assert.Equal(cash - cost, CloudGame.Profile.Silver);
        }

        // A new game on the same folder, so the look can come from nothing but what was stored.
        using (var game = new CloudGame(folder))
        {
            var model = Enter(game, buyTruck: false);
            Assert.Equal(red, model.PaintModel.RealPaint.CurrentValue);
            var layer = Assert.Single(model.DecalsModel.RealDecalLayers);
            // The layer may return under another id, so the id is taken over before the rest is
            // compared exactly.
            Assert.Equal(bat with { Id = layer.Id }, layer);

            var cash = CloudGame.Profile.Silver;
            Assert.True(game.Wait(model.DeleteDecalLayerAsync(layer.Id)));
            Assert.Empty(model.DecalsModel.RealDecalLayers);
            // Deleting a layer neither costs nor refunds cash.
            Assert.Equal(cash, CloudGame.Profile.Silver);
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Loads the configuration before login, since the truck offers and the car are looked up in
    /// it. With buyTruck false, the profile must already own its one truck from an earlier game on
    /// the same folder.
    /// </summary>
    static ICustomizationModel Enter(CloudGame game, bool buyTruck)
    {
        ServiceContainer.Default!.Register<ICurrencyManager>(new CurrencyManager());
        Assert.True(ConfigManager.SetLocalConfigFromJson(LocalDatabase.ConfigJson));
        Assert.True(ConfigManager.SetAdditionalConfigFromJson(LocalDatabase.EconomyJson, "{}"));
        game.Wait(Backend.Login());
        if (buyTruck)
        {
            // The gold in the profile decides which truck can be bought, so this has to follow the
            // first login.
            game.Wait(Backend.ProfileTruckBuy(ConfigManager.StoreTrucks.First(row => row.Gold > 0 && row.Gold <= CloudGame.Profile.Gold).ShopId, true));
            // Logs in again so that the profile read below contains the new truck.
            game.Wait(Backend.Login());
        }
        var truck = Assert.Single(CloudGame.Profile.Trucks);
        var car = new CarModel(truck, ConfigManager.Config.Cars[truck.ConfigKey], isNew: false);
        car.ApplyConfig(ConfigManager.Config, ConfigManager.AdditionalConfig);
        return car.CustomizationModel;
    }
}
