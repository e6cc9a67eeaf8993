using System.Text;
using Velmora.Engine;
using Velmora.Engine.Data;

namespace Drayline.Fixtures;

/// <summary>A connection that can be slow and lose one call in so many: some never arrive, of others only the answer is lost.</summary>
public sealed class UnreliableHttp : IHttp
{
    public const string Complaint = "The connection was lost";

    /// <summary>Seconds of the game that a call may take; time enough to press something else.</summary>
    const double Slowest = 0.6;

    static readonly HttpAnswer lost = new(HttpOutcome.ConnectionError, 0, [], new Dictionary<string, string>(), Complaint);

    IHttp good = null!;

    /// <summary>None: every call gets through at once.</summary>
    public Random? Chance { get; set; }

    public int LosesOneIn { get; set; } = 20;
    public int Calls { get; private set; }
    public int LostCalls { get; private set; }

    /// <summary>Asked after each call: its answer never comes.</summary>
    public Func<HttpCall, bool>? Swallows { get; set; }

    /// <summary>Rewrites the text of every answer, as a damaged or a strange backend would.</summary>
    public Func<string, string>? Changes { get; set; }

    /// <summary>Asked before each call: it is never sent.</summary>
    public Func<HttpCall, bool>? Holds { get; set; }

    public int UnderWay => good.UnderWay;

    /// <summary>Lays it over the connection of a game that has just been started.</summary>
    public UnreliableHttp Over(IHttp good)
    {
        this.good = good;
        return this;
    }

    public async Task<HttpAnswer> Send(HttpCall call, IProgress<float>? progress = null, CancellationToken cancellationToken = default)
    {
        Calls++;
        // As it is shipped, the game talks to nobody but its own backend.
        if (new Uri(call.Url).Host is var host && !host.EndsWith(AWS.CloudSettings.LocalSuffix, StringComparison.Ordinal))
            Log.Error($"A call leaves this computer, for {host}");
        if (Holds?.Invoke(call) == true)
            return await new TaskCompletionSource<HttpAnswer>().Task;
        if (Chance is not { } chance)
        {
            var whole = await good.Send(call, progress, cancellationToken);
            if (Changes is { } change && call.Method == "POST")
                whole = whole with { Body = Encoding.UTF8.GetBytes(change(Encoding.UTF8.GetString(whole.Body))) };
            return Swallows?.Invoke(call) == true ? await new TaskCompletionSource<HttpAnswer>().Task : whole;
        }

        var (isLost, arrives, takes) = (chance.Next(LosesOneIn) == 0, chance.Next(2) == 0, Slowest * chance.NextDouble());
        LostCalls += isLost ? 1 : 0;
        var answer = !isLost || arrives ? await good.Send(call, progress, cancellationToken) : lost;
        await Platform.Loop.Delay(takes, Platform.Clock.RealTime, cancellationToken);
        return isLost ? lost : answer;
    }

    public IWebSocket CreateWebSocket(string url, string subProtocol) => good.CreateWebSocket(url, subProtocol);
}
