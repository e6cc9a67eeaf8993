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

        Credential.DropCachedCredentials();
        Assert.Equal(first.IdentityId, game.Wait(Credential.Get(default)).IdentityId);

        game.Wait(Credential.DeviceForget(default));
        Assert.NotEqual(first.IdentityId, game.Wait(Credential.Get(default)).IdentityId);
    }

    [Fact]
    public void AnInstallationThatAnotherBackendNamedSignsInWithoutAMessage()
    {
        using var game = new CloudGame();
        game.Wait(Server.Backend.Login());
        Velmora.Engine.Platform.Store.Write(BackendSettings.CognitoIdentityPoolId + "_unauth", $"local-1:{Guid.NewGuid()}");
        Credential.DropCachedCredentials();

        game.Wait(Server.Backend.Login());

        Assert.Empty(game.Failures.Messages);
    }
}
