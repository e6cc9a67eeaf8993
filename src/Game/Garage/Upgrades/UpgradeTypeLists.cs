/*
 * Holds two lists over a truck's components, one of buttons and one of stage panels, with the
 * entries and cells they use. Show turns the components into UpgradeType entries, and a cell draws
 * its entry in ResetData. OnSelect moves the selection mark among the entries. When a level rises,
 * the panel's UIUpgradeStages calls the entry's OnUpgrade, which raises AfterUpgradeEvent of the
 * list.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>A component of the truck in one of the two lists.</summary>
public sealed class UpgradeType(CarComponentTypeEnum componentType, int indexInView, Action onUpgrade)
{
    public CarComponentTypeEnum ComponentType { get; } = componentType;
    /// <summary>
    /// Has to equal the entry's position in the list, since OnSelect finds the selected entry by
    /// comparing the two.
    /// </summary>
    public int IndexInView { get; } = indexInView;
    public bool IsSelected { get; set; }

    /// <summary>To call when its level has risen.</summary>
    public Action OnUpgrade { get; } = onUpgrade;
}

public abstract class UIUpgradeTypesScrollView<TCell> : AbstractSelectScrollView<TCell, UpgradeType>
    where TCell : AbstractClickableWithoutButtonScrollViewCell<UpgradeType>
{
    public event Action? AfterUpgradeEvent;

    public void Show(IEnumerable<CarComponentTypeEnum> components, CarComponentTypeEnum selected)
    {
        // The lambda reads the event when it is called, so handlers added after Show are reached
        // too.
        var types = new ReactiveList<UpgradeType>(components
            .Select((component, index) => new UpgradeType(component, index, () => AfterUpgradeEvent?.Invoke()) { IsSelected = component == selected }));
        // A selected component that is missing gives -1, which becomes 0: the list starts at its
        // first entry, though Show has marked none as selected.
        ResetData(types, Math.Max(0, types.ToList().FindIndex(static type => type.IsSelected)));
    }

    /// <summary>Glides there; already there, it does nothing.</summary>
    public void Focus(CarComponentTypeEnum component)
    {
        // Comparing with the snap target keeps a glide from being started again towards the same
        // cell. A component that is not in the list leaves the view where it is.
        for (var i = 0; i < CellList.Count; i++)
            if (DataCollection![i].ComponentType == component && CellList[i].Transform != ScrollSnap.Target)
                ScrollTo(i, ScrollSnapFocusType.Lerp);
    }

    protected override void OnSelect(int index)
    {
        // Runs over the whole list, so the former entry loses its mark as the new one gains it,
        // and before the base call, which then works with the new state.
        foreach (var type in DataCollection!)
            type.IsSelected = type.IndexInView == index;
        base.OnSelect(index);
    }
}

public sealed class UIUpgradeTypesButtonsScrollView : UIUpgradeTypesScrollView<UIUpgradeTypeButtonClickableScrollViewCell>;
public sealed class UIUpgradeTypesStagesScrollView : UIUpgradeTypesScrollView<UIUpgradeTypeStagesScrollViewCell>;

/// <summary>Opens a component: its sign, how far it is, and which parts could be fitted.</summary>
public sealed class UIUpgradeTypeButtonClickableScrollViewCell : AbstractClickableWithoutButtonScrollViewCell<UpgradeType>
{
    readonly CompositeDisposable bindings = [];
    SceneObject _selection = null!, _canUpgrade = null!, _onItsWay = null!;
    Icon _icon = null!;
    Localized _name = null!;
    Blocks _progress = null!;
    Text _full = null!;
    UISocketNotification _sockets = null!;

    public override Transform AnimationTarget => _icon.Transform;

    public override void ResetData(UpgradeType data)
    {
        base.ResetData(data);
        Object.Name = data.ComponentType.ToString();
        // Has to come before the early return: a cell that finds no component must not go on
        // following its former one.
        bindings.Clear();
        _selection.ActiveSelf = data.IsSelected;
        _icon.Colour = Colour.Parse(data.IsSelected ? "headlight" : "chrome100");
        _icon.Name = data.ComponentType.ToString().ToLowerInvariant();
        _name.Term = data.ComponentType.ToTranslationTerm();
        if (Managers.Player.SelectedCarModel.CurrentValue?.Components.GetValueOrDefault(data.ComponentType) is not { } component)
            return;

        _progress.Count = component.MaxLevel + 1;
        _progress.Lit = component.BoughtLevel.Value;
        // Either value can change alone, so both are watched together. With enough silver and a
        // delivery set, the delivery mark is on while the next block and the upgrade mark are off;
        // once the delivery is null again, those two come back.
        bindings.Add(component.CanUpgradeForSilver
            .CombineLatest(component.Delivery, static (canPay, delivery) => (canPay, isOnItsWay: delivery is not null))
            .Subscribe(next =>
            {
                _onItsWay.ActiveSelf = next.isOnItsWay;
                _progress.ShowsNext = _canUpgrade.ActiveSelf = next.canPay && !next.isOnItsWay;
            }));
        // Read once, unlike the subscribed marks around it, so reaching the top level shows after
        // the next ResetData.
        var isFull = component.IsMaxLevel.CurrentValue;
        _progress.Object.ActiveSelf = !isFull;
        _full.Object.ActiveSelf = isFull;
        foreach (var (rarity, slots) in component.SocketWithRarityCanFitted)
            bindings.Add(slots.CanBeFittedCount.Subscribe(count => _sockets.SetSocket(rarity, count > 0)));
    }

    protected override void OnDestroy() => bindings.Dispose();
}

/// <summary>The panel of a component. Only the selected one can be used.</summary>
public sealed class UIUpgradeTypeStagesScrollViewCell : AbstractClickableWithoutButtonScrollViewCell<UpgradeType>
{
    UIUpgradeStages _upgradeStages = null!;
    CanvasGroup _group = null!;

    public override Transform AnimationTarget => Transform;

    // Where lessons point to.
    public UIImportSlots ImportSlots => _upgradeStages.ImportSlots;
    public UIButton BuyForCashButton => _upgradeStages.PurchaseBlock.ButtonBuyForCash;
    public UIButton BuyForGoldButton => _upgradeStages.PurchaseBlock.ButtonBuyForGold;
    public UIButton DeliverButton => _upgradeStages.PurchaseBlock.ButtonDeliver;

    public override void ResetData(UpgradeType data)
    {
        base.ResetData(data);
        Object.Name = data.ComponentType.ToString();
        _group.Alpha = data.IsSelected ? 1 : 0.5f;
        _group.Interactable = data.IsSelected;
        // The selection is passed on as well, because UpdateStages claims arrivals and enables the
        // slot buttons for the selected panel alone.
        _upgradeStages.UpdateStages(data.ComponentType, data.IsSelected);
        // Replaced with each entry, so that a rise in level is reported to the entry now shown in
        // this cell.
        _upgradeStages.AfterUpgrade = data.OnUpgrade;
    }
}
