using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Json;

namespace Drayline.Config;

/// <summary>How the race map and the windows before a race show a tier. Lengths are units of the map.</summary>
[Serializable]
public sealed class TierInfo
{
    public string Name = "";
    public Colour TierColor = Colour.White;

    /// <summary>The tier has a panel on the map.</summary>
    public bool Visible;

    /// <summary>A team with a boss waits for the player.</summary>
    public bool ShowOpponentTeam;

    public List<TierMarkInfo> Marks = [];
    public Vector2 AnchoredPosition;
    public Vector2 Size;
    public Vector2 TierNameAnchoredPosition;

    /// <summary>How the engines of the tier's trucks sound.</summary>
    public TruckSoundSet TruckSoundsSet;
}

/// <summary>A mark on the panel of a tier; it leads to one kind of race.</summary>
[Serializable]
public sealed class TierMarkInfo
{
    public LevelTypeEnum LevelType;

    /// <summary>The mark stands for the first race that is not won yet.</summary>
    public bool SkipCompleted;

    public bool ShowProgressBar;
    public bool Visible;
    public Vector2 AnchoredPosition;

    /// <summary>It has the large background.</summary>
    public bool IsMainIcon;

    /// <summary>Name of the sprite.</summary>
    public string? PrimaryImageDirectLink;
}

[Serializable]
public sealed class CarTierEnumTierInfoDictionary : SerializableDictionary<CarTierEnum, TierInfo>;

/// <summary>What the tiers look like.</summary>
[Serializable]
public sealed class TierConfigContainer
{
    static TierConfigContainer? instance;

    public CarTierEnumTierInfoDictionary TierConfig = new();

    public static TierConfigContainer Instance => instance ??= LocalDatabase.Read<TierConfigContainer>("tiers");
}
