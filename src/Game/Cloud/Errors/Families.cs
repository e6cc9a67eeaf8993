using Texts = Drayline.Core.LocalizationTerms.Windows_MessageBox;

namespace AWS;

/// <summary>What the five families have in common.</summary>
public abstract class BackendException(string message) : Exception(message), IBackendException
{
    public bool IsLogged { get; set; }

    public virtual string PlayerMessage => Message;
}

/// <summary>Nothing can go on: the player is told and the game restarts.</summary>
public class BackendFatalException(string message) : BackendException(message)
{
    public BackendFatalException() : this("Fatal backend exception") { }

    public override string PlayerMessage => Texts.SomethingWentWrong;
}

/// <summary>A fatal failure whose message is written for the player.</summary>
public abstract class ExplainedFatalException(string message) : BackendFatalException(message)
{
    public override string PlayerMessage => Message;
}

/// <summary>The player reads the message and plays on.</summary>
public abstract class BackendMessageException(string message, bool needToRethrow) : BackendException(message)
{
    protected BackendMessageException(bool needToRethrow) : this("Message backend exception", needToRethrow) { }

    /// <summary>The caller must know that its request failed.</summary>
    public bool NeedToRethrow { get; } = needToRethrow;
}

/// <summary>This version of the game is no longer served.</summary>
public abstract class BackendUpdateException(string message) : BackendException(message)
{
    protected BackendUpdateException() : this("Update backend exception") { }
}

/// <summary>The game and the backend no longer agree about the player's state; a restart fetches it anew.</summary>
public class BackendDesyncException(string message) : BackendException(message)
{
    public BackendDesyncException() : this("Desync backend exception") { }

    /// <summary>Why, in the player's language; none when there is nothing that a player could use.</summary>
    public string? Reason { get; init; }

    public override string PlayerMessage => Reason ?? Texts.DesyncDefault;
}

/// <summary>The caller deals with it; the player sees nothing.</summary>
public abstract class BackendRethrowException(string message) : BackendException(message)
{
    protected BackendRethrowException() : this("Rethrow backend exception") { }

    public override string PlayerMessage => Texts.SomethingWentWrong;
}
