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

    public static ICloudScreen Current { get; set; } = new Nothing();
}
