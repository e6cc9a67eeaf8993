/*
 * Draws one truck with its badges, price, characteristics, delivery and preview. ResetData writes
 * what is fixed and subscribes to what changes while the cell is shown. These subscriptions and
 * the preview are held in _resetDataDisposable, which is cleared before another truck is drawn and
 * disposed with the cell.
 */
using Drayline.Visuals;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

public sealed class UISuitableTrucksClickableScrollViewCell : AbstractClickableScrollViewCell<SuitableTruckPresentation>
{
    Text _truckName = null!, _price = null!;
    RawImage _truckPreview = null!;
    SceneObject _shopBadge = null!, _ownBadge = null!, _panelDelivery = null!, _selection = null!;
    UITruckCharacteristicsPanel _characteristicsPanel = null!;
    UITimerValue _timerDelivery = null!;
    readonly CompositeDisposable _resetDataDisposable = [];

    public override void ResetData(SuitableTruckPresentation data)
    {
        base.ResetData(data);
        _resetDataDisposable.Clear();
        _truckName.Text = data.CarModel.CarName;
        _shopBadge.ActiveSelf = data.OnlyShop;
        // An offer that can be bought for silver shows that price, even if gold would do too.
        if (data.OnlyShop && Managers.Player.TrucksStoreModel.TryGetTruck(data.CarModel.PrefabName, out var offer))
            _price.Text = offer.Config.CanBuyForSilver ? TextMeshStyles.CashStyle(offer.Silver) : TextMeshStyles.GoldStyle(offer.Gold);
        _characteristicsPanel.UpdateValues(new TruckData(data.CarModel));
        data.IsSelected.Subscribe(isSelected => _selection.ActiveSelf = isSelected).AddTo(_resetDataDisposable);
        // ActiveDelivery is computed and announces nothing, so it is watched for changes. On
        // arrival the panel gives way to the badge of an owned truck; a store truck shows neither.
        Observable.EveryValueChanged(data, static truck => truck.ActiveDelivery)
            .Subscribe(isOnItsWay => (_panelDelivery.ActiveSelf, _ownBadge.ActiveSelf) = (isOnItsWay, !isOnItsWay && !data.OnlyShop))
            .AddTo(_resetDataDisposable);
        if (!data.OnlyShop && Managers.Deliveries.TruckDeliveries.TryGetValue(data.CarModel, out var delivery))
            delivery.DeliveryTimer.Subscribe(_timerDelivery.Set).AddTo(_resetDataDisposable);

        var preview = CarPreviewCache.Get(data.CarModel, SnapshotType.GarageSuiatableTruck).AddTo(_resetDataDisposable);
        preview.Texture.Subscribe(picture => _truckPreview.Picture = picture).AddTo(_resetDataDisposable);
        // Not awaited: the picture comes through the subscription above.
        preview.UpdatePreviewTextureAsync().RunLogged();
    }

    protected override void OnDestroy()
    {
        _resetDataDisposable.Dispose();
        base.OnDestroy();
    }
}
