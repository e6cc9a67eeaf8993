/*
 * Checks when a reactive value tells its subscribers: at once on subscribing, then on changes, or
 * on every write if made by NotifyingAlways.
 */
using R3;
using Velmora.Engine.Reactive;

namespace Drayline.Engine.Tests.Reactive;

public class ValueTests
{
    readonly List<int> heard = [];

    [Fact]
    public void ASubscriberHearsThePresentValueAndThenOnlyChanges()
    {
        var gear = new Value<int>(1);
        gear.Subscribe(heard.Add);

        // Equal to the present value, so it is not told; 1 is heard only from subscribing.
        gear.Value = 1;
        gear.Value = 2;
        gear.Value = 2;

        Assert.Equal([1, 2], heard);
    }

    [Fact]
    public void AValueThatNotifiesAlwaysTellsEqualWrites()
    {
        var step = Value.NotifyingAlways(3);
        step.Subscribe(heard.Add);

        step.Value = 3;

        Assert.Equal([3, 3], heard);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void AWriteAfterDisposalDoesNothing(bool always)
    {
        var value = always ? Value.NotifyingAlways(5) : new Value<int>(5);
        value.Subscribe(heard.Add);
        value.Dispose();

        value.Value = 6;
        // Both ways to write are ignored once disposed. The last value can still be read, but a
        // new subscriber no longer gets it.
        value.OnNext(7);
        value.Subscribe(heard.Add);

        Assert.Equal(5, value.Value);
        Assert.Equal([5], heard);
    }
}
