/*
 * Common part of the component lists: Show builds the entries, Focus scrolls to one, and OnSelect
 * moves the selection mark. An entry's OnUpgrade raises AfterUpgradeEvent of its list.
 */
using Drayline.Config;
using Velmora.UI.Helpers;

namespace Drayline.UI;

public abstract class UIUpgradeTypesScrollView<TCell> : AbstractSelectScrollView<TCell, UpgradeType>
    where TCell : AbstractClickableWithoutButtonScrollViewCell<UpgradeType>
{
    public event Action? AfterUpgradeEvent;

    public void Show(IEnumerable<CarComponentTypeEnum> components, CarComponentTypeEnum selected)
    {
        var types = new ReactiveList<UpgradeType>(components
            .Select((component, index) => new UpgradeType(component, index, () => AfterUpgradeEvent?.Invoke()) { IsSelected = component == selected }));
        // FindIndex gives -1 if the selected component is not among the entries; the list then
        // starts at 0.
        ResetData(types, Math.Max(0, types.ToList().FindIndex(static type => type.IsSelected)));
    }

    /// <summary>Glides there; already there, it does nothing.</summary>
    public void Focus(CarComponentTypeEnum component)
    {
        for (var i = 0; i < CellList.Count; i++)
            if (DataCollection![i].ComponentType == component && CellList[i].Transform != ScrollSnap.Target)
                ScrollTo(i, ScrollSnapFocusType.Lerp);
    }

    protected override void OnSelect(int index)
    {
        // The marks are moved before the base call, so whatever it sets off already sees the new
        // selection.
        foreach (var type in DataCollection!)
            type.IsSelected = type.IndexInView == index;
        base.OnSelect(index);
    }
}
