/*
 * Collects the paint, parts and decals chosen for one truck and keeps their total price until they
 * are bought or dropped. There is at most one paint, one line for each part and one for each decal
 * layer; a later choice takes the place of the earlier one. The Add and Remove methods change only
 * these collections; subscriptions made in the constructor pass the changes to Announce, which
 * adjusts total and count and raises the cart's own events. BuyAsync checks the funds and hands
 * over to the customization model, which reads the lines back and clears the cart on success.
 */
using Drayline.Config;
using Drayline.Economy;

namespace Drayline.Customization;

public interface ICartItemPart : ICartItem
{
    CustomizablePart PartType { get; }

    int Variant { get; }
}

public interface ICartItemPaint : ICartItem
{
    PaintData PaintData { get; }
}

public interface ICartItemDecal : ICartItem
{
    DecalData DecalData { get; }
}

public sealed class CustomizationCart : ICustomizationCart
{
    /// <summary>
    /// Order gives the line's place in Items. Remove is bound by the method that makes the line, so
    /// a line can be dropped without a reference to the cart.
    /// </summary>
    abstract record Line(int Order, string LocalizationTerm, ItemCost Cost, Action Remove) : ICartItem
    {
        public void RequestRemove() => Remove();
    }

    sealed record PartLine(CustomizablePart PartType, int Variant, int Order, ItemCost Cost, Action Remove)
        : Line(Order, "Customization/" + PartType, Cost, Remove), ICartItemPart;

    sealed record PaintLine(PaintData PaintData, int Order, ItemCost Cost, Action Remove)
        : Line(Order, "Customization/Paint", Cost, Remove), ICartItemPaint;

    sealed record DecalLine(DecalData DecalData, int Order, ItemCost Cost, Action Remove)
        : Line(Order, "Customization/Decal", Cost, Remove), ICartItemDecal;

    static readonly ILogger _logger = LoggingService.GetLogger<CustomizationCart>();

    readonly ICustomizationModel _customizationModel;
    readonly ICustomizationCostProvider _costProvider;
    readonly Value<ICartItemPaint?> _paint = new(null);
    readonly ReactiveList<ICartItemPart> _parts = new();
    readonly ReactiveMap<int, ICartItemDecal> _decals = new();
    readonly Value<ItemCost> _cost = new(default);
    readonly Value<int> _count = new(0);
    readonly Subject<ICartItem> _added = new();
    readonly Subject<ICartItem> _removed = new();
    readonly Subject<(ICartItem, ICartItem)> _replaced = new();
    readonly Subject<Unit> _reset = new();
    /// <summary>
    /// Goes up with each line made, replacements included, and back to 0 in Clear.
    /// </summary>
    int _nextOrder;

    public CustomizationCart(ICustomizationModel customizationModel, ICustomizationCostProvider costProvider)
    {
        this._customizationModel = customizationModel;
        this._costProvider = costProvider;
        IsEmpty = _count.Select(static count => count == 0).ToReadOnlyReactiveProperty(true);

        _parts.ObserveAdd.Subscribe(change => Announce(null, change.Value));
        _parts.ObserveRemove.Subscribe(change => Announce(change.Value, null));
        _parts.ObserveReplace.Subscribe(change => Announce(change.OldValue, change.NewValue));
        // Pairwise needs two values: the initial null is the first, so the first paint arrives as
        // (null, paint) and counts as added.
        _paint.Pairwise().Subscribe(change => Announce(change.Previous, change.Current));
        _decals.ObserveAdd.Subscribe(change => Announce(null, change.Value));
        _decals.ObserveRemove.Subscribe(change => Announce(change.Value, null));
        _decals.ObserveReplace.Subscribe(change => Announce(change.OldValue, change.NewValue));
    }

    public ReadOnlyReactiveProperty<ItemCost> Cost => _cost;

    public ReadOnlyReactiveProperty<bool> IsEmpty { get; }

    /// <summary>
    /// Sorted by when each line was made. A part added as 0 and changed after a paint with 1 gets
    /// 2, and so moves behind the paint.
    /// </summary>
    public IEnumerable<ICartItem> Items => new ICartItem?[] { _paint.Value }.OfType<ICartItem>()
        .Concat(_parts).Concat(_decals.Values).OrderBy(static line => line.Order);

    public Observable<ICartItem> ObserveAdd => _added;

    public Observable<ICartItem> ObserveRemove => _removed;

    public Observable<(ICartItem Old, ICartItem New)> ObserveReplace => _replaced;

    public Observable<Unit> ObserveReset => _reset;

    public IReadOnlyReactiveList<ICartItemPart> Parts => _parts;

    public ReadOnlyReactiveProperty<ICartItemPaint?> Paint => _paint;

    public IReadOnlyReactiveMap<int, ICartItemDecal> Decals => _decals;

    /// <summary>
    /// The price is fetched before anything changes, so a cost provider that throws leaves the cart
    /// as it was. The same variant again is logged and ignored; another variant replaces the line.
    /// </summary>
    public void Add(CustomizablePart part, int variant)
    {
        if (variant < 0)
            throw new ArgumentException("Variant can be >= 0", nameof(variant));
        var price = _costProvider.GetPartVariantCost(part, variant);
        var place = PlaceOf(part);
        if (place >= 0 && _parts[place].Variant == variant)
        {
            _logger.LogError($"Variant {variant} for part {part} already added.");
            return;
        }
        var line = new PartLine(part, variant, _nextOrder++, price, () => Remove(part));
        if (place < 0)
            _parts.Add(line);
        else
            _parts[place] = line;
    }

    public void Remove(CustomizablePart part)
    {
        var place = PlaceOf(part);
        if (place < 0)
            _logger.LogError($"Part {part} not fount in cart.");
        else
            _parts.RemoveAt(place);
    }

    /// <summary>
    /// Tells only of changes: the new variant, or null once the part leaves or the cart is cleared.
    /// The variant at the time of subscribing has to be read from Parts.
    /// </summary>
    public Observable<int?> ObserveCartPartVariant(CustomizablePart part) => Observable.Merge(
        _parts.ObserveAdd.Where(change => change.Value.PartType == part).Select(static change => (int?)change.Value.Variant),
        _parts.ObserveReplace.Where(change => change.NewValue.PartType == part).Select(static change => (int?)change.NewValue.Variant),
        _parts.ObserveRemove.Where(change => change.Value.PartType == part).Select(static _ => (int?)null),
        _parts.ObserveReset.Select(static _ => (int?)null));

    public void Add(PaintData paint)
    {
        if (paint.ColorIndex < 0)
            throw new ArgumentException("Color index can be >= 0", "colorIndex");
        if (this._paint.Value?.PaintData == paint)
        {
            _logger.LogError($"PaintType {paint.PaintType} colorIndex {paint.ColorIndex} already added.");
            return;
        }
        var price = _costProvider.GetRepaintCost(paint.PaintType, paint.ColorIndex);
        this._paint.Value = new PaintLine(paint, _nextOrder++, price, RemovePaint);
    }

    public void RemovePaint() => _paint.Value = null;

    /// <summary>
    /// Has no check for repeats: a layer that is changed again replaces the line with its id, at a
    /// freshly fetched price.
    /// </summary>
    public void AddDecal(DecalData layer)
    {
        var price = _costProvider.GetDecalVariantCost(layer);
        _decals[layer.Id] = new DecalLine(layer, _nextOrder++, price, () => RemoveDecal(layer.Id));
    }

    public bool RemoveDecal(int layerId) => _decals.Remove(layerId);

    public Task<bool> DeleteDecalLayerAsync(int layerId) => _customizationModel.DeleteDecalLayerAsync(layerId);

    /// <summary>
    /// An empty cart gives InternalError. Gold is checked before cash, so a player short of both
    /// hears of gold. When the purchase fails, the lines stay in the cart.
    /// </summary>
    public async Task<BuyResult> BuyAsync()
    {
        if (IsEmpty.CurrentValue)
            return BuyResult.InternalError;
        if (!Managers.Currency.IsEnoughFundsToTruckCustomize(_cost.Value, forGold: true))
            return BuyResult.NotEnoughGold;
        if (!Managers.Currency.IsEnoughFundsToTruckCustomize(_cost.Value, forGold: false))
            return BuyResult.NotEnoughCash;
        return await _customizationModel.ApplyCartItemsAsync() ? BuyResult.Success : BuyResult.InternalError;
    }

    public void Clear()
    {
        _parts.Clear();
        RemovePaint();
        _decals.Clear();
        // Only after RemovePaint, whose announcement still subtracts the paint's cost and counts
        // one down; zeroed earlier, the count would end at -1.
        _cost.Value = default;
        _count.Value = 0;
        _nextOrder = 0;
        _reset.OnNext(Unit.Default);
    }

    int PlaceOf(CustomizablePart part)
    {
        for (var i = 0; i < _parts.Count; i++)
        {
            if (_parts[i].PartType == part)
                return i;
        }
        return -1;
    }

    /// <summary>
    /// Null stands for no line. Replacing a line of 500 by one of 700 adds 200 and leaves the count
    /// alone. Cost and count are settled before the event, so its listeners read finished totals.
    /// </summary>
    void Announce(ICartItem? old, ICartItem? now)
    {
        _cost.Value += (now?.Cost ?? default) - (old?.Cost ?? default);
        switch (old, now)
        {
            case (null, { } line):
                _count.Value++;
                _added.OnNext(line);
                break;
            case ({ } line, null):
                _count.Value--;
                _removed.OnNext(line);
                break;
            case ({ } before, { } after):
                _replaced.OnNext((before, after));
                break;
        }
    }
}
