/*
 * Turns an input field's events into observables: subscribing attaches a listener to the event,
 * and disposing of the subscription takes that same listener off again.
 */
using Velmora.Engine.UI;

namespace Drayline.UI;

public static class InputFieldExtensions
{
    public static Observable<string> WhenChanged(this InputField input) =>
        Observable.FromEvent<string>(listener => input.ValueChanged += listener, listener => input.ValueChanged -= listener);

    /// <summary>Return was pressed.</summary>
    public static Observable<string> WhenSubmitted(this InputField input) =>
        Observable.FromEvent<string>(listener => input.Submitted += listener, listener => input.Submitted -= listener);
}
