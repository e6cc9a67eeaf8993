namespace Drayline.UI;

/// <summary>Several fingers count only while no shown window forbids it.</summary>
public static class GlobalMultiTouchCounter
{
    static readonly ILogger _logger = LoggingService.GetLoggerExplicitly(typeof(GlobalMultiTouchCounter));
    static readonly PerHost<HashSet<DisableToken>> _tokens = new(static () => []);

    /// <summary>Whether several fingers are wanted when nobody forbids them; not before the first reset.</summary>
    static readonly PerHost<bool> _state = new();

    public static IDisposable GetDisableToken()
    {
        var token = new DisableToken();
        _tokens.Value.Add(token);
        _UpdateState("AddToken");
        return token;
    }

    /// <summary>Forgets all tokens, also lost ones. Called at each start and restart of the game.</summary>
    public static void Reset()
    {
        _state.Value = true;
        _tokens.Value.Clear();
        _UpdateState("Reset");
    }

    static void _UpdateState(string caller)
    {
        var wanted = _state.Value && _tokens.Value.Count == 0;
        if (Platform.Input.IsMultiTouch == wanted)
            return;
        Platform.Input.IsMultiTouch = wanted;
        _logger.Log("{0}-> multitouch: {1} tokens: {2}", caller, wanted, _tokens.Value.Count);
    }

    sealed class DisableToken : IDisposable
    {
        public void Dispose()
        {
            if (_tokens.Value.Remove(this))
                _UpdateState("RemoveToken");
        }
    }
}
