/*
 * Draws one component as an entry in the list of buttons. ResetData writes the name, selection,
 * level and gain once, and subscribes the marks for delivery, payment and sockets to the
 * component, so those follow changes by themselves. A new level or gain shows only after another
 * ResetData.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>Opens a component: its sign, how far it is, and which parts could be fitted.</summary>
public sealed class UIUpgradeTypeButtonClickableScrollViewCell : AbstractClickableWithoutButtonScrollViewCell<UpgradeType>
{
    readonly CompositeDisposable _bindings = [];
    SceneObject _selection = null!, _canUpgrade = null!, _onItsWay = null!;
    Icon _icon = null!;
    Localized _name = null!;
    Blocks _progress = null!;
    Text _full = null!, _gain = null!;
    UISocketNotification _sockets = null!;

    public override Transform AnimationTarget => _icon.Transform;

    public override void ResetData(UpgradeType data)
    {
        base.ResetData(data);
        Object.Name = data.ComponentType.ToString();
        // Cleared before the early return below, so a cell given another component no longer
        // listens to the former one.
        _bindings.Clear();
        _selection.ActiveSelf = data.IsSelected;
        _icon.Colour = Colour.Parse(data.IsSelected ? "headlight" : "chrome100");
        _icon.Name = data.ComponentType.ToString().ToLowerInvariant();
        _name.Term = data.ComponentType.ToTranslationTerm();
        if (Managers.Player.SelectedCarModel.CurrentValue is not { } truck || truck.Components.GetValueOrDefault(data.ComponentType) is not { } component)
            return;

        _progress.Count = component.MaxLevel + 1;
        _progress.Lit = component.BoughtLevel.Value;
        // Each delivery yields true at once through Prepend and false when Arrived fires, so the
        // mark shows just while it is under way. No delivery yields false, and Switch drops the
        // previous delivery when another takes its place.
        _bindings.Add(component.Delivery
            .Select(static delivery => delivery?.Arrived.Select(static _ => false).Prepend(true) ?? Observable.Return(false)).Switch()
            .Subscribe(isOnItsWay => _onItsWay.ActiveSelf = isOnItsWay));
        _bindings.Add(component.CanUpgradeForSilver.Subscribe(canPay => _progress.ShowsNext = _canUpgrade.ActiveSelf = canPay));
        var isFull = component.IsMaxLevel.CurrentValue;
        _progress.Object.ActiveSelf = !isFull;
        // A truck gets faster by less than a point, too; "+0" would say that it does not.
        var gain = truck.CountPointsOfNextLevel(data.ComponentType);
        _gain.Object.ActiveSelf = gain != 0;
        _gain.Text = $"+{gain}";
        _full.Object.ActiveSelf = isFull;
        foreach (var (rarity, slots) in component.SocketWithRarityCanFitted)
            _bindings.Add(slots.CanBeFittedCount.Subscribe(count => _sockets.SetSocket(rarity, count > 0)));
    }

    protected override void OnDestroy() => _bindings.Dispose();
}
