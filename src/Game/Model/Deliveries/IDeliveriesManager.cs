using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.Profiles;

namespace Drayline.Store.Deliveries;

public interface IDeliveriesManager : IModel
{
    IReadOnlyReactiveMap<CarModel, Delivery> TruckDeliveries { get; }

    IReadOnlyReactiveMap<(CarModel, CarComponentTypeEnum), Delivery> ComponentsDeliveries { get; }

    /// <summary>Starts the delivery of a bought truck.</summary>
    Delivery Order(CarModel car);

    /// <summary>Starts the delivery of a bought upgrade.</summary>
    Delivery Order(CarModel car, CarComponentTypeEnum componentType);

    /// <summary>Ends the delivery of a truck that was taken or paid for.</summary>
    void Deliver(CarModel car);

    void Deliver(CarModel car, CarComponentTypeEnum componentType);

    /// <summary>Forgets the deliveries of the profile before.</summary>
    IDisposable ApplyProfile(Profile current);
}
