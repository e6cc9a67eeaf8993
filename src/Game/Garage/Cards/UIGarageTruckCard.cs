using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Store.Deliveries;
using Drayline.Visuals;
using Velmora.Engine.Maths;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>One of the player's trucks with its picture; while on its way it counts down instead.</summary>
public sealed class UIGarageTruckCard : Component
{
    /// <summary>What a truck takes of its picture, so that it fills the card.</summary>
    static readonly Rect _truckInPicture = new(0.1f, 0.18f, 0.75f, 0.64f);

    static readonly CarItemRarityEnum[] _rarities = [CarItemRarityEnum.Epic, CarItemRarityEnum.Rare, CarItemRarityEnum.Uncommon];

    UITruckCard _truckCard = null!;
    RawImage _truckImage = null!;
    UIButton _selectButton = null!;
    Graphic _coloredBorder = null!, _coloredBorderShine = null!, _highlightOutline = null!;
    UISocketNotification? _socketNotification;
    UITimerValue _timerDelivery = null!;
    SceneObject _panelDelivery = null!;

    readonly SerialDisposable _previewCacheDisposable = new();
    CompositeDisposable _deliveryDisposable = [];
    IPreviewTextureCache? _previewTextureCache;
    Tween? _growing;
    IDeliveryPurchasesHandler? _deliveryHandler;

    /// <summary>What kind of picture the card shows.</summary>
    public SnapshotType SnapshotType { get; set; } = SnapshotType.GarageTruckSelect;

    /// <summary>Below 1 where the selected card shall stand out of a row.</summary>
    public float UnselectedScale { get; set; } = 1;

    // Terms that the special delivery writes around its time.
    public string DeliverTimerPrefix { get; set; } = "Labels/Arrives";
    public string DeliverTimerPostfix { get; set; } = "";

    public string TUID { get; private set; } = "";

    /// <summary>Owned, and not on its way.</summary>
    public bool Available { get; private set; }

    public Value<bool> IsSelectedReactive { get; } = new(false);

    public bool IsSelected
    {
        get => IsSelectedReactive.Value;
        set
        {
            _highlightOutline.Enabled = value;
            _growing?.Kill();
            _growing = Transform.ScaleTo(value ? 1 : UnselectedScale, 0.15f).InRealTime();
            IsSelectedReactive.Value = value;
        }
    }

    protected override void OnWake()
    {
        _highlightOutline.Enabled = IsSelected;
        _truckImage.Part = _truckInPicture;
    }

    protected override void OnDisable() => _deliveryDisposable.Clear();

    protected override void OnDestroy()
    {
        _deliveryDisposable.Dispose();
        _previewCacheDisposable.Dispose();
    }

    /// <param name="select">Gets the truck's id when the card is clicked.</param>
    /// <param name="loadPreview">Sees to a new picture at once.</param>
    public void Show(string tuid, Action<string>? select, bool loadPreview, CarModel? truck = null)
    {
        TUID = tuid;
        truck ??= Managers.Player.GetCarModelByTUID(tuid);
        _deliveryDisposable.Clear();
        Available = truck is not null && !Managers.Deliveries.TruckDeliveries.ContainsKey(truck);
        _selectButton.Interactable = select is not null;
        _selectButton.OnClick.RemoveAllListeners();
        _selectButton.OnClick.AddListener(_ => select?.Invoke(tuid));

        if (truck is null)
            return;
        TakePicture(truck, SnapshotType);
        if (loadPreview && SnapshotType != SnapshotType.NoImage)
            _previewTextureCache!.UpdatePreviewTextureAsync(DestroyToken).RunLogged();

        _truckCard.UpdateValues(new TruckData(truck, truck.PrefabName));
        var tier = TierConstants.GetColor(truck.CarInfo?.baseCarTier ?? CarTierEnum.TIER_1);
        _coloredBorder.Colour = tier;
        _coloredBorderShine.Colour = tier.WithAlpha(_coloredBorderShine.Colour.A);
        _socketNotification?.ResetData();
        _socketNotification?.SetSocket(
            _rarities.FirstOrDefault(rarity => truck.SocketWithRarityCanFitted.GetValueOrDefault(rarity)?.Value == true, CarItemRarityEnum.None), true);

        _panelDelivery.ActiveSelf = false;
        _deliveryHandler = null;
        if (!Available)
            FollowDelivery(truck);
    }

    /// <summary>The opponent of a race, as he greets. Nothing in the game uses it today.</summary>
    public async Task ShowByCompetitorLevelModel(LevelModel level)
    {
        if (level.Competitor is not { } truck)
            return;
        TakePicture(truck, SnapshotType.GarageBossGreeting);
        await _previewTextureCache!.UpdatePreviewTextureAsync(DestroyToken);
        _truckCard.UpdateValues(new TruckData(truck, truck.PrefabName));
    }

    public Task UpdatePreview(CancellationToken token) =>
        token.IsCancellationRequested || _previewTextureCache is not { } picture ? Task.CompletedTask : picture.UpdatePreviewTextureAsync(token);

    /// <returns>Whether this card shows that truck.</returns>
    public bool UpdateSelection(string tuid) => IsSelected = string.Equals(TUID, tuid, StringComparison.InvariantCultureIgnoreCase);

    public void TakeFocus() => Platform.Ui.Focus.Current = _selectButton;

    public void AnimateStars() => _truckCard.TruckCharacteristicsPanel.AnimateStars();

    /// <summary>Offers to hurry the truck.</summary>
    public void Deliver()
    {
        if (_deliveryHandler is { } handler)
            MenuEventHelper.ShowSpecialDelivery(handler, DeliverTimerPrefix, DeliverTimerPostfix);
    }

    void TakePicture(CarModel truck, SnapshotType type)
    {
        // Even for the same truck: since it was shown, its paint or that of its twin may have changed.
        var picture = _previewTextureCache = CarPreviewCache.Get(truck, type);
        _previewCacheDisposable.Disposable = Disposable.Combine(
            picture.Texture.Subscribe(texture => _truckImage.Picture = texture), picture);
    }

    void FollowDelivery(CarModel truck)
    {
        if (!Managers.Player.TrucksStoreModel.TryGetTruck(truck.PrefabName, out var product))
            return;
        _deliveryHandler = new PurchasesHandler(truck, product);
        product.Delivery.Subscribe(delivery =>
        {
            _panelDelivery.ActiveSelf = delivery is { HasArrived: false };
            if (delivery is null)
                return;
            delivery.DeliveryTimer.Subscribe(_timerDelivery.Set).AddTo(_deliveryDisposable);
            delivery.Arrived.CombineLatest(IsSelectedReactive, static (_, isSelected) => isSelected).Subscribe(isSelected =>
            {
                _panelDelivery.ActiveSelf = false;
                if (isSelected)
                    MenuEventHelper.ClaimArrivedTruckEvent(truck);
            }).AddTo(_deliveryDisposable);
        }).AddTo(_deliveryDisposable);
    }

    /// <summary>For a truck that is paid already: it can only be hurried.</summary>
    public sealed class PurchasesHandler(CarModel truck, IProduct product) : IDeliveryPurchasesHandler
    {
        public IProduct Product => product;

        public Task<StoreManagerStatus> BuyAsync() => throw new InvalidOperationException("The truck belongs to the player.");
        public Task<StoreManagerStatus> OrderAsync() => throw new InvalidOperationException("The truck belongs to the player.");

        public Task<StoreManagerStatus> DeliverAsync()
        {
            MenuEventHelper.ClaimArrivedTruckEvent(truck);
            return Task.FromResult(StoreManagerStatus.Successful);
        }
    }
}
