namespace AWS;

/// <summary>Every failure on the road to the backend.</summary>
public interface IBackendException
{
    /// <summary>A handler has shown or logged the failure, so nobody reports it a second time.</summary>
    bool IsLogged { get; set; }

    /// <summary>What the player reads. Many messages are in the words of code, which only the log should read.</summary>
    string PlayerMessage { get; }
}
