using AWS;

namespace Drayline.Core;

/// <summary>The login cannot go on. The player reads the message, and then it begins anew.</summary>
/// <param name="message">In the player's language.</param>
/// <param name="clearsCache">The stored documents may be to blame, so the next try downloads them.</param>
sealed class LoginFailure(string message, Exception? cause = null, bool clearsCache = false) : Exception(message, cause)
{
    public bool ClearsCache { get; } = clearsCache;

    public static LoginFailure Of(Exception error) =>
        new((error as IBackendException)?.PlayerMessage ?? LocalizationTerms.Windows_MessageBox.SomethingWentWrong, error);
}
