/*
 * Lets the player choose a tier and then a truck in it. A toggle passes its tier to a callback;
 * the list's Show takes the trucks of a tier and marks one of them. Each frame the list tells its
 * cells whether they lie in the viewport, and a cell asks for its picture on coming into sight.
 * Cells hold their subscriptions until they get another truck or are destroyed.
 */
using Drayline.Config;
using Drayline.MVVM.Models.TrucksStore;
using Drayline.Visuals;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>Opens the trucks of one tier.</summary>
public sealed class TrucksStoreTierToggle : Component
{
    TierPlate _tierColor = null!;
    UIToggle _toggle = null!;
    CarTierEnum tier;
    Action<CarTierEnum>? onSelectTier;

    public void Init(CarTierEnum shownTier, bool isSelected, ToggleGroup group, Action<CarTierEnum> selectTier)
    {
        (tier, onSelectTier) = (shownTier, selectTier);
        _tierColor.Tier = (int)shownTier;
        _tierColor.Text = TierConstants.GetLabel(shownTier);
        _toggle.SetWithoutNotice(isSelected);
        _toggle.Group = group;
        Light(isSelected);
    }

    protected override void OnEnable() => _toggle.ValueChanged += _OnValueChanged;

    protected override void OnDisable() => _toggle.ValueChanged -= _OnValueChanged;

    void _OnValueChanged(bool isOn)
    {
        // The look follows both ways, but only switching on calls the callback, so a change of
        // tier is not reported twice.
        Light(isOn);
        if (isOn)
            onSelectTier?.Invoke(tier);
    }

    void Light(bool isOn)
    {
        _tierColor.Alpha = isOn ? 1 : 0.5f;
        _tierColor.Transform.LocalScale = new(isOn ? 1.12f : 1);
    }
}

/// <summary>The trucks of a tier. One of them is always chosen.</summary>
public sealed class UITrucksStorefrontsScrollView : AbstractSelectScrollView<UITruckStorefrontClickableScrollViewCell, StoreTruck>
{
    ReactiveList<StoreTruck> _trucksStorefronts = new();

    public void Show(IReadOnlyList<StoreTruck> trucks, StoreTruck? selected)
    {
        _trucksStorefronts = new(trucks);
        // IndexOf also gives -1 for a truck that is not in this list, and Math.Max turns that into
        // 0: the first truck is chosen then.
        var index = selected is null ? -1 : _trucksStorefronts.IndexOf(selected);
        ResetData(_trucksStorefronts, Math.Max(0, index));
        BringIntoView().RunLogged();
    }

    /// <summary>New cells have their places only after the next layout.</summary>
    async Task BringIntoView()
    {
        await Platform.Loop.EndOfFrame(DestroyToken);
        await Platform.Loop.NextFrame(token: DestroyToken);
        // The list may have been switched off during the two waits.
        if (IsRunning)
            ScrollSnap.Focus(ScrollSnapFocusType.Immediate);
    }

    protected override void OnLateUpdate()
    {
        var view = ScrollRect.Viewport;
        for (var i = 0; i < CellList.Count; i++)
        {
            // Brings the cell into the viewport's coordinates, where overlapping is enough and
            // touching is not: with a view from -300 to 300, a cell from -420 to -300 is out of
            // sight, one from -420 to -299 in sight.
            var place = ((RectTransform)CellList[i].Transform).RectIn(view);
            CellList[i].IsInSight = place.MaxY > view.Rect.MinY && place.MinY < view.Rect.MaxY;
        }
    }

    protected override void OnSelect(int index)
    {
        // Sets every cell, so that the earlier mark goes out without being remembered. It is done
        // before the base class handles the choice.
        for (var i = 0; i < CellList.Count; i++)
            CellList[i].IsSelected = i == index;
        base.OnSelect(index);
    }
}

public sealed class UITruckStorefrontClickableScrollViewCell : AbstractClickableWithoutButtonScrollViewCell<StoreTruck>
{
    readonly CompositeDisposable bindings = [];
    SceneObject _selection = null!;
    Localized _state = null!;
    Text _name = null!;
    Image _logo = null!;
    RawImage _preview = null!;
    IPreviewTextureCache? picture;

    public override Transform AnimationTarget => _preview.Transform;

    public bool IsSelected { set => _selection.ActiveSelf = value; }

    /// <summary>A picture takes its time and may give way to others, so it is asked for whenever the cell comes into sight.</summary>
    public bool IsInSight
    {
        get;
        set
        {
            // Asks once on the change from hidden to visible, as the list sets this every frame.
            if (value && !field)
                picture?.UpdatePreviewTextureAsync(DestroyToken).RunLogged();
            field = value;
        }
    }

    public override void ResetData(StoreTruck data)
    {
        base.ResetData(data);
        Object.Name = data.Name;
        _name.Text = data.Name;
        _logo.Sprite = Platform.Ui.FindSprite($"makers/{data.ManufacturerLogoName?.ToLowerInvariant()}");

        // A cell can be given another truck. Without this the former one would go on changing its
        // label and picture.
        bindings.Clear();
        bindings.Add(data.Delivery.Subscribe(delivery =>
        {
            // Looked up anew at each change of the delivery, since ownership may have changed with
            // it.
            _state.Object.ActiveSelf = Managers.Player.Garages.Any(garage => garage.Cars.Any(truck => data.Equals(truck)));
            _state.Term = delivery is null ? "Labels/InYourGarage" : "Labels/OnItsWay";
        }));
        picture = CarPreviewCache.Get(StoreSceneController.CreateTruck(data.Config), SnapshotType.GarageSuiatableTruck);
        // Owned by the bindings, so the picture is let go together with the subscriptions to it.
        bindings.Add(picture);
        bindings.Add(picture.Texture.Subscribe(texture => _preview.Picture = texture));
        // Counts as hidden again, so that the next OnLateUpdate asks for the new picture even if
        // the cell never left the view.
        IsInSight = false;
    }

    protected override void OnDestroy() => bindings.Dispose();
}
