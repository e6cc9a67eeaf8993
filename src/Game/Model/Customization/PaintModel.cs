/*
 * Holds the paint a truck shows and the paint that is paid for, and finds which paints it may
 * wear. ApplyConfig must run first: it reads whether the truck is paintable, then restores the
 * stored paint into both values. Setting a paint goes through one shared method that checks the
 * index and updates the value and the truck's record. The list of paints is built on first use
 * from the shared catalogue and kept until the next config.
 */
using Drayline.Config;
using Drayline.Profiles;
using Velmora.Engine.Maths;

namespace Drayline.Customization;

public sealed class PaintModel(TruckServerData? truck) : IPaintModel
{
    static readonly ILogger _logger = LoggingService.GetLogger<PaintModel>();

    // A truck whose paint no longer exists shows that something is wrong without looking broken.
    static readonly Colour _lostPaint = Colour.FromHsv(0.5f, 0.5f, 0.5f);

    readonly Value<PaintData> _currentPaint = new(default);
    readonly Value<PaintData> _realPaint = new(default);
    Dictionary<CarPaintTypeEnum, CarPaintModel>? _availablePaints;

    public bool IsPaintable { get; private set; }

    public ReadOnlyReactiveProperty<PaintData> CurrentPaint => _currentPaint;

    public ReadOnlyReactiveProperty<PaintData> RealPaint => _realPaint;

    // Most trucks of a big garage are never painted, so their lists are made only when somebody looks.
    public IReadOnlyDictionary<CarPaintTypeEnum, CarPaintModel> AvailablePaints => _availablePaints ??= MakePaints();

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        // The list depends on IsPaintable, so it is dropped here and built again at the next look.
        _availablePaints = null;
        if (additionalConfig.TrucksDataMap.TryGetValue(truck?.PrefabName + truck?.ConfigKey, out var row))
            IsPaintable = row.isPaintable;

        // Must follow the lookup above, because StoredPaint reads IsPaintable. Without a truck or
        // a valid stored paint, the factory type with the lost colour is used.
        _realPaint.Value = StoredPaint() ?? new PaintData(CarPaintTypeEnum.Default, 0, _lostPaint);
        _currentPaint.Value = _realPaint.Value;
    }

    public void SetCurrentPaint(PaintData paint) => SetPaintTo(paint, _currentPaint);

    public void SetRealPaint(PaintData paint)
    {
        SetPaintTo(paint, _realPaint);
        // Only a paid paint counts for the daily quest. With a goal of 3, the third repaint makes
        // Progress 3 and completes it; later ones still raise Progress.
        if (Managers.Profiles?.Current?.DailyQuests.Find(quest => quest.Type == DailyQuestType.RepaintCount) is { } repaints)
        {
            repaints.Progress++;
            repaints.Completed = repaints.Progress >= repaints.Goal;
        }
    }

    public CarPaintModel GetCarPaintModel(PaintData paint)
    {
        // There is one model for each type, and it is changed and handed out again. A second call
        // with the same type therefore also changes what the first caller holds. A type outside
        // AvailablePaints throws.
        var model = AvailablePaints[paint.PaintType];
        model.PaintIndex.Value = paint.ColorIndex;
        model.CustomColor.Value = paint.Color;
        return model;
    }

    void SetPaintTo(PaintData paint, Value<PaintData> target)
    {
        // Checked before anything is written, so a negative index leaves both the value and the
        // record as they were. There is no upper check here.
        if (paint.ColorIndex < 0)
            throw new ArgumentException("Color index can be >= 0");
        target.Value = paint;
        if (truck is null)
            return;
        truck.PaintType = paint.PaintType;
        truck.PaintIndex = paint.ColorIndex;
        truck.PaintColor = PackedColour.Pack(paint.Color);
    }

    PaintData? StoredPaint()
    {
        if (truck is null)
            return null;
        // A negative stored index is read as 0.
        var (type, index) = (truck.PaintType, Math.Max(0, truck.PaintIndex));
        // The factory's paint passes with any index. Other types need a paintable truck and an
        // index inside the list: with 5 colours, 4 passes and 5 does not. A missing type gives a
        // null count, which makes the comparison false.
        if (type == CarPaintTypeEnum.Default || IsPaintable && index < SharedPaintsContainer.Instance.SharedPaints.GetValueOrDefault(type)?.List?.Count)
            return new PaintData(type, index, PackedColour.Unpack(truck.PaintColor));
        _logger.LogForced($"There is no paint {type} {index} for {truck.ConfigKey} {truck.TUID}: it wears that of the factory");
        return null;
    }

    Dictionary<CarPaintTypeEnum, CarPaintModel> MakePaints()
    {
        var paints = new Dictionary<CarPaintTypeEnum, CarPaintModel>();
        if (IsPaintable)
        {
            foreach (var (type, list) in SharedPaintsContainer.Instance.SharedPaints)
            {
                if (list?.List is { Count: > 0 })
                    paints[type] = new CarPaintModel(type, [.. list.List], list.Material);
            }
        }
        // Keeps a Default entry the catalogue already supplied, and otherwise adds one with a
        // single plain colour. So the list is never empty, even for a truck that can't be painted.
        paints.TryAdd(CarPaintTypeEnum.Default, new CarPaintModel(CarPaintTypeEnum.Default, [new PaintInfo()], null));
        return paints;
    }
}
