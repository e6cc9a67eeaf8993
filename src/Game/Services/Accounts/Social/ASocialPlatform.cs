/*
 * Base of the account providers that a SocialService drives. Initialize must come before
 * Authenticate or SignOut, because providers report through _listener, which is null until then,
 * and not by a return value.
 */
namespace Velmora.Services.Social;

/// <summary>One provider of accounts. It tells its listener of every result.</summary>
public abstract class ASocialPlatform : IDisposable
{
    protected ISocialPlatformListener _listener = null!;

    public abstract bool IsAuthenticated { get; }

    public abstract SocialUserInfo? CurrentUser { get; }

    protected ILogger Logger => LoggingService.GetLoggerExplicitly(GetType());

    public virtual void Initialize(ISocialPlatformListener listener) => _listener = listener;

    public abstract void Authenticate(bool isInitial);

    public abstract void SignOut();

    public virtual void Dispose() => GC.SuppressFinalize(this);
}
