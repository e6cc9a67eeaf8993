/*
 * Checks the two places where a sign-in on a phone turns callbacks into tasks: the social service
 * and the Apple wrapper. Both run on a headless host, whose frames the test drives by waiting for
 * a task or a span of time.
 */
using Velmora.Async.Apple;
using Velmora.Engine.Hosts;
using Velmora.Services.Social;

namespace Drayline.Game.Tests.PlayerServices;

public sealed class PhoneSignInTests
{
    [Fact]
    public void AWaitThatIsCancelledSignsOutAndTheNextOneWaitsForItsOwnResult()
    {
        using var game = HeadlessHost.Start();
        using var social = new SocialServiceFake();
        social.Initialize();
        using var wait = new CancellationTokenSource();
        var first = social.AuthenticateAsync(isInitial: false, wait.Token);
        wait.Cancel();
        Assert.Equal(((true, false), SocialServiceState.LoggedOff), (game.Await(first), social.State.Value));

        var second = social.AuthenticateAsync(isInitial: false, TestContext.Current.CancellationToken);
        game.Run(0.5);
        // A result left over from the cancelled attempt would complete this one at once.
        Assert.False(second.IsCompleted);
        Assert.Equal((false, true), game.Await(second));
    }

    [Fact]
    public void APairOfCallbacksBecomesAResultAnErrorOrACancellation()
    {
        using var game = HeadlessHost.Start();
        using var wait = new CancellationTokenSource();
        Task<int> Ask(NoArguments<int> operation) => new AsyncWrapperNoArguments<int>(operation).InvokeAsync(wait.Token);

        Assert.Equal(2, game.Await(Ask((result, _) => result(2))));
        var refused = Ask((_, error) => error(new(AppleError.Cancelled) { LocalizedRecoveryOptions = ["a", "b"] }));
        var failure = Assert.IsType<AppleException>(refused.Exception?.InnerException);
        // Fifth line of the text: sixteen spaces of indent, then the options joined by a comma.
        Assert.Equal(new string(' ', 16) + "LocalizedRecoveryOptions: a,b", failure.ToString().Split('\n')[4]);

        var unanswered = Ask((_, _) => { });
        wait.Cancel();
        game.Until(() => unanswered.IsCanceled);
        // The token is already cancelled here, so the operation must not even be called.
        Assert.True(Ask((_, _) => Assert.Fail("It must not be started.")).IsCanceled);
    }
}
