namespace Velmora.Services.Social;

public enum SocialServiceState
{
    None = 0,
    LoggedIn = 1,
    WaitingForLogin = 2,
    LoggedOff = 3,
}

/// <summary>The sign-in to the device's own account for games. It knows nothing of the game's backend.</summary>
public interface ISocialService : IService
{
    event Action AuthenticationChanged;

    /// <summary>None before the first result.</summary>
    SocialUserInfo? CurrentUser { get; }

    ReadOnlyReactiveProperty<bool> IsLoggedIn { get; }

    Value<SocialServiceState> State { get; }

    /// <param name="isInitial">The player is not asked anything.</param>
    void Authenticate(bool isInitial);

    /// <summary>Has no time-out of its own. A cancellation signs out.</summary>
    Task<(bool Cancelled, bool LoggedIn)> AuthenticateAsync(bool isInitial, CancellationToken cancellationToken = default);

    void SignOut();
}
