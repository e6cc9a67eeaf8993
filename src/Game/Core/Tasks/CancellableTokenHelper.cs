namespace Drayline.Core;

/// <summary>A cancellation token that can be renewed, for work of which only the latest round counts.</summary>
public sealed class CancellableTokenHelper : IDisposable
{
    CancellationTokenSource? _cancellationTokenSource;

    /// <summary>Never cancelled until the first new token is made.</summary>
    public CancellationToken CancellationToken { get; private set; }

    public CancellableTokenHelper SafeCancel()
    {
        if (_cancellationTokenSource is { IsCancellationRequested: false } source)
            source.Cancel();
        return this;
    }

    /// <summary>The old token stays as it is: cancel it first, or whoever holds it goes on.</summary>
    public CancellableTokenHelper GenerateNewToken()
    {
        _cancellationTokenSource?.Dispose();
        _cancellationTokenSource = new CancellationTokenSource();
        CancellationToken = _cancellationTokenSource.Token;
        return this;
    }

    public CancellationToken GetNewTokenWithCancel() => SafeCancel().GenerateNewToken().CancellationToken;

    public void Dispose() => _cancellationTokenSource?.Dispose();
}
