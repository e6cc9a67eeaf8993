/*
 * Turns the callback operations of IAppleAuthManager into tasks, each through an AsyncWrapper of
 * its own because a wrapper serves once. The answers come from the manager's Update, so something
 * must keep calling that while a task is awaited. Cancelling ends the wait, not the operation
 * behind it.
 */
using Velmora.Async.Apple;

namespace Velmora.Utils.Extensions;

/// <summary>Each fails with an <see cref="AppleException"/> when the manager reports an error.</summary>
public static class AppleAuthManagerTaskExtensions
{
    public static Task<AppleCredential> QuickLoginAsync(this IAppleAuthManager manager, CancellationToken cancellationToken) =>
        new AsyncWrapperNoArguments<AppleCredential>(manager.QuickLogin).InvokeAsync(cancellationToken);

    public static Task<AppleCredential> LoginWithAppleIdAsync(
        this IAppleAuthManager manager, LoginOptions loginOptions, CancellationToken cancellationToken) =>
        new AsyncWrapper<LoginOptions, AppleCredential>().Wrap(loginOptions, manager.LoginWithAppleId, cancellationToken);

    public static Task<CredentialState> GetCredentialStateAsync(
        this IAppleAuthManager manager, string userId, CancellationToken cancellationToken) =>
        new AsyncWrapper<string, CredentialState>().Wrap(userId, manager.GetCredentialState, cancellationToken);
}
