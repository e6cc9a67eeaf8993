using Drayline.Core.Events;
using Drayline.Events;
using Drayline.MVVM.Models;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>The player's trucks in their garage, with every screen around them.</summary>
public sealed class MainGarageState() : MainNestedState("MainGarage")
{
    static readonly Action _toGold = static () => MenuEventHelper.ShowShopGoldTab(false);
    static readonly Action _toCash = static () => MenuEventHelper.ShowShopCashTab(false);

    /// <summary>The truck to select when the garage is loaded anew, and whether the server shall remember the choice.</summary>
    public static (CarModel? Car, bool ApplyToProfile) NeedToSelect { get; set; }

    /// <summary>Runs once, at the end of the next entry; the last one to set it wins.</summary>
    public static Action? OnEnterAction { get; set; }

    public static void SetEventToTriggerOnEnter<TEvent>() where TEvent : class, IEvent, new() =>
        OnEnterAction = EventSystem<TEvent>.TriggerEvent;

    public static void SetEventToTriggerOnEnter<TEvent>(TEvent onEnterEvent) where TEvent : class, IEvent, new() =>
        OnEnterAction = () => EventSystem<TEvent>.TriggerEvent(onEnterEvent);

    protected override void _OnEnterInternal()
    {
        if (HasFailed)
        {
            base._OnEnterInternal();
            return;
        }
        var player = Managers.Player;
        player.HaveSeenPopupInCurrentGarageSession.Value = false;
        player.RateSuggestionModel.NewTruckObserveAtTheMoment.Value = false;
        DraylineBlackboard.HasClaimFailed = false;

        Managers.Windows.First<InteractionWindow>();
        Managers.Windows.Show<TopPanel>().SetFinanceBarAction(_toGold, _toCash);
        base._OnEnterInternal();

        var action = OnEnterAction;
        OnEnterAction = null;
        action?.Invoke();
    }

    protected override void _OnExitInternal()
    {
        var hasFailed = HasFailed;
        base._OnExitInternal();
        if (!hasFailed)
            Managers.Windows.Hide<InteractionWindow>();
    }
}
