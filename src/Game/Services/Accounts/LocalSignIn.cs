using Drayline.StandIns;
using Drayline.UI.Windows;
using Newtonsoft.Json;
using Velmora.Engine.Device;

namespace Drayline.Core;

/// <summary>
/// Stands in for the sign-in of a network: the player picks one of the accounts of this computer. Only the game's own backend takes
/// their tokens. A sign-in lasts until the game ends, so that the next one at the computer can choose again.
/// </summary>
sealed class LocalSignIn : ISignIn
{
    /// <summary>Addresses that begin so name one of the game's own faces.</summary>
    public const string PictureScheme = "face:";

    public SocialAccount? Account { get; private set; }

    public bool IsAsking { get; private set; }

    public async Task<SocialAccount?> SignIn(CancellationToken token = default)
    {
        IsAsking = true;
        try
        {
            var chosen = await Managers.Windows.GetWindow<AccountsWindow>().Choose(token);
            token.ThrowIfCancellationRequested();
            chosen?.Remember();
            return Account = chosen is null ? null : new(chosen.Id, chosen.Name, TestSignIn.TokenFor(chosen.Id));
        }
        finally
        {
            IsAsking = false;
        }
    }

    public void SignOut() => Account = null;

    public Task<string?> Query(string method, string query) => Task.FromResult(
        Account is { } account && method == "GET" && query.StartsWith("me/picture", StringComparison.Ordinal)
            ? JsonConvert.SerializeObject(new { data = new { is_silhouette = false, url = PictureScheme + new LocalAccount(account.Name).Face } })
            : null);
}
