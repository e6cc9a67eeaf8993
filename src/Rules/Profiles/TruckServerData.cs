using Drayline.Config;
using Newtonsoft.Json;

namespace Drayline.Profiles;

/// <summary>A truck that somebody owns or drives.</summary>
public sealed class TruckServerData
{
    /// <summary>Place among the player's trucks, over all garages. The client counts; it is never sent.</summary>
    [JsonIgnore]
    public int Index;

    public string ConfigKey = "";
    public string PrefabName = "";

    /// <summary>Tells two trucks of the same kind apart.</summary>
    public string TUID = "";

    public int Stars;

    /// <summary>Bought levels; a missing component is stock.</summary>
    public Dictionary<CarComponentTypeEnum, int> Upgrades = [];

    public CarPaintTypeEnum PaintType;
    public List<ItemInstalledServerData> Items = [];
    public int PaintIndex;

    /// <summary>0xAARRGGBB, with a sign.</summary>
    public int PaintColor;

    public Dictionary<CustomizablePart, int> Customizations = [];
    public TruckTimers Timers = new();
    public TruckDecal[] Decals = [];
}

public sealed class TruckDecal
{
    public string DecalTextureId = "";

    /// <summary>Sixteen numbers, column by column: where the decal sits on the truck.</summary>
    public float[] Matrix4x4 = [];

    public bool Mirrored;
    public int LayerMask;
}

/// <summary>Parts of one kind that are fitted.</summary>
public sealed class ItemInstalledServerData
{
    public int Count;
    public string ItemId = "";
}
