/*
 * Turns the awaitable sign-in of ISignIn into the callback operations of IAppleAuthManager. Each
 * operation only queues its answer, and Update runs the queue, so no callback comes inside the
 * call that asked. Without regular calls of Update nothing is ever answered.
 */
using System.Text;
using Velmora.Engine.Device;

namespace Velmora.Async.Apple;

/// <summary>The operations of an iOS phone's sign-in, over the platform's sign-in window.</summary>
sealed class AppleAuthManager(ISignIn network) : IAppleAuthManager
{
    readonly Queue<Action> _answers = [];

    public void QuickLogin(Action<AppleCredential> result, Action<AppleError> error) =>
        Answer(network.Account, AppleError.Unspecified, result, error);

    public void LoginWithAppleId(LoginOptions options, Action<AppleCredential> result, Action<AppleError> error)
    {
        // A sign-in that throws is answered with Failed, one that returns no account with
        // Cancelled.
        Ask().RunLogged(onFailed: () => Answer(null, AppleError.Failed, result, error));

        async Task Ask() => Answer(await network.SignIn(), AppleError.Cancelled, result, error);
    }

    /// <summary>
    /// The account is compared when Update runs the answer, not when the question is put.
    /// </summary>
    public void GetCredentialState(string userId, Action<CredentialState> result, Action<AppleError> error) =>
        _answers.Enqueue(() => result(network.Account?.Id == userId ? CredentialState.Authorized : CredentialState.NotFound));

    public void Update()
    {
        // What an answer asks for in its turn waits for the next frame.
        for (var waiting = _answers.Count; waiting > 0; waiting--)
            _answers.Dequeue()();
    }

    void Answer(SocialAccount? account, int codeWithout, Action<AppleCredential> result, Action<AppleError> error) => _answers.Enqueue(
        account is null ? () => error(new(codeWithout)) : () => result(new(account.Id, Encoding.UTF8.GetBytes(account.Token))));
}
