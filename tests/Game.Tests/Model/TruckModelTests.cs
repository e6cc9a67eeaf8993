/*
 * Checks the truck model and what hangs on it: part slots, performance points, deliveries, looks
 * and the figures of the upgrade screens. A test describes a truck as server data, Own applies it
 * to the stage's player, and the resulting selected CarModel is examined. Time moves when a test
 * advances stage.Clock, so deliveries can be followed to the second. Deliveries and statistics are
 * reached through Managers and CarStatsCalculator.Instance, which the tests share with the game
 * code, so the stage has to exist before a truck is made and is disposed after the test.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.PerformanceIndex;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.Server;
using R3;
using Velmora.Engine.Reactive;

namespace Drayline.Game.Tests.Model;

public sealed class TruckModelTests : IDisposable
{
    const string Key = "T1_Grendal_G63";

    readonly PlayerStage stage = new();
    /// <summary>
    /// Uncommon engine part of the "grendal" brand, chosen to fit the truck of Key; the slot tests
    /// look it up under the same type and rarity.
    /// </summary>
    readonly ItemConfigServerData part = PlayerStage.Economy.FindItem("grendal", CarComponentTypeEnum.ENGINE, CarItemRarityEnum.Uncommon)!;

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The change runs before the data is applied, so the model is built from the finished truck.
    /// Calling it twice gives two models, the later one being selected.
    /// </summary>
    CarModel Own(Action<TruckServerData>? change = null)
    {
        var truck = PlayerStage.Truck(Key, "a");
        change?.Invoke(truck);
        stage.Apply(truck);
        return stage.Player.SelectedCarModel.Value!;
    }

    /// <summary>
    /// Puts parts into the player's stock, not onto the truck. The id is lowered on purpose: stock
    /// must be matched without regard to case. The list is replaced before the change is raised, so
    /// listeners find the new counts.
    /// </summary>
    void Shelve(int count)
    {
        stage.Profile.Items = [new ItemForProfileServerData { ItemId = part.ItemId.ToLowerInvariant(), Count = count }];
        stage.Profile.RaiseProfileChanged();
    }

    [Fact]
    public void SlotsOpenWithTheLevelAndTakeTheRightPart()
    {
        var engine = Own(truck => truck.Upgrades[CarComponentTypeEnum.ENGINE] = 1).Components[CarComponentTypeEnum.ENGINE];
        var sockets = engine.SocketWithRarityCanFitted[CarItemRarityEnum.Uncommon];
        var car = stage.Player.SelectedCarModel.Value!;
        // Level 1 opens one slot, but with nothing in stock no part can go in.
        Assert.Equal((1, 0), (sockets.MaxFittedCount.Value, sockets.CanBeFittedCount.Value));

        Shelve(5);
        // Five in stock and one open slot make one: the smaller number counts.
        Assert.Equal(1, sockets.CanBeFittedCount.Value);
        Assert.True(car.SocketWithRarityCanFitted[CarItemRarityEnum.Uncommon].Value);

        engine.SetBoughtLevel(5);
        // Level 5 opens a second slot, so two of the five can be fitted.
        Assert.Equal((2, 2), (sockets.MaxFittedCount.Value, sockets.CanBeFittedCount.Value));

        // FittableSlot moves on to the next free slot after a fitting, so it is read anew for the
        // second part and is null once both are taken.
        sockets.FittableSlot.Value!.SetIsFitted(true);
        Assert.Equal((1, 1), (sockets.FittedCount.Value, sockets.CanBeFittedCount.Value));
        sockets.FittableSlot.Value!.SetIsFitted(true);
        Assert.True(sockets.IsMaxed.Value);
        Assert.Null(sockets.FittableSlot.Value);
        // The truck's own flag follows its components: no slot is left, so it goes out although
        // parts were put in stock.
        Assert.False(car.SocketWithRarityCanFitted[CarItemRarityEnum.Uncommon].Value);
    }

    [Fact]
    public void FittedPartsOfTheProfileMakeTheTruckFaster()
    {
        // The number is taken before the second call of Own, which puts another truck in this
        // one's place.
        var plain = Own().CurrentPPIndex.Value;

        var tuned = Own(truck =>
        {
            truck.Upgrades[CarComponentTypeEnum.ENGINE] = 5;
            // Nine parts are claimed where level 5 has two slots, and the id is in upper case this
            // time. The surplus must be cut to two and the case ignored.
            truck.Items.Add(new ItemInstalledServerData { ItemId = part.ItemId.ToUpperInvariant(), Count = 9 });
        });

        Assert.Equal(2, tuned.Components[CarComponentTypeEnum.ENGINE].SocketWithRarityCanFitted[CarItemRarityEnum.Uncommon].FittedCount.Value);
        // The upper bound is one below the tuned index, so this asks for a plain index of at least
        // 1 and a strictly higher tuned one.
        Assert.InRange(plain, 1, tuned.CurrentPPIndex.Value - 1);
    }

    [Fact]
    public void AnUpgradeBringsThePointsThatItPromises()
    {
        var car = Own(truck => truck.Items.Add(new ItemInstalledServerData { ItemId = part.ItemId, Count = 1 }));
        foreach (var (type, component) in car.Components)
        {
            // Climbs level by level until the component can no longer be bought. The promise is
            // counted before the purchase, then the level is set and the index refreshed; both
            // must agree exactly, as the player sees the promise before paying.
            while (component.CanBuyForGold)
            {
                var promised = car.CurrentPPIndex.Value + car.CountPointsOfNextLevel(type);
                Assert.True(promised > car.CurrentPPIndex.Value);
                component.SetBoughtLevel(component.BoughtLevel.Value + 1);
                car.RefreshPerformance();
                Assert.Equal(promised, car.CurrentPPIndex.Value);
            }
            // At the top there is no next level, so nothing may be promised.
            Assert.Equal(0, car.CountPointsOfNextLevel(type));
        }
    }

    [Fact]
    public void TheCheapestPayableUpgradeFollowsMoneyAndLevels()
    {
        var car = Own(truck => truck.Upgrades[CarComponentTypeEnum.ENGINE] = 1);
        // Nothing is payable yet, which is told by null and not by a component that is too dear.
        Assert.Null(car.CheapestAvailableComponentForSilver.Value);

        stage.Player.Silver.Value = 100_000;
        var cheapest = car.CheapestAvailableComponentForSilver.Value!;
        // With 100,000 silver the money sets no limit, so the answer must have the lowest price
        // among the truck's components.
        Assert.Equal(car.Components.Values.Min(component => component.Silver), cheapest.Silver);

        // What is on its way already is not for sale.
        Managers.Deliveries.Order(car, cheapest.ComponentType);
        Assert.NotSame(cheapest, car.CheapestAvailableComponentForSilver.Value);
        // Once delivered, the same component is back as the cheapest, which shows that the order
        // had merely set it aside.
        Managers.Deliveries.Deliver(car, cheapest.ComponentType);
        Assert.Same(cheapest, car.CheapestAvailableComponentForSilver.Value);

        // Level 99 lies beyond the last one and must count as the maximum, which takes the
        // component out of the search for good.
        cheapest.SetBoughtLevel(99);
        Assert.True(cheapest.IsMaxLevel.Value);
        Assert.False(cheapest.CanBuyForGold);
        Assert.NotSame(cheapest, car.CheapestAvailableComponentForSilver.Value);
    }

    [Fact]
    public void DeliveriesCountDownCostLessAndArrive()
    {
        // Timers hold the moment of arrival in whole seconds of the game's clock, not a duration:
        // here 601 seconds from now.
        var car = Own(truck => truck.Timers.TURBO = (int)stage.Clock.Now + 601);
        var globals = PlayerStage.Economy.Globals;
        var delivery = Managers.Deliveries.ComponentsDeliveries[(car, CarComponentTypeEnum.TURBO)];
        var arrived = 0;
        delivery.Arrived.Subscribe(_ => arrived++);

        Assert.Same(delivery, car.Components[CarComponentTypeEnum.TURBO].Delivery.Value);
        // 601 seconds are ten full minutes and one second. The minutes cost their price times ten,
        // and the second left over adds one gold.
        Assert.Equal(globals.DeliveryPriceGoldForMinute * 10 + 1, delivery.SkipGoldPrice.Value);
        // The running delivery has taken the time over, so the truck's own data is back to 0.
        Assert.Equal(0, car.TruckServerData!.Timers.TURBO);

        stage.Clock.Advance(601);
        // Arriving is announced once and brings the price to zero, but the delivery stays listed
        // until Deliver hands it over.
        Assert.Equal((1, 0), (arrived, delivery.SkipGoldPrice.Value));

        Managers.Deliveries.Deliver(car, CarComponentTypeEnum.TURBO);
        Assert.Empty(Managers.Deliveries.ComponentsDeliveries);
        Assert.Null(car.Components[CarComponentTypeEnum.TURBO].Delivery.Value);
    }

    [Fact]
    public void WhatHasArrivedWaitsInItsOrderUntilItIsTakenOrItsTruckSold()
    {
        // The timers are given out of order: turbo after 10 seconds, tyres after 15, body after
        // 20. The tyres are handed over at once and so must not show up among the arrivals.
        var car = Own(truck => (truck.Timers.BODY, truck.Timers.TURBO, truck.Timers.TYRES) = ((int)stage.Clock.Now + 20, (int)stage.Clock.Now + 10, (int)stage.Clock.Now + 15));
        Managers.Deliveries.Deliver(car, CarComponentTypeEnum.TYRES);

        stage.Clock.Advance(20);
        // One jump of the clock passes both times, yet the turbo comes first, because the order is
        // that of the arrival times.
        Assert.Equal([(car, CarComponentTypeEnum.TURBO), (car, CarComponentTypeEnum.BODY)], stage.Watcher.ArrivedComponents);

        // Selling the truck must clear both the waiting arrivals and the deliveries, or the game
        // would go on about a truck that is gone.
        stage.Player.RemoveCar(car);
        Assert.Empty(stage.Watcher.ArrivedComponents);
        Assert.Empty(Managers.Deliveries.ComponentsDeliveries);
    }

    [Fact]
    public void ADeliveryStandsStillWhileThePlayerIsToldAboutIt()
    {
        var car = Own(truck => truck.Upgrades[CarComponentTypeEnum.BODY] = truck.Upgrades[CarComponentTypeEnum.ENGINE] = 2);
        // Body stands at level 2, and entry 2 of the table gives the seconds for the step to level
        // 3.
        var seconds = PlayerStage.Economy.TrucksTimers[0].UpgradeLevels[2];
        var delivery = Managers.Deliveries.Order(car, CarComponentTypeEnum.BODY);

        delivery.IsPausedForTutorial = true;
        stage.Clock.Advance(seconds);
        // The whole delivery time has passed, yet the timer still shows it in full.
        Assert.Equal((false, seconds), (delivery.HasArrived, delivery.DeliveryTimer.Value.TotalSeconds));

        delivery.IsPausedForTutorial = false;
        // The pause holds back the display and the arrival, not the end time. That has passed
        // meanwhile, so one more second is enough.
        stage.Clock.Advance(1);
        Assert.True(delivery.HasArrived);
    }

    [Fact]
    public void ALookThatIsSentToOthersComesBackAsTheSameTruck()
    {
        var car = Own(truck =>
        {
            (truck.PaintType, truck.PaintIndex, truck.PaintColor) = (CarPaintTypeEnum.Metallic, 5, -65536);
            truck.Upgrades[CarComponentTypeEnum.ENGINE] = 4;
            truck.Items.Add(new ItemInstalledServerData { ItemId = part.ItemId, Count = 2 });
            truck.Customizations[CustomizablePart.Tubes] = 1;
            // Most thirds have no exact binary form, so a matrix that was rounded on the way would
            // not compare equal.
            truck.Decals = [new TruckDecal { DecalTextureId = "bat", Matrix4x4 = [.. Enumerable.Range(0, 16).Select(i => i / 3f)], Mirrored = true, LayerMask = 1 }];
        });

        // The look goes through its text form and back, and the twin is built from nothing else.
        // Config and economy are applied before the performance is refreshed, as a fresh model has
        // yet to be given them.
        var look = TournamentTruckVisuals.CreateFromBase64(new TournamentTruckVisuals(car).ToCompessedBase64());
        var twin = new CarModel(look.GetTruckServerData());
        twin.ApplyConfig(ConfigManager.Config, PlayerStage.Economy);
        twin.RefreshPerformance();

        Assert.Equal((car.CarName, car.TightLoopQuarterMileTime.Value), (look.CarName, twin.TightLoopQuarterMileTime.Value));
        Assert.Equal(car.CustomizationModel.PaintModel.RealPaint.Value, twin.CustomizationModel.PaintModel.RealPaint.Value);
        Assert.Equal(1, twin.CustomizationModel.PartsModel.RealParts[CustomizablePart.Tubes]);
        Assert.Equal(car.CustomizationModel.DecalsModel.RealDecalLayers, twin.CustomizationModel.DecalsModel.RealDecalLayers);
    }

    [Fact]
    public void ATruckThatTheShopHasLostIsDeliveredAllTheSame()
    {
        // The shop row goes before the truck is applied, so the delivery has to be set up without
        // it.
        PlayerStage.Economy.ShopTrucks.RemoveAll(row => row.ConfigKey == Key);

        // The time lies five seconds in the past, so the truck has arrived as soon as it is
        // applied.
        var car = Own(truck => truck.Timers.TruckDelivery = (int)stage.Clock.Now - 5);

        Assert.True(Managers.Deliveries.TruckDeliveries[car].HasArrived);
        Managers.Deliveries.Deliver(car);
        Assert.Empty(Managers.Deliveries.TruckDeliveries);
    }

    [Fact]
    public void TryingALookEndsWithWhatWasPaidFor()
    {
        var car = Own(truck =>
        {
            truck.PaintType = CarPaintTypeEnum.Metallic;
            truck.PaintIndex = 1;
            truck.Customizations[CustomizablePart.Wheels] = 2;
            truck.Decals = [new TruckDecal { DecalTextureId = "Flame", Matrix4x4 = [.. Enumerable.Range(0, 16).Select(i => (float)i)], LayerMask = 1 }];
        });
        var look = car.CustomizationModel;
        var paid = (look.PaintModel.RealPaint.Value, look.DecalsModel.RealDecalLayers[0]);
        // The matrix is filled with 0 to 15 by rows, so M41, the first number of the fourth row,
        // is number 12. A transposed reading would give 3.
        Assert.Equal(12, paid.Item2.Transform.M41);

        // Paint, wheels and decals are changed as a try-on, without touching the Real values;
        // Reset must bring back the three of them.
        look.PaintModel.SetCurrentPaint(paid.Item1 with { ColorIndex = 0 });
        look.PartsModel.SetVisualPart(CustomizablePart.Wheels, 0);
        look.DecalsModel.CurrentDecalLayers.Clear();
        look.Reset();

        Assert.Equal(CarPaintTypeEnum.Metallic, look.PaintModel.CurrentPaint.Value.PaintType);
        Assert.Equal(paid, (look.PaintModel.CurrentPaint.Value, look.DecalsModel.CurrentDecalLayers.Single()));
        Assert.Equal(2, look.PartsModel.VisualParts[CustomizablePart.Wheels]);
        // The try-on has not been written into the server data either.
        Assert.Equal(1, car.TruckServerData!.PaintIndex);
    }

    [Fact]
    public void TheScreensTellWhatAnUpgradeAndAPartChange()
    {
        var car = Own(truck => truck.Upgrades[CarComponentTypeEnum.ENGINE] = 2);
        var setup = CarStatsCalculator.GetUpgradeSetupForCar(car);
        var figures = CarStatsCalculator.Instance;

        figures.CalculateStatsForUpgradeScreen(setup, CarComponentTypeEnum.ENGINE, 2, 3);
        // Kept aside before the next calculation, which replaces what the property returns.
        var next = figures.PlayerCarUpgradeScreenSetup!;
        Assert.True(next.NewPeakHP > next.PriorToUpgradeHP);
        // The engine is this truck's sole upgrade, so taking it to level 0 must give the power of
        // the stock truck.
        figures.CalculateStatsForUpgradeScreen(setup, CarComponentTypeEnum.ENGINE, 2, 0);
        figures.CalculateStatsForStockCar(Key);
        Assert.Equal(figures.StockCarPhysicsSetup!.NewPeakHP, figures.PlayerCarUpgradeScreenSetup!.NewPeakHP);

        var gain = CarStatsCalculator.PerformCalculateStatsForPartsScreen(setup, CarComponentTypeEnum.ENGINE, CarItemRarityEnum.Epic, addPart: true);
        Assert.True(gain > 0);
        // The count is raised by hand, since the calculation above only tells the gain and adds no
        // part. Removing that part must cost exactly what adding it gave.
        setup.ItemStatus[(CarComponentTypeEnum.ENGINE, CarItemRarityEnum.Epic)].Count = 1;
        Assert.Equal(-gain, CarStatsCalculator.PerformCalculateStatsForPartsScreen(setup, CarComponentTypeEnum.ENGINE, CarItemRarityEnum.Epic, addPart: false));

        // Bought in the window; the truck says it when the screen asks for it.
        var before = car.CurrentPPIndex.Value;
        car.Components[CarComponentTypeEnum.ENGINE].SetBoughtLevel(3);
        CarStatsCalculator.CalculateUpgradeScreenPerformanceIndex();
        Assert.True(car.CurrentPPIndex.Value > before);
    }

    [Fact]
    public void FiguresOfTheNextLevelsAreKeptUntilAPartIsFittedOrTheTruckChanges()
    {
        // Two trucks of the same key that differ in their levels: figures kept under the key alone
        // would be mixed up below.
        var car = Own(truck => truck.Upgrades[CarComponentTypeEnum.BODY] = truck.Upgrades[CarComponentTypeEnum.ENGINE] = 2);
        var other = Own(static _ => { });
        var figures = CarStatsCalculator.Instance;

        var before = figures.GetUpgradeScreenStats(car, CarComponentTypeEnum.BODY, 3);
        // From body level 2 to 3 the truck gets lighter and its power stays. Level 1 is a step
        // back, so it adds weight.
        Assert.True(before is { DeltaWeight: < 0, DeltaHP: 0 });
        Assert.True(figures.GetUpgradeScreenStats(car, CarComponentTypeEnum.BODY, 1).DeltaWeight > 0);
        Assert.NotEqual(before.CurrentWeight, figures.GetUpgradeScreenStats(other, CarComponentTypeEnum.BODY, 1).CurrentWeight);

        Assert.Equal(before, figures.GetUpgradeScreenStats(car, CarComponentTypeEnum.BODY, 3));
        // Asking twice for the same step must leave this very object in place, which shows that
        // the second answer was not calculated again.
        var compared = figures.PlayerCarUpgradeScreenSetup;
        Assert.Equal(before, figures.GetUpgradeScreenStats(car, CarComponentTypeEnum.BODY, 3));
        Assert.Same(compared, figures.PlayerCarUpgradeScreenSetup);

        // A fitted engine part changes the power behind the body's figures too, so those kept from
        // before may no longer be given out.
        car.Components[CarComponentTypeEnum.ENGINE].CarItemSlotModelList[0].SetIsFitted(true);
        CarStatsCalculator.CalculateUpgradeScreenPerformanceIndex();
        Assert.True(figures.GetUpgradeScreenStats(car, CarComponentTypeEnum.BODY, 3).CurrentHP > before.CurrentHP);

        // A truck that is driven tells the screens what it has, in their units.
        figures.CalculateStatsForHumanCarWithUpgradeSetup(car.GetUpgradeSetup(), isHumanCar: false);
        figures.SetOutStats(CarStatsEnum.PLAYER_SETUP_CAR);
        // The displayed weight may lie up to one unit above the calculated one, but not below it,
        // which leaves room for rounding up.
        Assert.InRange(figures.Weight, before.CurrentWeight, before.CurrentWeight + 1);
        figures.SetOutStats(CarStatsEnum.PLAYER_NEXT_UPGRADE_CAR);
        Assert.InRange(figures.Weight, before.CurrentWeight + before.DeltaWeight, before.CurrentWeight + before.DeltaWeight + 1);
    }
}
