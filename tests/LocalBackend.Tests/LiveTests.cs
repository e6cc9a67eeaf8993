/*
 * Follows a subscription over a real WebSocket from the handshake to the first news, and checks
 * that a wrongly signed handshake is turned down. Connect puts the signed header into the address,
 * and Send and Receive then carry one JSON message each. The order matters: the subscription must
 * hold before the mutation that makes the news.
 */
using System.Net.WebSockets;
using System.Text;
using System.Text.Json.Nodes;

namespace Drayline.LocalBackend.Tests;

public class LiveTests
{
    [Fact]
    public async Task ASubscriberHearsOfANewTeam()
    {
        await using var backend = await TestBackend.Start();
        var player = await backend.Join();
        using var socket = await Connect(backend, player.SignLive("/graphql/connect", "{}"));

        await Send(socket, new JsonObject { ["type"] = "connection_init" });
        Assert.Equal("connection_ack", (string)(await Receive(socket))["type"]!);
        Assert.Equal("ka", (string)(await Receive(socket))["type"]!);
        const string query = """{"query":"subscription{data:profile_team_created{Name AccessType}}","variables":{}}""";
        // The subscription carries a signature of its own, made over the same query string that is
        // sent as data; a change to one without the other would break the match.
        await Send(socket, new JsonObject
        {
            ["id"] = "1",
            ["type"] = "start",
            ["payload"] = new JsonObject
            {
                ["data"] = query,
                ["extensions"] = new JsonObject { ["authorization"] = player.SignLive("/graphql", query) },
            },
        });
        // Messages are read in their order: once this is answered, the subscription holds.
        await Send(socket, new JsonObject { ["type"] = "connection_init" });
        // Takes the connection_ack off the socket. The "ka" that follows it is left for the loop
        // below, which skips any number of them.
        await Receive(socket);
        await player.Execute("mutation{profile_team_create(ID:\"#id\",TeamName:\"Night Haulers\",TeamAccess:OnDemand){ID}}");

        var news = await Receive(socket);
        while ((string)news["type"]! == "ka")
            news = await Receive(socket);
        // The outer "data" belongs to the GraphQL result, the inner one is the alias in the query.
        // The comparison is by text, so the order of the members counts too.
        Assert.Equal("""{"data":{"data":{"Name":"Night Haulers","AccessType":"OnDemand"}}}""", news["payload"]!.ToJsonString());
    }

    [Fact]
    public async Task StrangersHearNothing()
    {
        await using var backend = await TestBackend.Start();
        var player = await backend.Join();

        // The header is signed for /graphql while Connect goes to /graphql/connect, so the
        // handshake fails and ConnectAsync throws before any message is sent.
        await Assert.ThrowsAsync<WebSocketException>(() => Connect(backend, player.SignLive("/graphql", "{}")));
    }

    static async Task<ClientWebSocket> Connect(TestBackend backend, JsonObject header)
    {
        // Base64 can contain "+", "/" and "=", which have meanings of their own in a query, hence
        // the escaping.
        static string Pack(string text) => Uri.EscapeDataString(Convert.ToBase64String(Encoding.UTF8.GetBytes(text)));

        var socket = new ClientWebSocket();
        socket.Options.AddSubProtocol("graphql-ws");
        var address = new UriBuilder(backend.Http.BaseAddress!)
        {
            Scheme = "ws",
            Path = "/graphql/connect",
            Query = $"header={Pack(header.ToJsonString())}&payload={Pack("{}")}",
        };
        await socket.ConnectAsync(address.Uri, CancellationToken.None);
        return socket;
    }

    static Task Send(ClientWebSocket socket, JsonObject message) =>
        socket.SendAsync(Encoding.UTF8.GetBytes(message.ToJsonString()), WebSocketMessageType.Text, true, CancellationToken.None);

    static async Task<JsonNode> Receive(ClientWebSocket socket)
    {
        // A message has to arrive in one read and fit into 10,000 bytes, as the parts are not
        // joined. After 30 seconds of silence the token cancels the read, so a missing message
        // fails the test instead of hanging it.
        var buffer = new byte[10_000];
        var part = await socket.ReceiveAsync(buffer, new CancellationTokenSource(TimeSpan.FromSeconds(30)).Token);
        return JsonNode.Parse(buffer.AsSpan(0, part.Count))!;
    }
}
