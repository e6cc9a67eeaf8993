/*
 * Shows one component's slots of one rarity and leads a click on to the part setup.
 * SetAggregatedData subscribes the widgets to the given data, so they follow its changes until the
 * next call or until the object is destroyed. A click reaches Select, which answers with a hint
 * while the slots are locked and otherwise raises the setup event.
 */
using System.Numerics;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.UI.Windows;
using Velmora.Engine.Maths;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The places for parts of one rarity: how many are open, and how many of them are taken.</summary>
public sealed class UIImportSlot : Component
{
    readonly CompositeDisposable _bindings = [];
    UIButton _button = null!;
    Slot _frame = null!;
    Icon _icon = null!, _allFull = null!;
    Beams _burst = null!;
    Localized _opensAt = null!;
    Image _part = null!;
    Text _amount = null!;
    Badge _fittable = null!;
    CarComponentModel.AggregatedSocketData? _data;

    public UIButton Button => _button;
    /// <summary>
    /// Before there is data the comparison is with null, which gives false.
    /// </summary>
    public bool IsInventoryItemAvailableAndCanBeFitted => _data?.CanBeFittedCount.CurrentValue > 0;

    public void SetAggregatedData(CarComponentModel.AggregatedSocketData slots)
    {
        // The old subscriptions must go first: otherwise former and new data would both write to
        // these widgets, and one click would run Select more than once.
        _bindings.Clear();
        _data = slots;

        // For those who play from outside, and know a button only by its name.
        _button.Object.Name = $"{slots.ComponentType} {slots.RarityType} Slot Button";
        Object.ActiveSelf = !slots.IsEmpty;
        if (slots.IsEmpty)
            return;
        var rarity = slots.RarityType.ToString().ToLowerInvariant();
        var colour = Colour.Parse(rarity);
        _burst.Colour = colour;
        _bindings.Add(slots.IsMaxed.Subscribe(isMaxed => _allFull.Object.ActiveSelf = isMaxed));
        _part.Sprite = UICollectibleItem.PictureOf(slots.ComponentType, slots.RarityType);
        _bindings.Add(slots.CanBeFittedCount.Subscribe(count => _fittable.Count = count));
        // Joined into one subscription because the icon and its colour depend on several of these
        // values. Unlocked with 1 of 3 taken, the part is shown, the plus is hidden and the text
        // is "1 / 3". Locked with none taken, the lock and the level are shown and the amount is
        // blank.
        _bindings.Add(Observable
            .CombineLatest(slots.IsLocked, slots.FittedCount, slots.MaxFittedCount, static (isLocked, fitted, open) => (isLocked, fitted, open))
            .Subscribe(now =>
            {
                _frame.IsEmpty = now.fitted == 0;
                _icon.Name = now.isLocked ? "lock" : "plus";
                _icon.Object.ActiveSelf = now.fitted == 0;
                _part.Object.ActiveSelf = now.fitted > 0;
                _icon.Colour = _frame.Colour = now.isLocked ? Colour.Lerp(colour, Colour.Parse("steel700"), 0.6f) : colour;
                _opensAt.Object.ActiveSelf = now.isLocked;
                _opensAt.SetParameters($"{slots.FittableSlot.CurrentValue?.Level}");
                _amount.Text = now.isLocked ? "" : $"{now.fitted} / {now.open}";
            }));
        _bindings.Add(_button.OnClickAsObservable.Subscribe(_ => Select()));
    }

    /// <summary>A part has come or gone: the place swells, and shines for a second.</summary>
    public void Celebrate()
    {
        Transform.ScaleTo(1.1f, 0.25f).From(Vector3.One).Loop(2, swingBack: true).InRealTime();
        _burst.Object.ActiveSelf = true;
        _burst.FadeTo(0, 1).From(1).InRealTime().OnEnd(() => _burst.Object.ActiveSelf = false);
    }

    protected override void OnDestroy() => _bindings.Dispose();

    void Select()
    {
        if (_data is not { } slots)
            return;
        if (slots.IsLocked.CurrentValue)
        {
            var level = slots.FittableSlot.CurrentValue?.Level ?? 0;
            // On the locks, as any higher it would cover what is said of the component.
            Managers.Windows.GetWindow<HintWindow>()
                .ShowHint(Translation.Text("Windows/Upgrades/SlotUnavailiableMessage", $"{level}"), _button.Transform, new Vector3(0, -18, 0));
            return;
        }
        // Set before the event is raised, so its handlers can already read which slot was clicked.
        UpgradesWindow.LastSelectedImportSlot = this;
        MenuEventHelper.ShowPartSetup(slots);
    }
}
