using Velmora.Json;

namespace Drayline.Config;

/// <summary>The game database: trucks, parts, race scenes and dialogs.</summary>
[Serializable]
public sealed class Config
{
    /// <summary>Shift lights of every race.</summary>
    public CarGearChangeLightRangesInfo? CarGearLightInfo;

    public UpgradesVisibleRanges? UpgradesVisibleRanges;

    /// <summary>Difficulty limits by the opponent's tier; <see cref="DifficultyRanges"/> holds for all others.</summary>
    public CarTierEnumDifficultyRangesDictionary? TierDifficultyRanges;

    public DifficultyRanges? DifficultyRanges;
    public CurrencyRanges? CurrencyRanges;

    /// <summary>Trucks by their keys.</summary>
    public StringCarInfoDictionary Cars = new();

    public List<LevelInfo> Levels = [];

    /// <summary>What one fitted part changes, by component and rarity.</summary>
    public CarComponentTypeEnumCarItemRarityEnumUpgradeInfoDictionary? Items = new();

    public List<DialogData> Dialogs = [];
    public int MaxDecalLayerCount = 4;

    /// <summary>A scene that no document lists counts as a night scene.</summary>
    public bool IsTruckNightLightsOnLevel(string sceneName) =>
        Levels.Find(level => string.Equals(level.SceneName, sceneName, StringComparison.OrdinalIgnoreCase))?.IsTruckNightLightsOn ?? true;

    public DialogData? GetDialog(string id) => Dialogs.Find(dialog => dialog.Id == id);

    /// <summary>The shift lights and what parts do are the same for all trucks, and written down once.</summary>
    public void ShareTablesWith(CarInfo truck) => (truck.CarGearChangeLightRangesInfo, truck.Items) = (CarGearLightInfo, Items);
}

/// <summary>How many performance points the player must be ahead for each word of difficulty.</summary>
[Serializable]
public sealed class DifficultyRanges
{
    public int DifferenceForEasy;
    public int DifferenceForChallenging;
    public int DifferenceForHard;
}

[Serializable]
public sealed class CarTierEnumDifficultyRangesDictionary : SerializableDictionary<CarTierEnum, DifficultyRanges>;

/// <summary>Amounts from which the pictures of money grow.</summary>
[Serializable]
public sealed class CurrencyRanges
{
    public List<float> Cash = [];
    public List<float> Gold = [];
}

/// <summary>A race scene.</summary>
[Serializable]
public sealed class LevelInfo
{
    public string SceneName = "";
    public bool IsTruckNightLightsOn;
    public SoundsEnum AmbientType = SoundsEnum.AmbientLoop;
}
