/*
 * Signs in through the Google entry of SignInNetworks and passes the outcome to the listener. An
 * initial attempt only reports whether an account is already there; any other awaits the network's
 * own sign-in. The state is not stored here but read from the network's account.
 */
using AWS;
using Velmora.Engine.Device;

namespace Velmora.Services.Social;

/// <summary>The games account of an Android phone.</summary>
public sealed class SocialPlatformMobile : ASocialPlatform
{
    readonly SerialDisposable _asking = new();

    public override bool IsAuthenticated => Network.Account is { Id.Length: > 0 };

    /// <summary>
    /// Not null even when signed out, but an empty user instead, so use IsAuthenticated to tell the
    /// two apart.
    /// </summary>
    public override SocialUserInfo CurrentUser =>
        Network.Account is { } account ? new() { Id = account.Id, Name = account.Name, GoogleServerAuthCode = account.Token } : new();

    static ISignIn Network => SignInNetworks.Of(ProfileMergeSource.Google);

    public override void Authenticate(bool isInitial)
    {
        Logger.Log("Authenticate started");
        if (isInitial)
            Finish(IsAuthenticated ? "Success" : "UiSignInRequired");
        else
            Ask().RunLogged(onFailed: () => Finish("Failed"));
    }

    public override void SignOut()
    {
        // Cancels the token of a sign-in that is still being asked for.
        _asking.Disposable = null;
        Network.SignOut();
        _listener.OnAuthenticationChanged(CurrentUser);
    }

    async Task Ask()
    {
        var asking = new CancellationDisposable();
        // Replacing the previous entry cancels an earlier question, so the newest one holds the
        // live token.
        _asking.Disposable = asking;
        Finish(await Network.SignIn(asking.Token) is null ? "Canceled" : "Success");
    }

    /// <summary>
    /// The status only goes to the log; the listener learns the outcome from the account itself.
    /// </summary>
    void Finish(string status)
    {
        Logger.Log("Authenticate finished with result: {0}", status);
        _listener.OnAuthenticationChanged(CurrentUser);
    }
}
