/*
 * Checks that a device gets an identity at its first sign-in, keeps it until it is told to forget
 * it, and stays out of the log with its full id. A test starts a CloudGame and passes tasks to its
 * Wait, which hands back their results. Credential holds credentials in memory as well as a stored
 * identity, so the tests drop the cached ones when the next call has to go back to the store.
 */
using AWS;

namespace Drayline.Game.Tests.Cloud;

public class SignInTests
{
    [Fact]
    public void ANewDeviceGetsAPlayerAndKeepsIt()
    {
        using var game = new CloudGame();
        var first = game.Wait(Credential.Get(default));
        Assert.True(first.Authenticated);
        Assert.Same(first, game.Wait(Credential.Get(default)));

        // With the cache gone, Get has to build new credentials, so an equal IdentityId shows that
        // the identity outlived the cached object.
        Credential.DropCachedCredentials();
        Assert.Equal(first.IdentityId, game.Wait(Credential.Get(default)).IdentityId);

        game.Wait(Credential.DeviceForget(default));
        Assert.NotEqual(first.IdentityId, game.Wait(Credential.Get(default)).IdentityId);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3_000_000)]
    public void AnInstallationWithAnUnknownIdentitySignsInWithoutAMessage(int nonsense)
    {
        using var game = new CloudGame();
        game.Wait(Server.Backend.Login());
        // Replaces the stored identity with a random one, padded by up to 3,000,000 characters.
        // Without the drop on the next line, the login could go on with the credentials in memory.
        Velmora.Engine.Platform.Store.Write(BackendSettings.CognitoIdentityPoolId + "_unauth", $"local-1:{Guid.NewGuid()}{new string('x', nonsense)}");
        Credential.DropCachedCredentials();

        game.Wait(Server.Backend.Login());

        Assert.Empty(game.Failures.Messages);
    }

    /// <summary>Whoever has it can sign in.</summary>
    [Fact]
    public void NeitherLogNorReportTellsTheWholeIdOfTheDevice()
    {
        using var game = new CloudGame();
        var lines = new System.Collections.Concurrent.ConcurrentQueue<string>();
        void Keep(Velmora.Engine.LogLevel _, string line) => lines.Enqueue(line);
        Velmora.Engine.Log.Written += Keep;
        game.Wait(Server.Backend.Login());
        game.Wait(SlackNotify.SendErrorDataWithException("it broke", default));
        Velmora.Engine.Log.Written -= Keep;

        var id = Velmora.Engine.Platform.Device.Id;
        Assert.Contains(lines, line => line.Contains("profile_login"));
        // The report may carry the first eight characters of the id, which the last assertion
        // permits because it searches for the whole id.
        Assert.Contains(lines, line => line.Contains("it broke") && line.Contains(id[..8]));
        Assert.DoesNotContain(lines, line => line.Contains(id));
    }
}
