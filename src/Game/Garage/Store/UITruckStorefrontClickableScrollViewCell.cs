/*
 * Shows one truck of the store list with name, maker's logo, picture and a label for its state.
 * ResetData drops what was bound to the former truck and binds the new one; the list then sets
 * IsInSight, which starts loading the picture, and the texture arrives through its subscription.
 */
using Drayline.MVVM.Models.TrucksStore;
using Drayline.Visuals;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

public sealed class UITruckStorefrontClickableScrollViewCell : AbstractClickableWithoutButtonScrollViewCell<StoreTruck>
{
    readonly CompositeDisposable _bindings = [];
    SceneObject _selection = null!;
    Localized _state = null!;
    Text _name = null!;
    Image _logo = null!;
    RawImage _preview = null!;
    IPreviewTextureCache? _picture;

    public override Transform AnimationTarget => _preview.Transform;

    public bool IsSelected { set => _selection.ActiveSelf = value; }

    /// <summary>A picture takes its time and may give way to others, so it is asked for whenever the cell comes into sight.</summary>
    public bool IsInSight
    {
        get;
        set
        {
            if (value && !field)
                _picture?.UpdatePreviewTextureAsync(DestroyToken).RunLogged();
            field = value;
        }
    }

    public override void ResetData(StoreTruck data)
    {
        base.ResetData(data);
        Object.Name = data.Name;
        _name.Text = data.Name;
        _logo.Sprite = Platform.Ui.FindSprite($"makers/{data.ManufacturerLogoName?.ToLowerInvariant()}");

        _bindings.Clear();
        _bindings.Add(data.Delivery.Subscribe(delivery =>
        {
            var isOwned = Managers.Player.Trucks.Any(truck => data.Equals(truck));
            // The label stays hidden for a truck that can be bought and is not owned. Otherwise
            // ownership comes first: an owned truck reads as in the garage or on its way, even if
            // it is not for sale.
            _state.Object.ActiveSelf = isOwned || !data.Config.CanBuyForCurrency;
            _state.Term = !isOwned ? "Labels/NotForSale" : delivery is null ? "Labels/InYourGarage" : "Labels/OnItsWay";
            _state.Target!.Colour = Colour.Parse(isOwned ? "good" : "marker");
        }));
        _picture = CarPreviewCache.Get(StoreSceneController.CreateTruck(data.Config), SnapshotType.GarageSuiatableTruck);
        _bindings.Add(_picture);
        _bindings.Add(_picture.Texture.Subscribe(texture => _preview.Picture = texture));
        // Forces a new change into sight, without which a visible cell would never ask for its new
        // picture.
        IsInSight = false;
    }

    protected override void OnDestroy() => _bindings.Dispose();
}
