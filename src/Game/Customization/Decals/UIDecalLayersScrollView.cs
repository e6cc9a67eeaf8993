/*
 * Mirrors the truck's decal layers as a list of cells. Init fills _entries from the model and then
 * repeats each add, remove, replace and reset, so that entry i stands for layer i. Clicks go the
 * other way, into the editor's selected index, which the entries compare with their own. Release
 * undoes it all.
 */
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.Customization;

/// <summary>The truck's layers from the lowest on. A click selects one, unless another has changes that are not saved.</summary>
public sealed class UIDecalLayersScrollView : AbstractScrollView<UIDecalLayersScrollViewCell, DecalLayerModelFacade>
{
    readonly CompositeDisposable _bindings = [];
    readonly ReactiveList<DecalLayerModelFacade> _entries = [];
    Localized _count = null!;
    CarDecalsDataFacade _editor = null!;

    /// <summary>The decal menus are open.</summary>
    public Value<bool> Active { get; } = new(false);

    /// <summary>Follows the editor until the result is disposed.</summary>
    public IDisposable Init(CarDecalsDataFacade editor)
    {
        // Lets Init be called again without doubled entries or subscriptions.
        Release();
        _editor = editor;
        var layers = editor.DecalsModel.CurrentDecalLayers;
        _entries.AddRange(layers.Select((layer, index) => new DecalLayerModelFacade(editor, index, layer)));
        ResetData(_entries);

        layers.ObserveAdd.Subscribe(added => Insert(added.Index, added.Value)).AddTo(_bindings);
        layers.ObserveRemove.Subscribe(removed => RemoveAt(removed.Index)).AddTo(_bindings);
        layers.ObserveReplace.Subscribe(replaced => _entries[replaced.Index].DecalData.Value = replaced.NewValue).AddTo(_bindings);
        layers.ObserveReset.Subscribe(_ => Clear()).AddTo(_bindings);
        // A new layer is seen here only once it is in the cart.
        editor.CartModel.Decals.ObserveAdd.Where(line => line.Key == layers[^1].Id).Subscribe(_ => ScrollToEnd()).AddTo(_bindings);
        // A closed menu counts as 0 layers, so one test hides the list both when it is closed and
        // when it is empty.
        Active.CombineLatest(_entries.ObserveCount, static (isActive, count) => isActive ? count : 0).Subscribe(count =>
        {
            Object.ActiveSelf = count > 0;
            _count.SetParameters($"{count}", $"{editor.DecalsModel.MaxDecalLayerCount.CurrentValue}");
        }).AddTo(_bindings);
        return Disposable.Create(Release);
    }

    protected override void _OnCellClick(DecalLayerModelFacade layer)
    {
        base._OnCellClick(layer);
        // A click on the selected layer clears the selection: with saved layer 2 selected, cell 2
        // gives -1 and cell 0 gives 0.
        if (!_editor.HasSelection || !_editor.IsSelectedLayerChanged.CurrentValue)
            _editor.SelectedDecalLayerIndex.Value = layer.IsSelected.CurrentValue ? -1 : layer.Index.Value;
    }

    void Insert(int index, DecalData layer)
    {
        _entries.Insert(index, new(_editor, index, layer));
        Renumber();
        ScrollToEnd();
    }

    void RemoveAt(int index)
    {
        _entries[index].Dispose();
        _entries.RemoveAt(index);
        Renumber();
    }

    /// <summary>
    /// Keeps Index equal to the position, on which IsSelected depends: after an insert at 1 among
    /// three, the old 1 and 2 become 2 and 3.
    /// </summary>
    void Renumber()
    {
        for (var i = 0; i < _entries.Count; i++)
            _entries[i].Index.Value = i;
    }

    void ScrollToEnd() => ScrollRect.Get<ScrollToNewest>()!.Scroll();

    void Clear()
    {
        foreach (var entry in _entries)
            entry.Dispose();
        _entries.Clear();
    }

    void Release()
    {
        // The bindings go first, so that emptying the entries no longer reaches the count
        // subscription of Init. Clear, unlike Dispose, leaves the container fit for the next Init.
        _bindings.Clear();
        Clear();
    }
}
