/*
 * Moves one menu list between its places as the menu level changes. The constructor sets the list
 * at its first place without a tween and subscribes to the level; each level is looked up in the
 * list's StatesMap, and Start animates shift and opacity when the resulting state is new. Dispose
 * ends both the subscription and a running tween.
 */
using System.Numerics;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.Customization;

/// <summary>Slides one list in and out as the menu changes its level. A list that is out is switched off.</summary>
public sealed class ScrollViewAnimator : IDisposable
{
    public const float Duration = 0.2f;

    /// <summary>Units that a list moves while it fades.</summary>
    const float Way = 360;

    readonly IUIBaseCustomizationWindowScrollView _target;
    readonly CanvasGroup _group;
    readonly IDisposable _subscription;
    ScrollState _state;
    Tween? _sequence;

    public ScrollViewAnimator(IUIBaseCustomizationWindowScrollView target, Observable<MenuState> menuState, ScrollState initialState)
    {
        (_target, _state) = (target, initialState);
        _group = target.GroupRect.Object.GetOrAdd<CanvasGroup>();
        var isActive = initialState == ScrollState.Active;
        (target.GroupRect.Shift, _group.Alpha) = (ShiftOf(initialState), isActive ? 1 : 0);
        _group.Object.ActiveSelf = _group.BlocksPointer = isActive;
        // A level that the map leaves out counts as Closed.
        _subscription = menuState.Subscribe(level => Start(target.StatesMap.GetValueOrDefault(level, ScrollState.Closed)));
    }

    public void Dispose()
    {
        _subscription.Dispose();
        _sequence?.Kill();
    }

    /// <summary>
    /// Closed waits at 360, Active stands at 0, and PreStash and Stash share -360, so going between
    /// those two moves nothing.
    /// </summary>
    static Vector2 ShiftOf(ScrollState state) => new(state switch { ScrollState.Active => 0, ScrollState.Closed => Way, _ => -Way }, 0);

    void Start(ScrollState state)
    {
        if (_state == state)
            return;
        _state = state;
        var (rect, isActive) = (_target.GroupRect, state == ScrollState.Active);
        // One that leaves takes no more clicks.
        _group.BlocksPointer = isActive;
        if (isActive)
        {
            // Switched on before the focus is taken and the tween begins, because a list that is
            // out is inactive.
            rect.Object.ActiveSelf = true;
            _target.TakeFocus();
        }
        // A leaving sequence left running would switch off a list that has since come back. The
        // new one starts from the present shift and so turns round without a jump.
        _sequence?.Kill();
        _sequence = new Sequence()
            .Insert(0, rect.Count(rect.Shift.X, ShiftOf(state).X, Duration, shift => rect.Shift = new(shift, 0)))
            .Insert(0, _group.FadeTo(isActive ? 1 : 0, Duration))
            .OnEnd(() => rect.Object.ActiveSelf = isActive);
    }
}
