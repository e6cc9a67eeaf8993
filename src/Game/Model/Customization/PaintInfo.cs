using Drayline.Config;
using Velmora.Engine.Maths;
using Velmora.Json;

namespace Drayline.Customization;

/// <summary>A colour of a paint type. Textures are named, and loaded when a truck wears them.</summary>
[Serializable]
public sealed class PaintInfo
{
    /// <summary>Order of the swatches.</summary>
    public int Priority;

    /// <summary>Meant as a picture for the swatch, which shows <see cref="AlbedoMap"/>. Nothing in the game uses it today.</summary>
    public string? IconTexture;

    public string? AlbedoMap;
    public CarPaintColorEnum ColorName;
    public Colour AlbedoColor = Colour.White;
    public Colour EmissionColor = Colour.Clear;
    public bool IsFresnelEnabled;
    public Colour FresnelColor = Colour.White;
    public float FresnelPower = 7;

    public PaintInfo Clone() => (PaintInfo)MemberwiseClone();
}

/// <summary>A paint type: its material and its colours.</summary>
[Serializable]
public sealed class PaintInfoList
{
    public string? Material;
    public List<PaintInfo> List = [];
}

[Serializable]
public sealed class StringPaintInfoListDictionary : SerializableDictionary<CarPaintTypeEnum, PaintInfoList>;

/// <summary>The paints that all trucks share.</summary>
[Serializable]
public sealed class SharedPaintsContainer
{
    static SharedPaintsContainer? _instance;

    public StringPaintInfoListDictionary SharedPaints = new();

    public static SharedPaintsContainer Instance => _instance ??= LocalDatabase.Read<SharedPaintsContainer>("paints");
}

public static class CarPaintColorExtensions
{
    public static string GetName(this CarPaintColorEnum colour) => colour.ToString().Replace('_', ' ');
}
