/*
 * Tries out the websocket, one backend call, the TLS connection and the crash handling, each apart
 * from the rest of the game. The websocket actions build on each other: the connection has to be
 * open before Subscribe, and Subscribe leaves the id that Unsubscribe needs. TestTLS reports
 * through its answer and through ResponseCode alike.
 */
using System.ComponentModel;
using System.Globalization;
using AWS;
using Drayline.Server;
using Velmora.Engine.Data;
using Velmora.Engine.Device;

namespace Drayline.Debugging;

// Single pieces of the game, tried by themselves.
public sealed partial class DebugOptions
{
    const string CertificateCategory = "AWS Certificate Test", CrashesCategory = "Crashes";

    static readonly ConsoleAnswer _noSocket = ConsoleAnswer.Failure("the websocket is not open");

    /// <summary>
    /// Guid.Empty until a Subscribe has completed, which Unsubscribe takes as the sign that there
    /// is nothing to end.
    /// </summary>
    Guid _subscriptionId;

    [Category(ServiceCategory), DisplayName("WebSocket Connection")]
    public async Task<ConsoleAnswer> TestWebSocketConnection()
    {
        if (!IsSignedIn)
            return NotSignedIn;
        if (!GraphQLws.IsOpen)
        {
            var connection = GraphQLws.ConnectAsync().SuppressThrow();
            // Waits for whichever comes first, the open socket or the end of the attempt. Without
            // the second condition an attempt that failed would be waited for without end; the
            // answer then depends on IsOpen alone.
            await Platform.Loop.Until(() => GraphQLws.IsOpen || connection.IsCompleted);
        }
        return GraphQLws.IsOpen ? "open" : _noSocket;
    }

    [Category(ServiceCategory), DisplayName("WebSocket Close")]
    public ConsoleAnswer TestWebSocketClose()
    {
        if (!GraphQLws.IsOpen)
            return _noSocket;
        GraphQLws.Close();
        return "closing";
    }

    [Category(ServiceCategory), DisplayName("ProfileTeamCreate")]
    public async Task<ConsoleAnswer> ProfileTeamCreate()
    {
        if (!IsSignedIn)
            return NotSignedIn;
        // No team coming back means that the call was refused.
        return await Backend.ProfileTeamCreate("myTeam", TeamAccessType.Opened) is { } team ? $"team {team.ID}" : _refused;
    }

    [Category(ServiceCategory), DisplayName("Subscribe")]
    public async Task<ConsoleAnswer> Subscribe()
    {
        if (!GraphQLws.IsOpen)
            return _noSocket;
        _subscriptionId = await GraphQLws.RequestSubscribe<Team>("subscription { data: profile_team_created { ID Name AccessType } }", OnMessage);
        return $"subscription {_subscriptionId}";
    }

    [Category(ServiceCategory), DisplayName("Unsubscribe")]
    public ConsoleAnswer Unsubscribe()
    {
        // An open socket is only demanded when there is a subscription to end. Without one the
        // tester reads that there is none, whatever the socket's state.
        if (_subscriptionId != Guid.Empty && !GraphQLws.IsOpen)
            return _noSocket;
        GraphQLws.RequestUnregisterSubscription(_subscriptionId);
        return _subscriptionId == Guid.Empty ? ConsoleAnswer.Failure("there is no subscription") : ConsoleAnswer.Done;
    }

    // As an error, so that it stands out in the log.
    static void OnMessage(Team? team) => Log.Error("Message received with team id: " + team?.ID);

    [Category(CertificateCategory)]
    public async Task<ConsoleAnswer> TestTLS()
    {
        // Emptied first, so that the result of an earlier run does not stand beside a call that is
        // still under way or was not sent at all.
        ResponseCode = "";
        if (!Uri.TryCreate(CloudSettings.Current.CertificateTestAddress, UriKind.Absolute, out var address) || address.Scheme != Uri.UriSchemeHttps)
            return ConsoleAnswer.Failure($"nothing was sent: cloud.json has no https address as {nameof(CloudSettings.CertificateTestAddress)}");
        var answer = await Platform.Http.Send(new HttpCall("GET", address.AbsoluteUri) { TimeOut = TimeSpan.FromSeconds(30) });
        // Only a connection error counts as failure. Under another outcome the status is shown as
        // it came, so a 404 gives the plain answer "404": the server was reached.
        var isFailure = answer.Outcome == HttpOutcome.ConnectionError;
        ResponseCode = isFailure ? answer.Error ?? "no answer" : answer.Status.ToString(CultureInfo.InvariantCulture);
        return new(ResponseCode, isFailure);
    }

    /// <summary>
    /// Set by TestTLS and not by the tester, so the setter has to announce the change itself.
    /// </summary>
    [Category(CertificateCategory)]
    public string ResponseCode
    {
        get;
        private set
        {
            field = value;
            OnPropertyChanged(nameof(ResponseCode));
        }
    } = "";

    /// <summary>
    /// Nothing in this method catches it; it goes to whoever invoked the action.
    /// </summary>
    [Category(CrashesCategory), Sort(20)]
    public void Exception() => throw new TestException("This is test exception");

    [Category(CrashesCategory), Sort(20)]
    public void AppCenterCrash() => Platform.CrashLog.GenerateTestCrash();
}
