using System.Text.Json.Nodes;
using Drayline.LocalBackend.Identity;
using Drayline.StandIns;
using Velmora.Utils;

namespace Drayline.LocalBackend.Tests;

public class AccountTests
{
    [Fact]
    public async Task ADeviceComesBackToItsPlayerUntilItIsForgotten()
    {
        await using var backend = await TestBackend.Start();
        var first = await backend.Join("pc");
        var again = await backend.Join("pc");

        await again.Execute("mutation{auth_device_forget(Platform:\"Linux\",DeviceId:\"pc\")}");
        var anew = await TestPlayer.SignIn(backend.Http, backend.Clock, "pc", previous: first.Identity);
        await anew.LogIn();

        Assert.Equal(first.Id, again.Id);
        Assert.NotEqual(first.Id, anew.Id);
    }

    [Fact]
    public async Task AtASharedBackendAnOldAccountOpensOnlyToTheAliasForThisAddress()
    {
        const string ownId = "0123456789abcdef0123456789abcdef";
        var before = await TestBackend.Start();
        var old = await before.Join(ownId);
        await using var backend = await before.Restart();

        Assert.NotEqual(old.Id, (await backend.Join(DeviceAlias.For(ownId, "10.0.0.2:5080"))).Id);
        Assert.Equal(old.Id, (await backend.Join(DeviceAlias.For(ownId, backend.Http.BaseAddress!.Authority))).Id);
    }

    [Fact]
    public async Task NobodyReadsOrChangesAnotherPlayer()
    {
        await using var backend = await TestBackend.Start();
        var victim = await backend.Join("one");
        var thief = await backend.Join("two");

        Assert.Equal("DynamoDB:ConditionalCheckFailedException", await thief.Refused($"query{{profile_my(ID:\"{victim.Id}\"){{Gold}}}}"));
        Assert.Equal("DynamoDB:ConditionalCheckFailedException", await thief.Refused($"mutation{{profile_delete(ID:\"{victim.Id}\")}}"));
        Assert.NotEqual(victim.Identity, (await TestPlayer.SignIn(backend.Http, backend.Clock, "three", previous: victim.Identity)).Identity);
        var keys = await TestPlayer.CallIdentity(backend.Http, "GetCredentialsForIdentity", new JsonObject { ["IdentityId"] = victim.Identity });
        Assert.Equal("NotAuthorizedException", (string)keys["__type"]!);
        Assert.Equal("DynamoDB:ConditionalCheckFailedException",
            await thief.Refused("mutation{facebook_device_switch(Platform:\"\",DeviceId:\"one\",AccessToken:\"test:x:1\")}"));
    }

    [Fact]
    public async Task ASocialAccountLeadsBackToItsPlayer()
    {
        await using var backend = await TestBackend.Start();
        var owner = await backend.Join("one");
        var other = await backend.Join("two");

        Assert.Equal("", (string)(await Connect(owner, "ann"))["Token"]!);
        Assert.True((bool)(await Connect(owner, "bob"))["AlreadyLinked"]!);
        var link = await Connect(other, "ann");
        var alternative = await TestPlayer.SignIn(backend.Http, backend.Clock, link);
        Assert.Equal(owner.Id, (string)(await alternative.Execute("query{alt:profile_my{ID Gold Progress{StoryUID}}}"))["ID"]!);

        await other.Execute($"mutation{{facebook_device_switch(Platform:\"Linux\",DeviceId:\"two\",AccessToken:\"{TestSignIn.TokenFor("ann")}\")}}");
        Assert.Equal(owner.Id, (await backend.Join("two")).Id);
        Assert.Equal("SocialAccessCheckError",
            await other.Refused("mutation{profile_facebook_connect(ID:\"#id\",Platform:\"\",DeviceId:\"\",AccessToken:\"x\"){Token}}"));
    }

    [Fact]
    public async Task ADeletedPlayerBeginsAnewAndStaysTheSameAfterwards()
    {
        await using var backend = await TestBackend.Start();
        var player = await backend.Join("pc");
        var deleted = player.Id;

        await player.Execute("mutation{profile_delete(ID:\"#id\")}");
        await player.LogIn();

        Assert.NotEqual(deleted, player.Id);
        Assert.Equal(player.Id, (await backend.Join("pc")).Id);
    }

    [Fact]
    public async Task AtAGamesOwnBackendNobodyElseSignsInNotEvenBeforeTheGame()
    {
        await using var backend = await TestBackend.Start(onlyDevice: "mine");
        var guest = await TestPlayer.CallIdentity(backend.Http, "GetId", new JsonObject { ["IdentityPoolId"] = IdentityService.Pool });
        var keys = await TestPlayer.CallIdentity(backend.Http, "GetCredentialsForIdentity", new JsonObject { ["IdentityId"] = (string)guest["IdentityId"]! });
        var stranger = new TestPlayer(backend.Http, backend.Clock, keys["Credentials"]!);

        const string signIn = "mutation{auth(Platform:\"\",DeviceId:\"theirs\",Hardware:\"\"){IdentityId Token}}";
        Assert.Equal("Unauthorized", await stranger.Refused(signIn));
        await backend.Join("mine");
        Assert.Equal("Unauthorized", await stranger.Refused(signIn));
    }

    static Task<JsonNode> Connect(TestPlayer player, string account) => player.Execute(
        $"mutation{{profile_facebook_connect(ID:\"#id\",Platform:\"Linux\",DeviceId:\"x\",AccessToken:\"{TestSignIn.TokenFor(account)}\"){{IdentityId Token AlreadyLinked}}}}");
}
