using R3;

namespace Velmora.Engine.Reactive;

/// <summary>The side of a <see cref="ReactiveList{T}"/> that can be read and watched.</summary>
public interface IReadOnlyReactiveList<T> : IReadOnlyList<T>
{
    Observable<ListAdd<T>> ObserveAdd { get; }
    Observable<ListRemove<T>> ObserveRemove { get; }
    Observable<ListMove<T>> ObserveMove { get; }
    /// <summary>Storing into a place speaks even when the new element equals the old one.</summary>
    Observable<ListReplace<T>> ObserveReplace { get; }
    /// <summary>The list was cleared; its elements are not reported as removed.</summary>
    Observable<Unit> ObserveReset { get; }
    /// <summary>The number of elements: the present one at once, then each change.</summary>
    ReadOnlyReactiveProperty<int> ObserveCount { get; }
    int IndexOf(T item);
}
