using System.Numerics;
using Drayline.Config;
using Drayline.UI;
using Velmora.Engine.UI;

namespace Velmora.UI.Helpers;

/// <summary>A list of which one cell is selected: the one that the content comes to rest on. A click on another moves there.</summary>
public abstract class AbstractSelectScrollView<TCell, TData> : AbstractScrollView<TCell, TData>, IPointerDown, IPointerClick, IScroll, ISteppedList
    where TCell : AbstractClickableWithoutButtonScrollViewCell<TData>
{
    ScrollSnap? _scrollSnap;
    TapScaleAnimation? _tapScaleAnimation;
    TCell? _currentTarget;
    bool _clicked, _tapScaleCompleted;

    public event Action<TData>? SelectEvent;

    public ScrollSnap ScrollSnap => _scrollSnap ??= Get<ScrollSnap>()
        ?? throw new InvalidOperationException($"{GetType().Name} needs a ScrollSnap on its object.");
    public bool IsSnap => ScrollSnap.IsSnap;

    /// <summary>Knows the control to which an arrow key leads that leaves the list.</summary>
    public Func<Vector2, Control?>? WayOut { get; set; }

    /// <summary>
    /// Knows what the player does next with the selected cell, such as to buy it. The arrows have chosen the cell already, so Return on
    /// it leads there, and so does the arrow across the list.
    /// </summary>
    public Func<Control?>? GoesOnTo { get; set; }

    /// <summary>A notch of the wheel selects the next cell.</summary>
    public bool StepsByWheel { get; set; }

    protected override void OnWake() => _tapScaleAnimation = Get<TapScaleAnimation>();

    protected override void OnEnable()
    {
        ScrollSnap.TargetChange += OnScrollSnapTargetChange;
        if (_tapScaleAnimation != null)
            _tapScaleAnimation.AnimationEvent += OnTapScaleAnimationEvent;
    }

    protected override void OnDisable()
    {
        ScrollSnap.TargetChange -= OnScrollSnapTargetChange;
        if (_tapScaleAnimation != null)
            _tapScaleAnimation.AnimationEvent -= OnTapScaleAnimationEvent;
    }

    public void OnScroll(PointerData pointer)
    {
        if (StepsByWheel)
            Step(-Math.Sign(pointer.Scroll.Y));
    }

    /// <summary>Selects the cell so many places further on.</summary>
    /// <returns>Whether there was one.</returns>
    public bool Step(int by)
    {
        var to = (GetSelectedCell() is { } selected ? CellList.Index().First(cell => cell.Item == selected).Index : 0) + by;
        if (by == 0 || to < 0 || to >= CellList.Count)
            return false;
        UISounds.Play(SoundsEnum.UiSwipe);
        ScrollTo(to, ScrollSnapFocusType.Lerp);
        return true;
    }

    public Control? Beyond(Vector2 side) => WayOut?.Invoke(side) ?? ((ScrollRect.Horizontal ? side.Y : side.X) > 0 ? GoesOnTo?.Invoke() : null);

    public void ResetData(IReadOnlyReactiveList<TData> collection, int selectedIndex)
    {
        ResetData(collection);
        if (selectedIndex >= CellList.Count)
            return;
        // Told also when the same cell is selected again.
        ScrollSnap.Target = null;
        ScrollTo(selectedIndex, ScrollSnapFocusType.Immediate);
    }

    public void ScrollTo(int index, ScrollSnapFocusType focusType) => ScrollSnap.FocusTarget(CellList[index].Transform, focusType);
    public TCell? GetSelectedCell() => CellList.FirstOrDefault(cell => cell.Transform == ScrollSnap.Target);
    public TData? GetSelectedCellData() => GetSelectedCell() is { } cell ? cell.Data : default;
    public void SetSwipeEnabled(bool isEnabled) => ScrollSnap.UseFastSwipe = isEnabled;

    protected virtual void OnSelect(int index)
    {
        // The list is one stop for Tab; the arrows go along it.
        for (var i = 0; i < CellList.Count; i++)
            CellList[i].Get<CellButton>()?.TakesFocus = i == index;
        SelectEvent?.Invoke(DataCollection![index]);
    }

    protected override void _OnCellClick(TData data)
    {
        base._OnCellClick(data);
        if (DataCollection!.IndexOf(data) is >= 0 and var index)
            ScrollTo(index, ScrollSnapFocusType.Lerp);
        if (Platform.Ui.Focus.IsShown && GoesOnTo?.Invoke() is { } next)
            Platform.Ui.Focus.Current = next;
    }

    public virtual void OnPointerDown(PointerData pointer)
    {
        _currentTarget = pointer.Over?.GetAbove<TCell>();
        _clicked = _tapScaleCompleted = false;
        if (_tapScaleAnimation != null)
            _tapScaleAnimation.Target = _currentTarget?.AnimationTarget;
    }

    public virtual void OnPointerClick(PointerData pointer)
    {
        _clicked = !pointer.IsDragging;
        if (_tapScaleAnimation == null || _tapScaleCompleted)
            Click();
    }

    void OnTapScaleAnimationEvent()
    {
        _tapScaleCompleted = true;
        Click();
    }

    void Click()
    {
        if (!_clicked || !_currentTarget.Alive())
            return;
        _clicked = false;
        _currentTarget.InvokeOnClick();
    }

    void OnScrollSnapTargetChange(Transform? target)
    {
        for (var i = 0; i < CellList.Count; i++)
            if (CellList[i].Transform == target)
            {
                // The arrow keys go on from the selected cell.
                if (CellList[i].Get<CellButton>() is { } button)
                    Platform.Ui.Focus.Current = button;
                OnSelect(i);
                return;
            }
    }
}
