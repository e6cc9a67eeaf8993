/*
 * Turns the delivery maps into two lists of what has arrived and still waits to be taken.
 * Initialize subscribes to both maps: an arrival appends the key, a removal takes it out, and a
 * reset empties the list.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.Store.Deliveries;

namespace Velmora.Services;

/// <summary>What has arrived and was not taken yet, in the order of arrival.</summary>
public interface IDeliveriesWatcher : IService
{
    List<CarModel> ArrivedTrucks { get; }

    List<(CarModel, CarComponentTypeEnum)> ArrivedComponents { get; }
}

public sealed class DeliveriesWatcher(IDeliveriesManager deliveriesManager) : IDeliveriesWatcher
{
    readonly CompositeDisposable _subscriptions = [];

    public List<CarModel> ArrivedTrucks { get; } = [];

    public List<(CarModel, CarComponentTypeEnum)> ArrivedComponents { get; } = [];

    public void Initialize()
    {
        Subscribe(deliveriesManager.TruckDeliveries, ArrivedTrucks);
        Subscribe(deliveriesManager.ComponentsDeliveries, ArrivedComponents);
    }

    /// <summary>
    /// Clear ends the subscriptions but leaves the container usable, so Initialize can subscribe
    /// again.
    /// </summary>
    public void Dispose() => _subscriptions.Clear();

    void Subscribe<TKey>(IReadOnlyReactiveMap<TKey, Delivery> deliveries, List<TKey> arrived)
        where TKey : notnull
    {
        // Each added delivery gets its own subscription, which speaks once at most, and at once if
        // the delivery has already arrived.
        _subscriptions.Add(deliveries.ObserveAdd.Subscribe(
            added => _subscriptions.Add(added.Value.Arrived.Subscribe(_ => arrived.Add(added.Key)))));
        // A delivery removed before it arrived isn't in the list, and Remove then does nothing.
        _subscriptions.Add(deliveries.ObserveRemove.Subscribe(removed => arrived.Remove(removed.Key)));
        _subscriptions.Add(deliveries.ObserveReset.Subscribe(_ => arrived.Clear()));
    }
}
