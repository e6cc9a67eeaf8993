namespace Velmora.Async.Apple;

/// <summary>The sign-in of an iOS phone. Each operation answers by one of its two callbacks, from a later <see cref="Update"/>.</summary>
public interface IAppleAuthManager
{
    /// <summary>Without a question, by a credential that is there already.</summary>
    void QuickLogin(Action<AppleCredential> result, Action<AppleError> error);

    void LoginWithAppleId(LoginOptions options, Action<AppleCredential> result, Action<AppleError> error);

    void GetCredentialState(string userId, Action<CredentialState> result, Action<AppleError> error);

    void Update();
}

[Flags]
public enum LoginOptions
{
    None = 0,
    IncludeFullName = 1,
    IncludeEmail = 2,
}

public enum CredentialState
{
    Revoked = 0,
    Authorized = 1,
    NotFound = 2,
    Transferred = 3,
}
