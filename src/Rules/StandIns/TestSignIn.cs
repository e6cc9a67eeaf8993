namespace Drayline.StandIns;

/// <summary>
/// Stands in for the sign-in windows of social networks where there are none: a token names the test account itself.
/// The game's own backend accepts such tokens, a real one does not.
/// </summary>
public static class TestSignIn
{
    const int MaxAccountLength = 64;

    public static string TokenFor(string account) => $"test:{account}:{Guid.NewGuid():N}";

    /// <summary>Null when the token was not made here.</summary>
    public static string? AccountOf(string token) =>
        token.Split(':') is ["test", { Length: > 0 and <= MaxAccountLength } account, _]
        && account.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '@' or '.' or '_' or '-')
            ? account
            : null;
}
