using System.ComponentModel;
using Drayline.Visuals;
using Velmora.Engine.Device;

namespace Drayline.Debugging;

// The look and the figures of the selected truck.
public sealed partial class DebugOptions
{
    public const string ChangePlayerPrefabCategory = "Truck Prefab Change";

    const string TrucksCategory = "Trucks";

    public static IEnumerable<string> CarPrefabNames => TruckTemplates.Names;

    [Category(ChangePlayerPrefabCategory), Sort(19), Choices(nameof(CarPrefabNames))]
    public string NewCarPrefabName { get => field ??= CarPrefabNames.First(); set; }

    /// <summary>Every truck of that look changes, until the program ends.</summary>
    [Category(ChangePlayerPrefabCategory), DisplayName("Apply"), Sort(19)]
    public ConsoleAnswer ApplyNewCarPrefabName()
    {
        if (Managers.Player?.SelectedCarModel.CurrentValue?.PrefabName is not { Length: > 0 } look)
            return NoTruck;
        ResourceManager.CarNameReplacementDictionary[look] = NewCarPrefabName;
        RestartGame();
        return $"{look} looks like {NewCarPrefabName}";
    }

    [Category(TrucksCategory)]
    public ConsoleAnswer DynoTest() => Managers.Player?.SelectedCarModel.CurrentValue is null ? NoTruck : Open(DebugDynoTestWindow.Open);
}
