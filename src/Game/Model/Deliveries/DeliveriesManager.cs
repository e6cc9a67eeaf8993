/*
 * Starts, tracks and ends the deliveries of trucks and upgrades for one profile. Ordering creates
 * a Delivery, stores it in a reactive map that others can watch, and shows it on the shop's truck
 * or the car's component; delivering undoes these steps. ApplyConfig should come before upgrades
 * are ordered, since their delivery times are worked out from its timers. All deliveries also
 * belong to one disposable for the profile, so a change of profile stops them together.
 */
using Drayline.Config;
using Drayline.Economy;
using Drayline.MVVM.Models;
using Drayline.MVVM.Models.TrucksStore;
using Drayline.Profiles;

namespace Drayline.Store.Deliveries;

/// <summary>Everything of the present profile that is on its way.</summary>
public sealed class DeliveriesManager(IPlayerBackend backend, IPlayerFrontend frontend) : IDeliveriesManager
{
    static readonly ILogger _logger = LoggingService.GetLogger<DeliveriesManager>();

    /// <summary>
    /// The comparers given here decide when two cars count as the same key, for lookups as well as
    /// for replacing and removing.
    /// </summary>
    readonly ReactiveMap<CarModel, Delivery> _truckDeliveries = new(new OwnedCarsEqualityComparer());
    readonly ReactiveMap<(CarModel, CarComponentTypeEnum), Delivery> _componentsDeliveries = new(new CarWithComponentsComparer());
    CompositeDisposable _profileDisposable = [];
    List<TrucksTimers>? _timers;

    public IReadOnlyReactiveMap<CarModel, Delivery> TruckDeliveries => _truckDeliveries;

    public IReadOnlyReactiveMap<(CarModel, CarComponentTypeEnum), Delivery> ComponentsDeliveries => _componentsDeliveries;

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig) => _timers = additionalConfig.TrucksTimers;

    public IDisposable ApplyProfile(Profile current)
    {
        // Stops the deliveries of the former profile. A fresh container is needed, because a
        // disposed one disposes at once whatever is added to it. The caller gets the new one and
        // can end this profile's deliveries by disposing it.
        _profileDisposable.Dispose();
        _profileDisposable = [];
        _truckDeliveries.Clear();
        _componentsDeliveries.Clear();
        return _profileDisposable;
    }

    public Delivery Order(CarModel car)
    {
        var truck = car.TruckServerData!;
        // The arrival time is read from the record and stays there until Deliver sets it to 0. The
        // car's index is read when the action runs, so it is the index of that moment, not of the
        // order.
        var delivery = CreateDelivery(
            truck.Timers.TruckDelivery, () => backend.ShortenTruckDelivery(car.Index.Value, truck.TUID).SuppressThrow());
        // Ordering the same car again replaces its delivery. The former one is stopped first, so
        // its clock no longer ticks.
        if (_truckDeliveries.TryGetValue(car, out var former))
            former.Dispose();
        _truckDeliveries[car] = delivery;
        if (GetStoreTruck(car) is { } storeTruck)
            storeTruck.Delivery.Value = delivery;
        return delivery;
    }

    public Delivery Order(CarModel car, CarComponentTypeEnum componentType)
    {
        var truck = car.TruckServerData!;
        var component = car.Components[componentType];
        var arrival = GetAndClearArriveTimeStamp(truck.Timers, componentType);
        // 0 means that no arrival is on record, so the time is counted from now, by the car's tier
        // and the component's bought level. Any other stamp belongs to a delivery already under
        // way and is used as it is.
        if (arrival == 0)
        {
            arrival = (int)Services.ClientServerTimer.CalculateAdd(
                Prices.UpgradeDeliverySeconds(_timers, car.Tier, component.BoughtLevel.Value));
        }
        var delivery = CreateDelivery(
            arrival, () => backend.ShortenUpgradeDelivery(car.Index.Value, truck.TUID, componentType).SuppressThrow());
        _componentsDeliveries.Add((car, componentType), delivery);
        component.Delivery.Value = delivery;
        return delivery;
    }

    public void Deliver(CarModel car)
    {
        // Clears the stored arrival, so the record no longer says that the truck is on its way.
        car.TruckServerData!.Timers.TruckDelivery = 0;
        if (GetStoreTruck(car) is { } storeTruck)
            storeTruck.Delivery.Value = null;
        // Disposed while the map can still find it; removing it then tells those who watch the
        // map.
        _truckDeliveries[car].Dispose();
        _truckDeliveries.Remove(car);
    }

    public void Deliver(CarModel car, CarComponentTypeEnum componentType)
    {
        car.Components[componentType].Delivery.Value = null;
        _componentsDeliveries[(car, componentType)].Dispose();
        _componentsDeliveries.Remove((car, componentType));
    }

    /// <summary>
    /// Both kinds of order come through here. Adding the delivery to the profile's container ties
    /// its life to the profile, and applying the config gives it the values for its gold price and
    /// the time a video saves.
    /// </summary>
    Delivery CreateDelivery(int timeStampArrived, Func<Task<bool>> serverActionOnWatchAd)
    {
        var delivery = new Delivery(Services.ClientServerTimer, timeStampArrived, frontend, serverActionOnWatchAd);
        _profileDisposable.Add(delivery);
        delivery.ApplyConfig(ConfigManager.Config, ConfigManager.AdditionalConfig);
        return delivery;
    }

    // Taken out of the record, so that a second pass over it orders nothing twice.
    static int GetAndClearArriveTimeStamp(TruckTimers truckTimers, CarComponentTypeEnum componentType)
    {
        var stamp = truckTimers[componentType];
        truckTimers[componentType] = 0;
        return stamp;
    }

    // A truck without a row in the shop is delivered all the same: the player has paid for it.
    static StoreTruck? GetStoreTruck(CarModel car)
    {
        var trucks = Managers.Player.TrucksStoreModel;
        // The config key is tried first, the prefab name only when that finds nothing.
        if (trucks.TryGetTruck(car.ConfigKey, out var truck) || trucks.TryGetTruck(car.PrefabName, out truck))
            return truck;
        _logger.LogWarning($"The shop has no truck {car.ConfigKey}, its delivery goes on without it");
        return null;
    }
}
