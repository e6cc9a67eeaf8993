using R3;

namespace Drayline.LocalBackend;

/// <summary>What subscribers hear, by the name of the subscription's field.</summary>
sealed class News
{
    readonly Subject<(string Name, object What)> all = new();

    public void Tell(string name, object what) => all.OnNext((name, what));

    public IObservable<object?> Of(string name) => all.Where(news => news.Name == name).Select(news => (object?)news.What).AsSystemObservable();
}
