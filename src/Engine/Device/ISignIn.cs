namespace Velmora.Engine.Device;

/// <param name="Token">Proves to the backend who it is. Never written to a log.</param>
public sealed record SocialAccount(string Id, string Name, string Token, string PictureAddress = "")
{
    public override string ToString() => Name;
}

/// <summary>The sign-in window of a social network.</summary>
public interface ISignIn
{
    string Network { get; }

    /// <summary>Null while nobody is signed in.</summary>
    SocialAccount? Account { get; }

    /// <summary>Answers later, never inside the call.</summary>
    /// <returns>Null when the player changed their mind.</returns>
    Task<SocialAccount?> SignIn(CancellationToken token = default);
    void SignOut();
}
