/*
 * Checks how EventSystem delivers an event: in order of subscription, to listeners of exactly that
 * event type, and with exceptions passed on to the raiser. Listeners are held statically per event
 * type and outlive a test, so the tests unsubscribe what they added, while the list of heard names
 * is new for each test.
 */
using Drayline.Events;

namespace Drayline.Game.Tests.Core;

public class EventSystemTests
{
    class HornEvent : IEvent;
    sealed class AirHornEvent : HornEvent;

    readonly List<string> heard = [];

    [Fact]
    public void AnEventReachesItsOwnListenersInOrderAndNoOthers()
    {
        void First(HornEvent _) => heard.Add("first");
        void Second(HornEvent _) => heard.Add("second");
        EventSystem<HornEvent>.Subscribe(First);
        EventSystem<HornEvent>.Subscribe(Second);
        // A second subscription of the same listener counts, so the first raise gives first,
        // second, first.
        EventSystem<HornEvent>.Subscribe(First);

        EventSystem<HornEvent>.TriggerEvent();
        EventSystem<AirHornEvent>.TriggerEvent();
        // Takes away one subscription, the latest: what remains is heard as first, second, not
        // second, first.
        EventSystem<HornEvent>.Unsubscribe(First);
        EventSystem<HornEvent>.TriggerEvent();

        Assert.Equal(["first", "second", "first", "first", "second"], heard);
        EventSystem<HornEvent>.Unsubscribe(First);
        EventSystem<HornEvent>.Unsubscribe(Second);
    }

    [Fact]
    public void AListenerThatLeavesDuringARaiseDoesNotSilenceTheNext()
    {
        void Leaves(HornEvent _)
        {
            heard.Add("leaves");
            // Leaving in mid-raise must not make the running raise skip Stays, which comes next in
            // line.
            EventSystem<HornEvent>.Unsubscribe(Leaves);
        }
        void Stays(HornEvent _) => heard.Add("stays");
        EventSystem<HornEvent>.Subscribe(Leaves);
        EventSystem<HornEvent>.Subscribe(Stays);

        EventSystem<HornEvent>.TriggerEvent();
        EventSystem<HornEvent>.TriggerEvent();

        Assert.Equal(["leaves", "stays", "stays"], heard);
        EventSystem<HornEvent>.Unsubscribe(Stays);
    }

    [Fact]
    public void AFailingListenerStopsTheRaiseAndTheRaiserHearsOfIt()
    {
        void Fails(HornEvent _) => throw new InvalidOperationException("no air");
        void Later(HornEvent _) => heard.Add("later");
        EventSystem<HornEvent>.Subscribe(Fails);
        EventSystem<HornEvent>.Subscribe(Later);

        Assert.Throws<InvalidOperationException>(() => EventSystem<HornEvent>.TriggerEvent());

        // Later was subscribed after Fails, so the exception ended the raise before its turn.
        Assert.Empty(heard);
        EventSystem<HornEvent>.Unsubscribe(Fails);
        EventSystem<HornEvent>.Unsubscribe(Later);
    }
}
