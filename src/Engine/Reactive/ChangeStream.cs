using R3;

namespace Velmora.Engine.Reactive;

/// <summary>One kind of change of a collection. Costs nothing until somebody watches it, and is quiet after disposal.</summary>
sealed class ChangeStream<T> : IDisposable
{
    Subject<T>? subject;
    bool disposed;

    public Observable<T> Observable => disposed ? R3.Observable.Empty<T>() : subject ??= new();

    public void Publish(T change)
    {
        if (!disposed)
            subject?.OnNext(change);
    }

    public void Dispose()
    {
        disposed = true;
        subject?.Dispose();
    }
}
