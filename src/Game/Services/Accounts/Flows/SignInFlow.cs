using AWS;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.Server;

namespace Drayline.UI.Windows;

/// <summary>What a sign-in button does: the network's sign-in, the link to the profile, and what follows from that.</summary>
abstract class SignInFlow(ProfileMergeSource network)
{
    const int QuietTries = 3;

    /// <summary>The flow that has made the game restart with another career.</summary>
    static readonly PerHost<SignInFlow?> _switching = new();

    bool _isRunning;

    protected static Velmora.Services.Logging.ILogger Logger => LoggingService.GetLoggerExplicitly(typeof(SignInButtonsHelper));

    protected static Profile Profile => Managers.Profiles.Current!;

    /// <summary>Of the account that is signed in at the network; none without one.</summary>
    protected abstract string? AccountId { get; }

    /// <summary>Of the network's account that the profile has.</summary>
    protected abstract string LinkedId { get; set; }

    bool IsLinked => AccountId is { Length: > 0 } id && id == LinkedId;

    /// <summary>
    /// Called at each login. A career that was begun for an account gets it now, so that its player finds it again without
    /// having to sign in a second time.
    /// </summary>
    public static async Task LinkNewCareer(CancellationToken cancellationToken)
    {
        var flow = _switching.Value;
        _switching.Value = null;
        if (flow is { IsLinked: false })
            await flow.LinkQuietly(cancellationToken);
    }

    /// <summary>
    /// The tutorial locks the profile, and has a sign-in button only in its first talk. Who shares the computer with somebody in the
    /// middle of it is asked at the login, and so never has to play the other's lessons.
    /// </summary>
    public static Task OfferWayOutOfTutorial(CancellationToken cancellationToken)
    {
        var tutorial = Managers.Tutorial;
        SignInFlow flow = new FacebookSignInFlow();
        return tutorial.IsFinished.CurrentValue || tutorial.IsStepActive(TutorialGlobalStepsEnum.RaceInitial) || flow.AccountId is not null
            || LocalAccount.Listed.All(account => account.Id == flow.LinkedId)
            ? Task.CompletedTask
            : flow.Click(cancellationToken);
    }

    public void Wire(UIButton button, Window window)
    {
        var shown = new CancellationDisposable().AddTo(window.WhileShown).Token;
        Prepare(window, shown);
        Observable.EveryValueChanged(this, static flow => !flow._isRunning && !flow.IsLinked)
            .Subscribe(isFree => button.Interactable = isFree).AddTo(window.WhileShown);
        button.WhenClicked(() => Click(shown)).AddTo(window.WhileShown);
    }

    /// <param name="shown">Cancelled when the window hides.</param>
    protected virtual void Prepare(Window window, CancellationToken shown) { }

    /// <returns>Whether there is an account to link now.</returns>
    protected abstract Task<bool> SignIn(CancellationToken cancellationToken);

    protected abstract Task<(AlternativeProfileWrapper? Other, bool AlreadyLinked)> Connect(CancellationToken cancellationToken);

    protected virtual Task<(bool Switched, bool Failed)> Link(CancellationTokenSource wait) =>
        ProfileUtils.LinkProfile(Connect(wait.Token), network, wait);

    protected abstract void SignOut();

    async Task Click(CancellationToken shown)
    {
        if (_isRunning || IsLinked)
            return;
        _isRunning = true;
        using var wait = CancellationTokenSource.CreateLinkedTokenSource(shown);
        try
        {
            var flow = Run(wait);
            await Cover(flow, wait);
            await flow;
        }
        finally
        {
            _isRunning = false;
        }
    }

    /// <summary>Until the flow has ended, asks the player something, or has taken too long.</summary>
    async Task Cover(Task flow, CancellationTokenSource wait)
    {
        using var blocker = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
        for (var waited = 0f; !flow.IsCompleted && !wait.IsCancellationRequested; await Platform.Loop.NextFrame())
        {
            if (!SignInNetworks.Of(network).IsAsking)
                waited += Platform.Clock.UnscaledDeltaTime;
            if (waited >= SignInButtonsHelper.LinkTimeoutSec)
                wait.Cancel();
        }
    }

    async Task Run(CancellationTokenSource wait)
    {
        if (!await SignIn(wait.Token))
            return;
        var (switched, failed) = await Link(wait);
        if (failed)
            SignOut();
        else if (switched)
        {
            _switching.Value = this;
            MainEventsHelper.RestartGame();
        }
        else
            LinkedId = AccountId ?? "";
    }

    async Task LinkQuietly(CancellationToken cancellationToken)
    {
        for (var tries = 0; tries < QuietTries && LinkedId.Length == 0; tries++)
            try
            {
                if (await Connect(cancellationToken) is not (null, false))
                    break;
                LinkedId = AccountId ?? "";
                return;
            }
            catch (Exception error)
            {
                Logger.LogWarning("The new career could not be given its account: " + error.Message);
                if (error is not BackendNetworkErrorException)
                    break;
            }
        // The profile window then shows the truth: this career is not that account's.
        SignOut();
    }
}
