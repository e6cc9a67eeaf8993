namespace Drayline.Core;

/// <summary>
/// Static state that belongs to one run of the game. A process that starts one host after another, as tests do, gets it anew
/// with each.
/// </summary>
public sealed class PerHost<T>(Func<T> create)
{
    Loop? _loop;
    T _value = default!;

    public T Value
    {
        get
        {
            if (!ReferenceEquals(_loop, Platform.Loop))
            {
                _value = create();
                _loop = Platform.Loop;
            }
            return _value;
        }
        set
        {
            _value = value;
            _loop = Platform.Loop;
        }
    }
}
