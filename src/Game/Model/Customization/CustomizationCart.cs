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

    readonly ICustomizationModel customizationModel;
    readonly ICustomizationCostProvider costProvider;
    readonly Value<ICartItemPaint?> paint = new(null);
    readonly ReactiveList<ICartItemPart> parts = new();
    readonly ReactiveMap<int, ICartItemDecal> decals = new();
    readonly Value<ItemCost> cost = new(default);
    readonly Value<int> count = new(0);
    readonly Subject<ICartItem> added = new();
    readonly Subject<ICartItem> removed = new();
    readonly Subject<(ICartItem, ICartItem)> replaced = new();
    readonly Subject<Unit> reset = new();
    int nextOrder;

    public CustomizationCart(ICustomizationModel customizationModel, ICustomizationCostProvider costProvider)
    {
        this.customizationModel = customizationModel;
        this.costProvider = costProvider;
        IsEmpty = count.Select(static count => count == 0).ToReadOnlyReactiveProperty(true);

        parts.ObserveAdd.Subscribe(change => Announce(null, change.Value));
        parts.ObserveRemove.Subscribe(change => Announce(change.Value, null));
        parts.ObserveReplace.Subscribe(change => Announce(change.OldValue, change.NewValue));
        paint.Pairwise().Subscribe(change => Announce(change.Previous, change.Current));
        decals.ObserveAdd.Subscribe(change => Announce(null, change.Value));
        decals.ObserveRemove.Subscribe(change => Announce(change.Value, null));
        decals.ObserveReplace.Subscribe(change => Announce(change.OldValue, change.NewValue));
    }

    public ReadOnlyReactiveProperty<ItemCost> Cost => cost;

    public ReadOnlyReactiveProperty<bool> IsEmpty { get; }

    public IEnumerable<ICartItem> Items => new ICartItem?[] { paint.Value }.OfType<ICartItem>()
        .Concat(parts).Concat(decals.Values).OrderBy(static line => line.Order);

    public Observable<ICartItem> ObserveAdd => added;

    public Observable<ICartItem> ObserveRemove => removed;

    public Observable<(ICartItem Old, ICartItem New)> ObserveReplace => replaced;

    public Observable<Unit> ObserveReset => reset;

    public IReadOnlyReactiveList<ICartItemPart> Parts => parts;

    public ReadOnlyReactiveProperty<ICartItemPaint?> Paint => paint;

    public IReadOnlyReactiveMap<int, ICartItemDecal> Decals => decals;

    public void Add(CustomizablePart part, int variant)
    {
        if (variant < 0)
            throw new ArgumentException("Variant can be >= 0", nameof(variant));
        var price = costProvider.GetPartVariantCost(part, variant);
        var place = PlaceOf(part);
        if (place >= 0 && parts[place].Variant == variant)
        {
            _logger.LogError($"Variant {variant} for part {part} already added.");
            return;
        }
        var line = new PartLine(part, variant, nextOrder++, price, () => Remove(part));
        if (place < 0)
            parts.Add(line);
        else
            parts[place] = line;
    }

    public void Remove(CustomizablePart part)
    {
        var place = PlaceOf(part);
        if (place < 0)
            _logger.LogError($"Part {part} not fount in cart.");
        else
            parts.RemoveAt(place);
    }

    public Observable<int?> ObserveCartPartVariant(CustomizablePart part) => Observable.Merge(
        parts.ObserveAdd.Where(change => change.Value.PartType == part).Select(static change => (int?)change.Value.Variant),
        parts.ObserveReplace.Where(change => change.NewValue.PartType == part).Select(static change => (int?)change.NewValue.Variant),
        parts.ObserveRemove.Where(change => change.Value.PartType == part).Select(static _ => (int?)null),
        parts.ObserveReset.Select(static _ => (int?)null));

    public void Add(PaintData paint)
    {
        if (paint.ColorIndex < 0)
            throw new ArgumentException("Color index can be >= 0", "colorIndex");
        if (this.paint.Value?.PaintData == paint)
        {
            _logger.LogError($"PaintType {paint.PaintType} colorIndex {paint.ColorIndex} already added.");
            return;
        }
        var price = costProvider.GetRepaintCost(paint.PaintType, paint.ColorIndex);
        this.paint.Value = new PaintLine(paint, nextOrder++, price, RemovePaint);
    }

    public void RemovePaint() => paint.Value = null;

    public void AddDecal(DecalData layer)
    {
        var price = costProvider.GetDecalVariantCost(layer);
        decals[layer.Id] = new DecalLine(layer, nextOrder++, price, () => RemoveDecal(layer.Id));
    }

    public bool RemoveDecal(int layerId) => decals.Remove(layerId);

    public Task<bool> DeleteDecalLayerAsync(int layerId) => customizationModel.DeleteDecalLayerAsync(layerId);

    public async Task<BuyResult> BuyAsync()
    {
        if (IsEmpty.CurrentValue)
            return BuyResult.InternalError;
        if (!Managers.Currency.IsEnoughFundsToTruckCustomize(cost.Value, forGold: true))
            return BuyResult.NotEnoughGold;
        if (!Managers.Currency.IsEnoughFundsToTruckCustomize(cost.Value, forGold: false))
            return BuyResult.NotEnoughCash;
        return await customizationModel.ApplyCartItemsAsync() ? BuyResult.Success : BuyResult.InternalError;
    }

    public void Clear()
    {
        parts.Clear();
        RemovePaint();
        decals.Clear();
        cost.Value = default;
        count.Value = 0;
        nextOrder = 0;
        reset.OnNext(Unit.Default);
    }

    int PlaceOf(CustomizablePart part)
    {
        for (var i = 0; i < parts.Count; i++)
        {
            if (parts[i].PartType == part)
                return i;
        }
        return -1;
    }

    void Announce(ICartItem? old, ICartItem? now)
    {
        cost.Value += (now?.Cost ?? default) - (old?.Cost ?? default);
        switch (old, now)
        {
            case (null, { } line):
                count.Value++;
                added.OnNext(line);
                break;
            case ({ } line, null):
                count.Value--;
                removed.OnNext(line);
                break;
            case ({ } before, { } after):
                replaced.OnNext((before, after));
                break;
        }
    }
}
