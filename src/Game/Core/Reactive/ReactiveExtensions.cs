using System.Numerics;

namespace Drayline.Core;

public static class ReactiveExtensions
{
    /// <summary>Keeps two values in step. At the start the second one wins.</summary>
    public static IDisposable TwoWayBinding<T>(this ReactiveProperty<T> x1, ReactiveProperty<T> x2) =>
        x1.TwoWayBinding(x2, static value => value, static value => value);

    public static IDisposable TwoWayBinding<T1, T2>(
        this ReactiveProperty<T1> x1, ReactiveProperty<T2> x2, Func<T1, T2> firstValueSelector, Func<T2, T1> secondValueSelector) =>
        x1.TwoWayBinding(x2, value => x1.Value = value, firstValueSelector, value => x2.Value = value, secondValueSelector);

    /// <summary>
    /// The general form: each side's values are turned into the other's and handed to its setter. What a setter makes its own
    /// side say is not sent back.
    /// </summary>
    public static IDisposable TwoWayBinding<T1, T2>(
        this Observable<T1> x1, Observable<T2> x2,
        Action<T1> firstValueSetter, Func<T1, T2> firstValueSelector,
        Action<T2> secondValueSetter, Func<T2, T1> secondValueSelector)
    {
        var ignoreSubscription = false;
        return Disposable.Combine(
            x2.Subscribe(value => Pass(() => firstValueSetter(secondValueSelector(value)))),
            x1.Subscribe(value => Pass(() => secondValueSetter(firstValueSelector(value)))));

        void Pass(Action write)
        {
            if (ignoreSubscription)
                return;
            ignoreSubscription = true;
            try
            {
                write();
            }
            finally
            {
                ignoreSubscription = false;
            }
        }
    }

    public static class EqualityComparer
    {
        /// <summary>Equal only when all sixteen numbers are, so the smallest turn of a decal is a change.</summary>
        public static IEqualityComparer<Matrix4x4> Matrix4x4 { get; } = EqualityComparer<Matrix4x4>.Default;
    }
}
