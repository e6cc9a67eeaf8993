/*
 * Checks a backend under callers who stall, crowd or never return: an unfinished upload is cut
 * off, a gate hands on its places per key, and unused identities expire while a player's stays.
 * xUnit makes an instance for each case, so each has its own folder, deleted after the method has
 * disposed its host.
 */
using System.Net.Sockets;
using System.Text;
using System.Text.Json.Nodes;
using Drayline.LocalBackend.Http;
using Drayline.LocalBackend.Identity;

namespace Drayline.LocalBackend.Tests;

/// <summary>What strangers can do to a backend that several share.</summary>
public sealed class SharedBackendTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("drayline-shared-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData(1_000)]
    [InlineData(1_000_000)]
    public async Task AnUploadThatNeverEndsIsCutOff(int sentAtFirst)
    {
        await using var backend = await LocalBackendHost.Start(new LocalBackendOptions
        {
            DataFolder = folder,
            ContentFolder = TestBackend.Content,
            LongestUpload = TimeSpan.FromSeconds(0.2),
            Log = _ => { },
        });
        using var client = new TcpClient("127.0.0.1", backend.BaseAddress.Port);
        var stream = client.GetStream();
        // The header promises 2,000,000 bytes but at most 1,000,000 + 300 * 100 = 1,030,000
        // follow, so the request can never complete.
        await stream.WriteAsync(Encoding.ASCII.GetBytes("POST /graphql HTTP/1.1\r\nHost: x\r\nContent-Length: 2000000\r\n\r\n"));

        // Fast enough for the server to believe in it.
        await Assert.ThrowsAnyAsync<IOException>(async () =>
        {
            await stream.WriteAsync(new byte[sentAtFirst]);
            // A write can still succeed just after the server closes, so writing goes on until one
            // fails; 300 pauses of 50 ms give about 15 s against a limit of 0.2 s.
            for (var i = 0; i < 300; i++)
            {
                await stream.WriteAsync(new byte[100]);
                await Task.Delay(50);
            }
        });
    }

    [Fact]
    public async Task ThePlaceOfEachKeyIsGivenOnInOrderAndNobodyIsRefused()
    {
        var gate = new FairGate<string>(most: 1);
        var first = await gate.Enter("a");
        var waiting = gate.Enter("a");
        // With one place per key, the second "a" waits while "b" enters at once.
        using (await gate.Enter("b"))
            Assert.False(waiting.IsCompleted);

        first.Dispose();

        (await waiting).Dispose();
        // Entering once more shows that the waiter's release gave the place back.
        using var again = await gate.Enter("a");
    }

    [Fact]
    public async Task TheIdentityOfAnInstallationGoesAfterSomeDaysAndThoseOfPlayersStay()
    {
        await using var backend = await TestBackend.Start();
        var player = await backend.Join();
        var old = await GetId(backend);
        backend.Clock.Pass(TimeSpan.FromDays(8));

        await GetId(backend);

        Assert.Equal("ResourceNotFoundException", (string?)(await TestPlayer.CallIdentity(
            backend.Http, "GetCredentialsForIdentity", new JsonObject { ["IdentityId"] = old }))["__type"]);
        // The same eight days have passed for this player, yet joining again yields the same ID.
        Assert.Equal(player.Id, (await backend.Join()).Id);
    }

    static async Task<string> GetId(TestBackend backend) => (string)(await TestPlayer.CallIdentity(
        backend.Http, "GetId", new JsonObject { ["IdentityPoolId"] = IdentityService.Pool }))["IdentityId"]!;
}
