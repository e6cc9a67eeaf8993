using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.Customization;

/// <summary>
/// A row of the menu. One that fits the screen stands still in its middle, so that a second click meets the same cell; a longer one
/// brings its selected cell to the middle.
/// </summary>
public abstract class UIBaseCustomizationWindowScrollView<TCell, TData> : AbstractSelectScrollView<TCell, TData>, IUIBaseCustomizationWindowScrollView
    where TCell : UICustomizationCell<TData>
{
    /// <summary>Room for the lean and the growth of the outer cells.</summary>
    const float LeastMargin = 44;

    public RectTransform GroupRect => (RectTransform)Transform;
    public abstract IReadOnlyDictionary<MenuState, ScrollState> StatesMap { get; }
    public Transform? SelectedCell => GetSelectedCell()?.Transform;

    public IEnumerable<ParkedEntry> ParkedEntries => CellList.Select(ToParkedEntry);

    public void TakeFocus() => Platform.Ui.Focus.Current = SelectedCell?.Object.GetBelow<Control>();

    protected virtual ParkedEntry ToParkedEntry(TCell cell) => new(cell.Name, cell.Transform == SelectedCell, () => _OnCellClick(cell.Data));

    /// <param name="selectedIndex">One that no entry has selects none.</param>
    protected void ShowEntries(IEnumerable<TData> entries, int selectedIndex)
    {
        // Only a list that is switched on hears which cell is selected.
        Object.ActiveSelf = true;
        ScrollSnap.Target = null;
        var collection = new ReactiveList<TData>(entries);
        ResetData(collection);
        MarkSelected(-1);
        CentreRow();
        if (selectedIndex >= 0 && selectedIndex < collection.Count)
            ScrollTo(selectedIndex, ScrollSnapFocusType.Immediate);
    }

    protected override void OnSelect(int index)
    {
        MarkSelected(index);
        base.OnSelect(index);
    }

    /// <summary>Selected first: the click may open another list, which then keeps the focus.</summary>
    protected override void _OnCellClick(TData data)
    {
        ScrollTo(DataCollection!.IndexOf(data), ScrollSnapFocusType.Lerp);
        base._OnCellClick(data);
    }

    protected override void OnRectChanged() => CentreRow();

    void MarkSelected(int index)
    {
        for (var i = 0; i < CellList.Count; i++)
        {
            CellList[i].IsSelected = i == index;
            if (index < 0)
                CellList[i].Get<CellButton>()?.TakesFocus = true;
        }
    }

    void CentreRow()
    {
        if (CellList.Count == 0 || Content.Object.Get<Row>() is not { } row)
            return;
        LayoutQueue.Force(Content);
        var cells = CellList.Count * (((RectTransform)CellList[0].Transform).Width + row.Gap) - row.Gap;
        var margin = (GroupRect.Width - cells) / 2;
        row.Padding = new(MathF.Max(margin, LeastMargin), 0);
        // A row that cannot move has nothing to bring to the middle.
        ScrollSnap.AutoSnap = margin < LeastMargin;
    }
}
