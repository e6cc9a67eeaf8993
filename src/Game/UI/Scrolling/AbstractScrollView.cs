/*
 * Holds one cell for each item, with _cellList in the order of the collection and the cells in the
 * same order among the children of Content. ResetData subscribes to the collection, takes or
 * releases cells until the counts match, and writes them all; from then on each change it reports
 * is applied to the cells concerned. Cells come from CellsPool and go back to it, and its
 * callbacks connect the clicks and switch the objects on and off. DataCollection is null until
 * ResetData has been called.
 */
using Velmora.Engine.UI;
using Velmora.ObjectPool;

namespace Velmora.UI.Helpers;

/// <summary>
/// A list that shows each item of a collection in a cell and follows every change of it. Cells are made once and used again.
/// </summary>
public abstract class AbstractScrollView<TCell, TData> : Component where TCell : AbstractScrollViewCell<TData>
{
    protected ScrollRect? _scrollRect;
    protected RectTransform? _childsTransform;
    readonly List<TCell> _cellList = new(10);
    /// <summary>
    /// Assigning to it disposes the subscriptions it held, so a collection shown earlier no longer
    /// changes the cells.
    /// </summary>
    readonly SerialDisposable _dataCollectionDisposable = new();
    ObjectPool<TCell>? _cellsPool;
    /// <summary>
    /// When this is null, released cells stay inactive among the children of Content.
    /// </summary>
    Transform? _onReleaseContainerTransform = null;

    public event Action<TData>? ClickEvent;

    public IReadOnlyReactiveList<TData>? DataCollection { get; private set; }
    public IReadOnlyList<TCell> CellList => _cellList;

    public ScrollRect ScrollRect => _scrollRect ??= Get<ScrollRect>()
        ?? throw new InvalidOperationException($"{GetType().Name} needs a ScrollRect on its object.");

    /// <summary>Holds the cells: what the template names, or the content of the scroll area.</summary>
    public RectTransform Content => _childsTransform ??= ScrollRect.Content
        ?? throw new InvalidOperationException($"The scroll area of {GetType().Name} has no content.");

    /// <summary>The cell that all others are copies of; unless it is overridden the first one in the template.</summary>
    protected virtual TCell CellTemplate => _template ??= TakeTemplate();
    TCell? _template;

    ObjectPool<TCell> CellsPool => _cellsPool ??= new(_CreateCell, _OnGetCell, _OnReleaseCell);

    protected override void OnDestroy() => _dataCollectionDisposable.Dispose();

    /// <summary>Shows another collection; the cells that are there are used again.</summary>
    public void ResetData(IReadOnlyReactiveList<TData> collection)
    {
        DataCollection = collection;
        _dataCollectionDisposable.Disposable = Disposable.Combine(
            collection.ObserveAdd.Subscribe(change => _OnAddItem(change.Index)),
            collection.ObserveRemove.Subscribe(change => _OnRemoveItem(change.Index)),
            collection.ObserveMove.Subscribe(change => _OnMoveItem(change.OldIndex, change.NewIndex)),
            collection.ObserveReplace.Subscribe(change => SetCellData(_cellList[change.Index], collection[change.Index])),
            collection.ObserveReset.Subscribe(_ => _OnClearItems()));

        // The counts have to match before UpdateContents, which reads the collection by the index
        // of the cell.
        while (_cellList.Count < collection.Count)
            _cellList.Add(CellsPool.Get());
        while (_cellList.Count > collection.Count)
            _OnRemoveItem(_cellList.Count - 1);
        UpdateContents();
    }

    /// <summary>Writes every cell again.</summary>
    public void UpdateContents()
    {
        for (var i = 0; i < _cellList.Count; i++)
            SetCellData(_cellList[i], DataCollection![i]);
    }

    /// <summary>Nothing in the game uses it today.</summary>
    public virtual TCell GetCell(int index) => _cellList[index];
    public virtual void SetCellData(TCell cell, TData data) => cell.ResetData(data);
    protected void SetScrollRectEnabled(bool isEnabled) => ScrollRect.Enabled = isEnabled;

    protected virtual void _OnGetCell(TCell cell)
    {
        if (cell is IClickableScrollViewCell<TData> clickable)
            clickable.OnClick += _OnCellClick;
        cell.Transform.SetParent(Content);
        // The last place suits ResetData, which adds its cells in order; _OnAddItem corrects it
        // with Place.
        cell.Transform.SiblingIndex = Content.Children.Count - 1;
        cell.Object.ActiveSelf = true;
    }

    protected virtual void _OnReleaseCell(TCell cell)
    {
        cell.Object.ActiveSelf = false;
        if (_onReleaseContainerTransform != null)
            cell.Transform.SetParent(_onReleaseContainerTransform);
        // Undoes what _OnGetCell added; otherwise a cell that is used again would report each
        // click twice.
        if (cell is IClickableScrollViewCell<TData> clickable)
            clickable.OnClick -= _OnCellClick;
    }

    protected virtual void _OnCellClick(TData data) => ClickEvent?.Invoke(data);

    TCell _CreateCell() => Template.Copy(CellTemplate, Content);

    TCell TakeTemplate()
    {
        var template = Content.Children.Select(static child => child.Object.Get<TCell>()).FirstOrDefault(static cell => cell != null)
            ?? throw new InvalidOperationException($"The content of {GetType().Name} needs a {typeof(TCell).Name} to copy.");
        // Only a pattern from here on, but still a child of Content, so a sibling index need not
        // equal the index in the list.
        template.Object.ActiveSelf = false;
        return template;
    }

    void _OnAddItem(int index)
    {
        var cell = CellsPool.Get();
        _cellList.Insert(index, cell);
        // Place finds the neighbours through the list, so the cell is inserted first. Data comes
        // last because the cell puts its sibling index into its name.
        Place(index);
        SetCellData(cell, DataCollection![index]);
    }

    /// <summary>Puts a cell beside its neighbour of the list; free cells may lie anywhere between them.</summary>
    void Place(int index)
    {
        if (_cellList.Count < 2)
            return;
        var cell = _cellList[index].Transform;
        var place = index > 0 ? _cellList[index - 1].Transform.SiblingIndex + 1 : _cellList[1].Transform.SiblingIndex;
        // Taking the cell out moves the siblings behind it down by one. With the previous cell at
        // 4, place is 5: a cell that comes from 2 is put at 4, one that comes from 9 at 5.
        cell.SiblingIndex = cell.SiblingIndex < place ? place - 1 : place;
    }

    void _OnRemoveItem(int index)
    {
        var cell = _cellList[index];
        _cellList.RemoveAt(index);
        CellsPool.Release(cell);
    }

    void _OnMoveItem(int oldIndex, int newIndex)
    {
        var cell = _cellList[oldIndex];
        _cellList.RemoveAt(oldIndex);
        // The new index counts with the cell already taken out. The item is the same, so the cell
        // is not written again.
        _cellList.Insert(newIndex, cell);
        Place(newIndex);
    }

    void _OnClearItems()
    {
        // A reset is taken to mean that the collection is empty, so no cell is filled afterwards.
        foreach (var cell in _cellList)
            CellsPool.Release(cell);
        _cellList.Clear();
    }
}
