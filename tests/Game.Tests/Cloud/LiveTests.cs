using AWS;
using Drayline.Profiles;
using Drayline.Server;

namespace Drayline.Game.Tests.Cloud;

public sealed class LiveTests
{
    [Fact]
    public void ASubscriberHearsOfANewTeam()
    {
        using var game = new CloudGame();
        game.Wait(Backend.Login());
        var heard = new List<Team?>();
        Guid id = default;

        GraphQLws.Connect();
        game.Host.Until(() =>
        {
            if (id == Guid.Empty)
                id = game.Wait(GraphQLws.RequestSubscribe<Team>("subscription{data:profile_team_created{ID Name AccessType}}", heard.Add));
            return id != Guid.Empty;
        });
        // The subscription is on its way; a team from before it is not told.
        game.Host.Until(() =>
        {
            game.Wait(Backend.ProfileTeamCreate("Night Haulers", TeamAccessType.OnDemand));
            return heard.Count > 0;
        });

        Assert.Equal("Night Haulers", heard[0]!.Name);
        GraphQLws.RequestUnregisterSubscription(id);
        GraphQLws.Close();
    }
}
