/*
 * Keeps the sign-in state in step with one provider and offers it as a value to watch, an event
 * and a task to await. Initialize must come first, as it registers the service as the provider's
 * listener. Authenticate starts the provider, whose answer arrives in OnAuthenticationChanged;
 * that stores the user, sets State and raises the event. AuthenticateAsync builds on this by
 * waiting until State leaves WaitingForLogin.
 */
namespace Velmora.Services.Social;

/// <inheritdoc cref="ISocialService"/>
/// <typeparam name="TPlatform">The provider of accounts.</typeparam>
/// <typeparam name="TLogger">Gives the log its name.</typeparam>
public abstract class SocialService<TPlatform, TLogger> : ISocialService, ISocialPlatformListener where TPlatform : ASocialPlatform, new()
{
    readonly TPlatform _platform = new();
    readonly ILogger _logger = LoggingService.GetLoggerExplicitly(typeof(TLogger));

    protected SocialService() => IsLoggedIn = State.Select(static state => state == SocialServiceState.LoggedIn).ToReadOnlyReactiveProperty();

    /// <summary>
    /// Starts with an empty handler so that it can be raised without a null check.
    /// </summary>
    public event Action AuthenticationChanged = static () => { };

    public SocialUserInfo? CurrentUser { get; private set; }

    public ReadOnlyReactiveProperty<bool> IsLoggedIn { get; }

    public Value<SocialServiceState> State { get; } = new(SocialServiceState.None);

    public void Initialize()
    {
        _logger.Log("Init");
        _platform.Initialize(this);
        State.Value = SocialServiceState.None;
        CurrentUser = null;
    }

    public void Authenticate(bool isInitial)
    {
        _logger.Log("Starting authentication");
        if (TellIfAuthenticated())
            return;
        // Set before the provider starts, because it may answer within the call, as the mobile one
        // does for an initial attempt. Set afterwards, it would overwrite that answer and leave
        // AuthenticateAsync waiting.
        State.Value = SocialServiceState.WaitingForLogin;
        _platform.Authenticate(isInitial);
    }

    public async Task<(bool Cancelled, bool LoggedIn)> AuthenticateAsync(bool isInitial, CancellationToken cancellationToken = default)
    {
        if (TellIfAuthenticated())
            return (false, true);
        Authenticate(isInitial);
        if (State.Value == SocialServiceState.WaitingForLogin)
            await Platform.Loop.Until(() => State.Value != SocialServiceState.WaitingForLogin || cancellationToken.IsCancellationRequested);
        // A cancellation wins even over a sign-in that has just succeeded. Signing out reports
        // back through the listener, so State has left WaitingForLogin before the result is read.
        if (cancellationToken.IsCancellationRequested)
            SignOut();
        return (cancellationToken.IsCancellationRequested, IsLoggedIn.CurrentValue);
    }

    public void SignOut() => _platform.SignOut();

    public void OnAuthenticationChanged(SocialUserInfo? user)
    {
        CurrentUser = user;
        // Asks the provider instead of testing the user for null, since the mobile provider hands
        // over an empty user when signed out. CurrentUser is stored first, so watchers of State
        // already find the matching user.
        State.Value = _platform.IsAuthenticated ? SocialServiceState.LoggedIn : SocialServiceState.LoggedOff;
        _logger.Log("Authentication finished with state: '{0}' and User: {1}", State.Value, user?.ToString() ?? "null");
        AuthenticationChanged();
    }

    public void Dispose()
    {
        _logger.Log("Dispose");
        _platform.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Repeats an existing sign-in through the normal callback, so subscribers get a result
    /// although the provider is not started.
    /// </summary>
    bool TellIfAuthenticated()
    {
        if (!_platform.IsAuthenticated)
            return false;
        _logger.Log("Already authenticated.");
        OnAuthenticationChanged(_platform.CurrentUser);
        return true;
    }
}

public sealed class SocialServiceMobile : SocialService<SocialPlatformMobile, SocialServiceMobile>;

public sealed class SocialServiceFake : SocialService<SocialPlatformFake, SocialServiceFake>;
