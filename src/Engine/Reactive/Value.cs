using R3;

namespace Velmora.Engine.Reactive;

/// <summary>
/// A value that can be watched: a subscriber gets the current value at once and every change after it.
/// Storing an equal value is silent, unless the value was made to notify always.
/// After disposal a write does nothing, so a late answer cannot break a screen that is already gone.
/// Show it to others as <see cref="ReadOnlyReactiveProperty{T}"/>.
/// </summary>
/// <remarks>
/// When a subscriber stores a new value while it is being told of a change, later subscribers hear the new
/// value first and the old one last: such subscribers read the value itself instead of their argument.
/// </remarks>
public class Value<T> : ReactiveProperty<T>
{
    public Value() : this(default!) { }

    public Value(T value) : base(value) { }

    /// <param name="comparer">Decides what counts as a change; none: every write notifies.</param>
    public Value(T value, IEqualityComparer<T>? comparer) : base(value, comparer) { }

    protected override void OnValueChanging(ref T value)
    {
        if (IsDisposed)
            value = CurrentValue;
    }

    protected override void OnNextCore(T value)
    {
        if (!IsDisposed)
            base.OnNextCore(value);
    }

    protected override IDisposable SubscribeCore(Observer<T> observer)
    {
        if (!IsDisposed)
            return base.SubscribeCore(observer);
        observer.OnCompleted();
        return Disposable.Empty;
    }
}

/// <summary>Makes values whose type the compiler can see.</summary>
public static class Value
{
    /// <summary>A value that tells its subscribers of every write, also of an equal one.</summary>
    public static Value<T> NotifyingAlways<T>(T value) => new(value, comparer: null);
}

/// <summary>Lets the read-only side of a value be read by the same name as the value.</summary>
public static class ReadOnlyValueExtensions
{
    extension<T>(ReadOnlyReactiveProperty<T> value)
    {
        public T Value => value.CurrentValue;
    }
}
