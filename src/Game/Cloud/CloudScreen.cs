namespace AWS;

/// <summary>What the cloud client shows of itself.</summary>
public interface ICloudScreen
{
    /// <summary>The sign that the game waits for the server, until the result is disposed.</summary>
    IDisposable ShowWaiting();
}

public static class CloudScreen
{
    sealed class Nothing : ICloudScreen
    {
        public IDisposable ShowWaiting() => Disposable.Empty;
    }

    static readonly PerHost<ICloudScreen> _current = new(static () => new Nothing());

    public static ICloudScreen Current { get => _current.Value; set => _current.Value = value; }
}
