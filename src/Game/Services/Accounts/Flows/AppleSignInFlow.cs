/*
 * Carries out the Apple side of a sign-in button. Prepare keeps the manager's Update running while
 * the window is shown, and every await on the manager depends on that. SignIn first checks the id
 * linked to the profile, then tries a stored credential or the full sign-in. It leaves the result
 * in _credential, from which Connect takes the token for the server.
 */
using AWS;
using Drayline.Server;
using Velmora.Async.Apple;
using Velmora.Utils.Extensions;

namespace Drayline.UI.Windows;

sealed class AppleSignInFlow() : SignInFlow(ProfileMergeSource.Apple)
{
    readonly IAppleAuthManager _manager = new AppleAuthManager(SignInNetworks.Of(ProfileMergeSource.Apple));
    AppleCredential? _credential;
    /// <summary>
    /// The linked id, once a check has found it signed in on this device; null after a check that
    /// did not.
    /// </summary>
    string? _authorizedId;

    /// <summary>
    /// A fresh credential goes first. Otherwise the checked id stands in, and as it equals LinkedId
    /// the button counts as linked without a new sign-in.
    /// </summary>
    protected override string? AccountId => _credential?.User ?? _authorizedId;

    protected override string LinkedId { get => Profile.AppleId ?? ""; set => Profile.AppleId = value; }

    protected override void Prepare(Window window, CancellationToken shown)
    {
        // Subscribed before the check below, whose answer only arrives through Update.
        Observable.EveryUpdate().Subscribe(_ => _manager.Update()).AddTo(window.WhileShown);
        if (LinkedId.Length > 0)
            CheckCredential(shown).RunLogged();
    }

    protected override async Task<bool> SignIn(CancellationToken cancellationToken)
    {
        try
        {
            // False here means that nothing is left to link, not that something failed.
            if (LinkedId.Length > 0 && await CheckCredential(cancellationToken))
            {
                Logger.LogWarning("Local AppleId matchs with Profile.AppleId");
                return false;
            }
            // Quick login is only for a profile without a linked id. With one, the check has just
            // shown that the device's account is absent or another, so the player is asked
            // outright.
            _credential = (LinkedId.Length == 0 ? await TryQuickLogin(cancellationToken) : null) ?? await FullSignIn(cancellationToken);
            if (_credential.IdentityToken is not null)
                return true;
            // Connect cannot do without the token, so the credential is dropped; kept, it would
            // still supply AccountId.
            Logger.LogError("Credential is {0}. IdentityToken isn't available.", _credential.GetType().Name);
            _credential = null;
        }
        catch (Exception error) when (error is OperationCanceledException or AppleException { AppleError.Code: AppleError.Cancelled })
        {
            Logger.Log("Sign in with Apple cancelled.");
        }
        catch (Exception error)
        {
            Logger.LogException(error);
        }
        return false;
    }

    /// <summary>
    /// Relies on a SignIn that returned true, which guarantees both the credential and its token.
    /// </summary>
    protected override Task<(AlternativeProfileWrapper?, bool)> Connect(CancellationToken cancellationToken) =>
        Credential.AppleSignin<AlternativeProfileWrapper>(
            Profile.ID, Convert.ToBase64String(_credential!.IdentityToken!), AlternativeProfile.Request, cancellationToken);

    protected override void SignOut()
    {
        _credential = null;
        SignInNetworks.Of(ProfileMergeSource.Apple).SignOut();
    }

    /// <returns>Whether the profile's account is the one that is signed in on this device.</returns>
    async Task<bool> CheckCredential(CancellationToken cancellationToken)
    {
        // Stays NotFound when the manager reports an error, so an unanswered check counts as not
        // authorized. A cancellation passes through to the caller.
        var state = CredentialState.NotFound;
        try
        {
            state = await _manager.GetCredentialStateAsync(LinkedId, cancellationToken);
        }
        catch (AppleException error)
        {
            Logger.LogWarning("GetCredentialState throws Exception:" + error);
        }
        Logger.Log($"Credential state is \"{state}\"");
        _authorizedId = state == CredentialState.Authorized ? LinkedId : null;
        return _authorizedId is not null;
    }

    async Task<AppleCredential?> TryQuickLogin(CancellationToken cancellationToken)
    {
        // Having no stored account gives code 1000, hence null, and the full sign-in follows. A
        // cancellation is let through, so that SignIn ends instead of asking again.
        try
        {
            Logger.Log("Trying QuickLogin...");
            return await _manager.QuickLoginAsync(cancellationToken);
        }
        catch (AppleException error) when (error.AppleError.Code != AppleError.Cancelled)
        {
            Logger.LogWarning("Quick login failed.");
            return null;
        }
    }

    Task<AppleCredential> FullSignIn(CancellationToken cancellationToken)
    {
        Logger.Log("Trying Sign In with Apple...");
        return _manager.LoginWithAppleIdAsync(LoginOptions.IncludeFullName, cancellationToken);
    }
}
