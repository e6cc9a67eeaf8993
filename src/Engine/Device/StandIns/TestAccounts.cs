namespace Velmora.Engine.Device.StandIns;

/// <summary>Signs in with a test account where the network's own window is missing.</summary>
/// <param name="tokenFor">Makes a token for an account that the game's own backend accepts.</param>
public sealed class TestAccounts(string network, Func<string, string> tokenFor) : ISignIn
{
    public string Network { get; } = network;

    /// <summary>Who signs in next. Empty: the player changes their mind.</summary>
    public string NextAccount { get; set; } = "driver";

    public SocialAccount? Account { get; private set; }

    public async Task<SocialAccount?> SignIn(CancellationToken token = default)
    {
        await Platform.Loop.Delay(0.5, Platform.Clock.RealTime, token);
        Account = NextAccount.Length == 0 ? null
            : new SocialAccount($"{Network.ToLowerInvariant()}-{NextAccount}", NextAccount, tokenFor(NextAccount));
        return Account;
    }

    public void SignOut() => Account = null;
}
