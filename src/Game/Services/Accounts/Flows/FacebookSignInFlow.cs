/*
 * Joins the common sign-in flow to FacebookService, which holds the account, so the flow keeps no
 * sign-in state of its own.
 */
using AWS;
using Drayline.Facebook;
using Drayline.Server;

namespace Drayline.UI.Windows;

sealed class FacebookSignInFlow() : SignInFlow(ProfileMergeSource.Facebook)
{
    readonly FacebookService _service = Services.Analytics.FacebookService;

    protected override string? AccountId => _service.Account?.Id;

    protected override string LinkedId { get => Profile.FacebookID ?? ""; set => Profile.FacebookID = value; }

    /// <summary>
    /// Only (false, true) is an account to link; a player who declines gives (false, false), a
    /// cancelled wait (true, false).
    /// </summary>
    protected override async Task<bool> SignIn(CancellationToken cancellationToken) => await _service.FbLogin(cancellationToken) is (false, true);

    protected override Task<(AlternativeProfileWrapper?, bool)> Connect(CancellationToken cancellationToken) => _service.Connect(cancellationToken);

    protected override Task<(bool, bool)> Link(CancellationTokenSource wait) => _service.LinkFacebookProfile(wait);

    protected override void SignOut() => _service.Logout();
}
