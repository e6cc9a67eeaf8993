using Drayline.Config;
using Drayline.MVVM.Models;
using Velmora.Engine.Maths;

namespace Drayline.Customization;

/// <summary>A paint type as one truck can wear it.</summary>
public sealed class CarPaintModel(CarPaintTypeEnum carPaintType, List<PaintInfo> paintInfoList, string? materialReference) : IModel
{
    public CarPaintTypeEnum CarPaintType { get; } = carPaintType;

    public List<PaintInfo> PaintInfoList { get; } = paintInfoList;

    /// <summary>Nothing in the game uses it today.</summary>
    public string? MaterialReference { get; } = materialReference;

    public Value<Colour> CustomColor { get; } = new(Colour.Clear);

    public Value<int> PaintIndex { get; } = new(0);

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
    }
}
