using R3;

namespace Drayline.LocalBackend;

/// <summary>Publishes events to subscribers, by the name of the subscription's field.</summary>
sealed class Subscriptions
{
    readonly Subject<(string Name, object Payload)> all = new();

    public void Publish(string name, object payload) => all.OnNext((name, payload));

    public IObservable<object?> Listen(string name) => all.Where(published => published.Name == name).Select(published => (object?)published.Payload).AsSystemObservable();
}
