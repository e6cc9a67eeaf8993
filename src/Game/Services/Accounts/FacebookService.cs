/*
 * Gives the game one entry to the social network: sign-in, linking to the profile, questions about
 * the account, and analytics events. Who is signed in is kept by the network object and read
 * afresh each time, so nothing here can disagree with it. FbLogin and APIAsync log their failures
 * and return a plain result. Init connects the event side and Dispose detaches it from the
 * application's resume event.
 */
using AWS;
using Drayline.Server;
using Velmora.Engine.Device;
using Velmora.Services.Analytics;
using Velmora.Services.Store;

namespace Drayline.Facebook;

/// <summary>The social network that every platform has: its sign-in, its questions about an account, and its own events.</summary>
public sealed class FacebookService(IApplicationHandler appHandler) : AnalyticsEventSender, IAnalyticsPurchaseSender
{
    public const string Service = "Social network";

    readonly IAnalyticsSink _sink = Platform.AnalyticsSink(Service);

    /// <summary>None while nobody is signed in.</summary>
    public SocialAccount? Account => Network.Account;

    public bool IsLoggedIn => Account is not null;

    static ISignIn Network => SignInNetworks.Of(ProfileMergeSource.Facebook);

    public override void Init()
    {
        // Followed before the sink is enabled, and each later change of the choice sets the
        // property anew.
        FollowDoNotShare(doNotShare =>
        {
            Logger.Log("FB.Mobile.SetDataProcessingOptions Limited Data usage set to {0}", doNotShare);
            _sink.SetProperty("data_processing_options", doNotShare ? "LDU country=1 state=1000" : "");
        });
        _sink.IsEnabled = true;
        // Dispose must remove this same handler, or the application handler would go on calling a
        // disposed service. The direct call below reports the present start, which is no resume.
        appHandler.ApplicationResumed += ActivateApp;
        ActivateApp();
    }

    public override void Dispose()
    {
        appHandler.ApplicationResumed -= ActivateApp;
        base.Dispose();
    }

    /// <summary>Never fails: what went wrong is logged.</summary>
    public async Task<(bool Cancelled, bool LoggedIn)> FbLogin(CancellationToken cancellationToken = default)
    {
        // An account that is already there counts as a success, without asking the player again.
        if (IsLoggedIn)
            return (false, true);
        try
        {
            // A player who declines gives null and ends as (false, false); Cancelled is true only
            // when the operation itself was cancelled.
            if (await Network.SignIn(cancellationToken) is null)
                Logger.LogWarning("User canceled connection");
            // The sign-in may succeed although the token was cancelled meanwhile. Throwing here
            // leads to the Logout below, so no account stays signed in unasked.
            cancellationToken.ThrowIfCancellationRequested();
        }
        catch (OperationCanceledException)
        {
            Logger.LogWarning("System canceled connection");
            Logout();
            return (true, false);
        }
        catch (Exception error)
        {
            Logger.LogException(error);
        }
        return (false, IsLoggedIn);
    }

    /// <inheritdoc cref="ProfileUtils.LinkProfile"/>
    public Task<(bool Switched, bool Failed)> LinkFacebookProfile(CancellationTokenSource? cts) =>
        ProfileUtils.LinkProfile(Connect(cts?.Token ?? default), ProfileMergeSource.Facebook, cts);

    /// <summary>
    /// Needs a current profile. Without an account an empty token is sent.
    /// </summary>
    internal Task<(AlternativeProfileWrapper?, bool)> Connect(CancellationToken cancellationToken) =>
        Credential.FacebookConnect<AlternativeProfileWrapper>(
            Managers.Profiles.Current!.ID, Account?.Token ?? "", AlternativeProfile.Request, cancellationToken);

    public void Logout() => Network.SignOut();

    /// <returns>The network's JSON text; none when the question could not be asked.</returns>
    public async Task<string?> APIAsync(string query, HttpMethod method)
    {
        // A failure becomes null, so callers need only one check for a missing answer.
        try
        {
            return await Network.Query(method.Method, query);
        }
        catch (Exception error)
        {
            Logger.LogException(error);
            return null;
        }
    }

    public void Purchase(PurchaseEventArgs args)
    {
        // No event goes to the sink from here; outside debug mode a log line is written.
        if (!Debug.IsDebugMode)
            Logger.Log("Do NOT send purchase event manually. Facebook sending them automatically");
    }

    protected override void Send(string eventName, Dictionary<string, object?> texts) => _sink.Send(eventName, texts);

    void ActivateApp()
    {
        Logger.Log("Activating app");
        _sink.Send("activate_app");
    }
}
