using AWS;

namespace Drayline.Core;

/// <summary>The login cannot go on. The player reads the message, and then it begins anew.</summary>
/// <param name="message">In the player's language.</param>
/// <param name="clearsCache">The stored documents may be to blame, so the next try downloads them.</param>
sealed class LoginFailure(string message, Exception? cause = null, bool clearsCache = false) : Exception(message, cause)
{
    public bool ClearsCache { get; } = clearsCache;

    /// <summary>Failures of the backend speak to the player; others in the words of code, which only the log should read.</summary>
    public static LoginFailure Of(Exception error, string messageWithout) => new(
        error is not IBackendException ? LocalizationTerms.Windows_MessageBox.SomethingWentWrong
            : string.IsNullOrEmpty(error.Message) ? messageWithout
            : error.Message,
        error);
}
