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
}
