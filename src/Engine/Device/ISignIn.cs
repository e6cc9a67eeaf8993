namespace Velmora.Engine.Device;

/// <summary>The sign-in window of a social network.</summary>
public interface ISignIn
{
    /// <summary>Null while nobody is signed in.</summary>
    SocialAccount? Account { get; }

    /// <summary>Its window is open: the game waits for the player, who may take any time, and not for the network.</summary>
    bool IsAsking { get; }

    /// <summary>Answers later, never inside the call.</summary>
    /// <returns>Null when the player changed their mind.</returns>
    Task<SocialAccount?> SignIn(CancellationToken token = default);

    void SignOut();

    /// <summary>Asks the network about the account that is signed in.</summary>
    /// <returns>A JSON text; none when there is no answer.</returns>
    Task<string?> Query(string method, string query);
}
