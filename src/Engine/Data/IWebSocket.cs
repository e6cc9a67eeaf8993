namespace Velmora.Engine.Data;

public enum SocketState { Connecting, Open, Closing, Closed }

/// <summary>What arrives waits in a queue until <see cref="Dispatch"/>; the owner calls it once a frame.</summary>
public interface IWebSocket
{
    SocketState State { get; }

    event Action? Opened;
    event Action<byte[]>? Received;
    event Action<string>? Failed;

    /// <summary>Comes exactly once, with the close code; 1006 when the connection just ended.</summary>
    event Action<int>? Closed;

    /// <summary>Ends when the connection has closed or could not be made.</summary>
    Task Connect();
    Task Send(string text);
    Task Close();
    void Dispatch();
}
