/*
 * Keeps the event on the blackboard, where SpecialDeliveryState reads it on entry and clears it on
 * exit.
 */
using Drayline.Core.Events;

namespace Drayline.Core.States.Conditions;

/// <summary>Opens the special delivery.</summary>
public sealed class Condition : Condition<SpecialDeliveryEvent>
{
    protected override void _OnEvent(SpecialDeliveryEvent gameEvent)
    {
        base._OnEvent(gameEvent);
        DraylineBlackboard.SpecialDeliveryEvent = gameEvent;
    }
}
