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

/// <summary>Unix seconds at which something arrives; 0 when nothing is on its way.</summary>
public sealed class TruckTimers
{
    public int TruckDelivery;
    public int ENGINE;
    public int TURBO;
    public int INTAKE;
    public int NITROUS;
    public int BODY;
    public int TYRES;
    public int TRANSMISSION;

    /// <summary>The stamp of a component's upgrade.</summary>
    public int this[CarComponentTypeEnum component]
    {
        get => component switch
        {
            CarComponentTypeEnum.ENGINE => ENGINE,
            CarComponentTypeEnum.TURBO => TURBO,
            CarComponentTypeEnum.INTAKE => INTAKE,
            CarComponentTypeEnum.NITROUS => NITROUS,
            CarComponentTypeEnum.BODY => BODY,
            CarComponentTypeEnum.TYRES => TYRES,
            CarComponentTypeEnum.TRANSMISSION => TRANSMISSION,
            _ => 0,
        };
        set
        {
            switch (component)
            {
                case CarComponentTypeEnum.ENGINE: ENGINE = value; break;
                case CarComponentTypeEnum.TURBO: TURBO = value; break;
                case CarComponentTypeEnum.INTAKE: INTAKE = value; break;
                case CarComponentTypeEnum.NITROUS: NITROUS = value; break;
                case CarComponentTypeEnum.BODY: BODY = value; break;
                case CarComponentTypeEnum.TYRES: TYRES = value; break;
                case CarComponentTypeEnum.TRANSMISSION: TRANSMISSION = value; break;
                default: throw new ArgumentOutOfRangeException(nameof(component), component, "This component is never delivered");
            }
        }
    }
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
