/*
 * Joins the common sign-in flow to the social service for a Google account, reading the user from
 * the service whenever it is needed.
 */
using AWS;
using Drayline.Server;
using Velmora.Services.Social;

namespace Drayline.UI.Windows;

sealed class PlayGamesSignInFlow() : SignInFlow(ProfileMergeSource.Google)
{
    readonly ISocialService _service = Services.Social;

    /// <summary>
    /// The user's id counts only while the service reports a login, so a user left over from before
    /// does not look linked.
    /// </summary>
    protected override string? AccountId => _service.IsLoggedIn.CurrentValue ? _service.CurrentUser?.Id : null;

    protected override string LinkedId { get => Profile.GoogleId ?? ""; set => Profile.GoogleId = value; }

    protected override async Task<bool> SignIn(CancellationToken cancellationToken) =>
        await _service.AuthenticateAsync(isInitial: false, cancellationToken) is (false, true);

    /// <summary>
    /// Sends the user's server code, or an empty text when there is none.
    /// </summary>
    protected override Task<(AlternativeProfileWrapper?, bool)> Connect(CancellationToken cancellationToken) =>
        Credential.GoogleSignin<AlternativeProfileWrapper>(
            Profile.ID, _service.CurrentUser?.GoogleServerAuthCode ?? "", AlternativeProfile.Request, cancellationToken);

    protected override void SignOut() => _service.SignOut();
}
