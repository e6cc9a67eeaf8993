using Velmora.Engine.Data;

namespace Drayline.Game.Tests.Evening;

/// <summary>A connection that loses one call in so many: some never arrive, of others only the answer is lost.</summary>
sealed class UnreliableHttp(IHttp good, Random chance) : IHttp
{
    static readonly HttpAnswer lost = new(HttpOutcome.ConnectionError, 0, [], new Dictionary<string, string>(), "The connection was lost");

    /// <summary>0: every call gets through.</summary>
    public int LosesOneIn { get; set; }

    public int LostCalls { get; private set; }

    public int UnderWay => good.UnderWay;

    public async Task<HttpAnswer> Send(HttpCall call, IProgress<float>? progress = null, CancellationToken cancellationToken = default)
    {
        if (LosesOneIn == 0 || chance.Next(LosesOneIn) > 0)
            return await good.Send(call, progress, cancellationToken);
        LostCalls++;
        if (chance.Next(2) == 0)
            await good.Send(call, progress, cancellationToken);
        return lost;
    }

    public IWebSocket CreateWebSocket(string url, string subProtocol) => good.CreateWebSocket(url, subProtocol);
}
