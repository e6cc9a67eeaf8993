/*
 * Switches the strip of a profile window between its signed-in and signed-out panels. Connect
 * watches the signed-in name while the window is shown and has Show redraw on a change, and it
 * wires the sign-in buttons to the same window.
 */
using Drayline.UI.Windows;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The strip of a profile window that tells whose career this is, with the buttons to sign in.</summary>
public sealed class SignInView : Component
{
    UIButton _buttonSignInFacebook = null!, _buttonSignInGoogle = null!, _buttonSignInApple = null!;
    SceneObject _panelNotSignedIn = null!, _panelSignedIn = null!;
    Text _hint = null!, _accountName = null!;

    /// <summary>
    /// The first name found wins: Facebook, then Apple, then the device's games account, which
    /// counts only in the LoggedIn state.
    /// </summary>
    static string? SignedInName =>
        Services.Analytics.FacebookService.Account?.Name ?? SignInNetworks.Of(AWS.ProfileMergeSource.Apple).Account?.Name
        ?? (Services.Social.State.Value == Velmora.Services.Social.SocialServiceState.LoggedIn ? Services.Social.CurrentUser?.Name : null);

    /// <summary>Until the window hides.</summary>
    public void Connect(Window window)
    {
        // One polled value covers three separate sources. The current name arrives on subscribing,
        // so the panels are set before anything changes.
        Observable.EveryValueChanged(this, static _ => SignedInName).Subscribe(Show).AddTo(window.WhileShown);
        SignInButtonsHelper.FacebookButtonInitialization(_buttonSignInFacebook, window);
        SignInButtonsHelper.PlayGamesButtonInitialization(_buttonSignInGoogle, window);
        SignInButtonsHelper.AppleButtonInitialization(_buttonSignInApple, window);
    }

    void Show(string? signedInName)
    {
        (_panelNotSignedIn.ActiveSelf, _panelSignedIn.ActiveSelf) = (signedInName is null, signedInName is not null);
        _accountName.Text = signedInName ?? "";
        var profile = Managers.Profiles.Current;
        // Looks at the ids stored in the profile, not at who is signed in: a linked profile gets
        // the HasAccount hint even when signed out. No profile, or only empty ids, gives the plain
        // message.
        var hasAccount = profile is { FacebookID.Length: > 0 } or { GoogleId.Length: > 0 } or { AppleId.Length: > 0 };
        _hint.Term = hasAccount ? "Windows/ProfileLocal/HasAccount" : "Windows/ProfileLocal/Message";
    }
}
