namespace Drayline.Core;

/// <summary>
/// Static state that belongs to one run of the game. A process that starts one host after another, as tests do, gets it anew
/// with each.
/// </summary>
public sealed class PerHost<T>(Func<T> create)
{
    IClock? _clock;
    bool _isMade;
    T _value = default!;

    /// <summary>A slot that begins empty.</summary>
    public PerHost()
        : this(static () => default!)
    {
    }

    public T Value
    {
        get
        {
            if (!_isMade || !ReferenceEquals(_clock, Platform.ClockOrNone))
                Value = create();
            return _value;
        }
        set
        {
            _value = value;
            _clock = Platform.ClockOrNone;
            _isMade = true;
        }
    }
}
