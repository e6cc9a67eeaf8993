using Drayline.MVVM.Models.TrucksStore;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>The trucks of a tier. One of them is always chosen.</summary>
public sealed class UITrucksStorefrontsScrollView : AbstractSelectScrollView<UITruckStorefrontClickableScrollViewCell, StoreTruck>
{
    ReactiveList<StoreTruck> _trucksStorefronts = new();

    /// <summary>Hears a click on the truck that is chosen already.</summary>
    public Action<StoreTruck>? ClickedAgain { get; set; }

    public void Show(IReadOnlyList<StoreTruck> trucks, StoreTruck? selected)
    {
        _trucksStorefronts = new(trucks);
        var index = selected is null ? -1 : _trucksStorefronts.IndexOf(selected);
        ResetData(_trucksStorefronts, Math.Max(0, index));
        BringIntoView().RunLogged();
    }

    protected override void _OnCellClick(StoreTruck data)
    {
        var wasChosen = GetSelectedCellData() == data;
        base._OnCellClick(data);
        // Return goes on to the button instead.
        if (wasChosen && !Platform.Ui.Focus.IsShown)
            ClickedAgain?.Invoke(data);
    }

    /// <summary>New cells have their places only after the next layout.</summary>
    async Task BringIntoView()
    {
        await Platform.Loop.EndOfFrame(DestroyToken);
        await Platform.Loop.NextFrame(token: DestroyToken);
        if (IsRunning)
            ScrollSnap.Focus(ScrollSnapFocusType.Immediate);
    }

    protected override void OnLateUpdate()
    {
        var view = ScrollRect.Viewport;
        for (var i = 0; i < CellList.Count; i++)
        {
            var place = ((RectTransform)CellList[i].Transform).RectIn(view);
            CellList[i].IsInSight = place.MaxY > view.Rect.MinY && place.MinY < view.Rect.MaxY;
        }
    }

    protected override void OnSelect(int index)
    {
        for (var i = 0; i < CellList.Count; i++)
            CellList[i].IsSelected = i == index;
        base.OnSelect(index);
    }
}
