namespace Velmora.Utils;

public static class Disposer
{
    /// <summary>Ends what the field holds, if anything, and empties the field. Nothing in the game uses it today.</summary>
    public static void SafeDispose<T>(ref T? disposable) where T : class, IDisposable
    {
        var ended = disposable;
        disposable = null;
        ended?.Dispose();
    }
}
