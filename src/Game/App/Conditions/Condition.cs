using Drayline.Core.Events;
using Drayline.Events;
using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>Opens a connection when its event is heard. It listens as long as the state it leads away from is current.</summary>
public class Condition<T> : ConditionTask where T : class, IEvent, new()
{
    protected override void OnEnable() => EventSystem<T>.Subscribe(_OnEvent);
    protected override void OnDisable() => EventSystem<T>.Unsubscribe(_OnEvent);

    protected virtual void _OnEvent(T gameEvent) => SucceedOnce();
}

/// <summary>Leads into a race, whose level is the selected one from the event on.</summary>
public class ToRaceCondition<T> : Condition<T> where T : ToRaceGameEventEvent, new()
{
    protected override void _OnEvent(T gameEvent)
    {
        base._OnEvent(gameEvent);
        Managers.Player.SelectedLevelModel.Value = gameEvent.Level;
    }
}
