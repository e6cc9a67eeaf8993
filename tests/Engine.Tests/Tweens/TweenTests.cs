/*
 * Drives tweens and sequences on a headless host, frame by frame, and compares the number they
 * write with one worked out by hand. The tweens move the shared field value, which starts at 10,
 * and callbacks write to diary, so that their order can be checked too. Frames last a quarter of a
 * second, which binary floats hold exactly, so many results can be compared without a tolerance.
 */
using Velmora.Engine;
using Velmora.Engine.Hosts;
using Velmora.Engine.Scenes;
using Velmora.Engine.Tweens;

namespace Drayline.Engine.Tests.Tweens;

public sealed class TweenTests : IDisposable
{
    const double Quarter = 0.25;

    readonly HeadlessHost game = HeadlessHost.Start();
    readonly List<string> diary = [];
    float value = 10;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The linear ease makes the expected numbers simple: from 10 to 20 in one second is 2.5 a
    /// frame.
    /// </summary>
    ValueTween<float> To(float target, float seconds = 1) =>
        new ValueTween<float>(() => value, v => value = v, target, seconds, static (a, b, t) => a + (b - a) * t).With(Ease.Linear);

    [Fact]
    public void AValueGoesFromWhereItStandsWhenItsTimeComes()
    {
        To(20).After(0.5f).OnEnd(() => diary.Add("end")).OnStop(() => diary.Add("stop"));
        // The change falls within the delay, so the tween must start from 12. After three frames
        // it has run for 0.25 s: 12 + 8 * 0.25 = 14.
        value = 12;

        game.Frame(dt: Quarter);
        Assert.Equal(12, value);
        game.Frame(2, Quarter);
        Assert.Equal(14, value);
        game.Frame(4, Quarter);

        Assert.Equal(20, value);
        Assert.Equal(["end", "stop"], diary);
    }

    [Fact]
    public void WhileGameTimeStandsOnlyRealTimeMovesOn()
    {
        Platform.Clock.TimeScale = 0;
        To(20);
        game.Frame(2, Quarter);
        Assert.Equal(10, value);

        To(20).InRealTime();
        game.Frame(2, Quarter);
        Assert.Equal(15, value);
    }

    [Fact]
    public void AKilledTweenLeavesTheValueAndLetsTheWaiterGoOn()
    {
        // Stopping after half a second leaves 15 and resumes the awaiting method, but OnEnd stays
        // silent. The stopped tween can still be restarted.
        var tween = To(20).OnEnd(() => diary.Add("end"));
        async Task Wait()
        {
            await tween;
            diary.Add("on");
        }
        _ = Wait();
        game.Frame(2, Quarter);

        Tween.StopAll();
        game.Frame(2, Quarter);

        Assert.Equal(15, value);
        Assert.Equal(["on"], diary);
        tween.Restart();
        game.Frame(4, Quarter);
        Assert.Equal(20, value);
    }

    [Fact]
    public void ADestroyedTargetEndsItsTweenWithoutAFurtherWrite()
    {
        var cone = new SceneObject("cone");
        To(20).Of(cone).OnEnd(() => diary.Add("end"));
        game.Frame(1, Quarter);
        // One frame has brought the value to 12.5. The next one notices the lost target and calls
        // OnEnd without writing.
        cone.DestroyNow();

        game.Frame(1, Quarter);

        Assert.Equal(12.5f, value);
        Assert.Equal(["end"], diary);
    }

    [Fact]
    public void CompletingJumpsToTheEndAndMayStartAnew()
    {
        var tween = To(20).From(0);
        tween.OnEnd(() =>
        {
            diary.Add("end");
            if (diary.Count == 1)
                tween.Restart();
        });

        // The first Complete writes 20, but OnEnd restarts the tween and puts the value back to 0.
        // The count in diary keeps the second Complete from restarting it again.
        tween.Complete();
        Assert.Equal(0, value);
        tween.Complete();

        Assert.Equal(20, value);
        Assert.Equal(2, diary.Count);
    }

    [Fact]
    public void ASequencePlaysItsPartsInTheirTimesAndTellsEachActionOnceALoop()
    {
        // One loop lasts a second: "a" at 0, up to 20 by 0.5, a pause until 0.75, then "b" and
        // down to 0 by 1. At 1.25 the value is 15, halfway from 10 to 20, so the second loop
        // starts from the first one's 10 and not from the 0 it ended on.
        var sequence = new Sequence()
            .Append(() => diary.Add("a"))
            .Append(To(20, 0.5f))
            .Wait(0.25f)
            .Append(() => diary.Add("b"))
            .Append(To(0, 0.25f));
        sequence.Loop(2);

        game.Frame(2, Quarter);
        Assert.Equal(20, value);
        Assert.Equal(["a"], diary);
        game.Frame(dt: Quarter);
        Assert.Equal(["a", "b"], diary);
        game.Frame(2, Quarter);
        Assert.Equal(15, value);
        Assert.Equal(["a", "b", "a"], diary);
        game.Frame(3, Quarter);

        Assert.Equal(0, value);
        Assert.False(sequence.IsActive);
        Assert.Equal(["a", "b", "a", "b"], diary);
    }

    [Fact]
    public void ARewoundSequenceTellsNothingUntilItPlays()
    {
        var sequence = new Sequence().Append(() => diary.Add("a")).Append(To(20, 0.5f)).Append(() => diary.Add("b"));
        game.Frame(1, Quarter);

        // Rewinding puts the value back to 10 and holds the sequence there until Play, after which
        // "a" is told again.
        sequence.Rewind();
        game.Frame(4, Quarter);
        Assert.Equal(10, value);
        Assert.Equal(["a"], diary);

        sequence.Play();
        game.Frame(2, Quarter);
        Assert.Equal(20, value);
        Assert.Equal(["a", "a", "b"], diary);
    }

    [Fact]
    public void ASwingingTweenComesBack()
    {
        // Each way takes a second, so 1.25 s is a quarter of the way back: 20 - 2.5 = 17.5.
        To(20).Loop(2, swingBack: true);

        game.Frame(5, Quarter);
        Assert.Equal(17.5f, value);
        game.Frame(3, Quarter);
        Assert.Equal(10, value);
    }

    [Fact]
    public void EveryEaseBeginsAndEndsInPlace()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0, ease.At(0), 3);
            Assert.Equal(1, ease.At(1), 3);
        }
        Assert.Equal(0.75f, Ease.OutQuad.At(0.5f), 3);
        Assert.True(Ease.OutBack.At(0.7f) > 1);
    }
}
