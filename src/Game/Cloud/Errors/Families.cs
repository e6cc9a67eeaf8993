namespace AWS;

/// <summary>Nothing can go on: the player reads the message and the game restarts.</summary>
public class BackendFatalException(string message) : Exception(message), IBackendException
{
    public BackendFatalException() : this("Fatal backend exception") { }

    public bool IsLogged { get; set; }
}

/// <summary>The player reads the message and plays on.</summary>
public abstract class BackendMessageException(string message, bool needToRethrow) : Exception(message), IBackendException
{
    protected BackendMessageException(bool needToRethrow) : this("Message backend exception", needToRethrow) { }

    public bool IsLogged { get; set; }

    /// <summary>The caller must know that its request failed.</summary>
    public bool NeedToRethrow { get; } = needToRethrow;
}

/// <summary>This version of the game is no longer served.</summary>
public abstract class BackendUpdateException(string message) : Exception(message), IBackendException
{
    protected BackendUpdateException() : this("Update backend exception") { }

    public bool IsLogged { get; set; }
}

/// <summary>The game and the backend no longer agree about the player's state; a restart fetches it anew.</summary>
public class BackendDesyncException(string message) : Exception(message), IBackendException
{
    public BackendDesyncException() : this("Desync backend exception") { }

    public bool IsLogged { get; set; }
}

/// <summary>The caller deals with it; the player sees nothing.</summary>
public abstract class BackendRethrowException(string message) : Exception(message), IBackendException
{
    protected BackendRethrowException() : this("Rethrow backend exception") { }

    public bool IsLogged { get; set; }
}
