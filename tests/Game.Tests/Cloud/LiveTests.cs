/*
 * Subscribes to new teams over the web socket, creates teams until one is announced, then
 * unsubscribes and waits for the socket to close.
 */
using AWS;
using Drayline.Server;

namespace Drayline.Game.Tests.Cloud;

public class LiveTests
{
    [Fact]
    public void ASubscriberHearsOfANewTeamUntilTheSubscriptionEnds()
    {
        using var game = new CloudGame();
        game.Wait(Backend.Login());

        GraphQLws.Connect();
        game.Until(() => GraphQLws.IsOpen);
        var heard = new List<string?>();
        var subscription = game.Wait(GraphQLws.RequestSubscribe<Team>(
            "subscription { data: profile_team_created { ID Name AccessType } }", team => heard.Add(team?.Name)));

        // The condition itself creates a team on each pass, so several may exist in the end; they
        // share one name, and looking at the first is enough.
        game.Until(() =>
        {
            // Until the subscription has arrived, nobody is told.
            game.Wait(Backend.ProfileTeamCreate("Ёжик & \"Co\"", TeamAccessType.OnDemand));
            return heard.Count > 0;
        });
        Assert.Equal("Ёжик & \"Co\"", heard[0]);

        GraphQLws.RequestUnregisterSubscription(subscription);
        GraphQLws.Close();
        game.Until(() => !GraphQLws.IsOpen);
    }
}
