/*
 * Turns a truck's look into text that travels with a race, and back into a truck. On the way out,
 * the constructor copies the car model and ToCompessedBase64 packs the copy as compressed JSON. On
 * the way in, TryRead unpacks through CreateFromBase64, drops what this game's configuration does
 * not know, and GetTruckServerData makes a truck of the rest. TryRead is the entry for other
 * players' texts, as CreateFromBase64 throws and does not filter.
 */
using System.Text;
using Drayline.Config;
using Drayline.Customization;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using JsonConverter = Velmora.Json.JsonConverter;

namespace Drayline.Server;

/// <summary>How a truck looks and drives, as other players see it: sent with a tournament race, packed as text.</summary>
public sealed class TournamentTruckVisuals
{
    /// <summary>
    /// The first limit, 1,048,576 bytes, is handed to the decompression, because a short packed
    /// text can unfold into a very long one.
    /// </summary>
    const int MaxTextBytes = 1 << 20, MaxStars = 5;

    public string ConfigKey = "";
    public string PrefabName = "";
    public int Stars;
    public Dictionary<CarComponentTypeEnum, int> Upgrades = [];
    public CarPaintTypeEnum PaintType;
    public List<ItemInstalledServerData> Items = [];
    public int PaintIndex;

    /// <summary>0xAARRGGBB, with a sign.</summary>
    public int PaintColor;
    public Dictionary<CustomizablePart, int> Customizations = [];
    public TruckDecal[] Decals = [];

    /// <summary>
    /// Lets the deserializer create an empty look and then fill its fields.
    /// </summary>
    public TournamentTruckVisuals() { }

    public TournamentTruckVisuals(CarModel carModel)
    {
        var look = carModel.CustomizationModel;
        var paint = look.PaintModel.CurrentPaint.CurrentValue;
        ConfigKey = carModel.ConfigKey;
        PrefabName = carModel.PrefabName;
        Stars = carModel.Stars;
        Upgrades = carModel.Components.ToDictionary(component => component.Key, component => component.Value.BoughtLevel.Value);
        // Fitted slots are counted by item: the same ItemId in three slots becomes one entry with
        // Count 3. Slots without server data are filtered out first, which is what makes the
        // null-forgiving access in the grouping valid.
        Items =
        [
            .. carModel.Components.Values
                .SelectMany(component => component.CarItemSlotModelList)
                .Where(slot => slot.IsFitted.CurrentValue && slot.CarItemModel.ItemConfigServerData != null)
                .GroupBy(slot => slot.CarItemModel.ItemConfigServerData!.ItemId)
                .Select(same => new ItemInstalledServerData { ItemId = same.Key, Count = same.Count() }),
        ];
        // A copy, so that later changes to the model's parts do not reach this look.
        Customizations = look.PartsModel.RealParts.ToDictionary();
        PaintType = paint.PaintType;
        PaintIndex = paint.ColorIndex;
        PaintColor = PackedColour.Pack(paint.Color);
        Decals =
        [
            .. look.DecalsModel.RealDecalLayers.Select(layer => new TruckDecal
            {
                DecalTextureId = layer.DecalTextureId ?? "",
                Matrix4x4 = DecalsModel.ToNumbers(layer.Transform),
                Mirrored = layer.Mirrored,
                LayerMask = layer.LayerMask,
            }),
        ];
    }

    /// <summary>Nothing in the game uses it today.</summary>
    public string CarName =>
        string.IsNullOrEmpty(PrefabName) && string.IsNullOrEmpty(ConfigKey) ? "NO NAME"
        : ConfigManager.AdditionalConfig.TrucksNameMap.GetValueOrDefault(PrefabName ?? "") ?? ConfigManager.Config.Cars[ConfigKey].VisibleName ?? "";

    /// <summary>
    /// Must mirror CreateFromBase64: the same converter and the same encoding on both sides, or the
    /// text cannot be read back.
    /// </summary>
    public string ToCompessedBase64() =>
        Compression.CompressBase64(JsonConverter.ForConfig.SerializeObjectRaw(this), Encoding.UTF8);

    /// <summary>Fails on a text that is no packed look.</summary>
    public static TournamentTruckVisuals CreateFromBase64(string base64) =>
        JsonConverter.ForConfig.DeserializeObject<TournamentTruckVisuals>(Compression.DecompressBase64(base64, Encoding.UTF8, MaxTextBytes))
        ?? throw new InvalidDataException("The look of a truck is empty");

    /// <summary>Reads the look of a stranger's truck, without what this game does not know of it. None where the truck itself is unknown.</summary>
    public static TournamentTruckVisuals? TryRead(string base64)
    {
        TournamentTruckVisuals look;
        try
        {
            look = CreateFromBase64(base64);
        }
        catch (Exception error) when (error is FormatException or InvalidDataException or Newtonsoft.Json.JsonException)
        {
            // Malformed Base64, compression or JSON counts as an unknown truck; other exceptions
            // still reach the caller.
            return null;
        }
        var (config, rows) = (ConfigManager.Config, ConfigManager.AdditionalConfig);
        // Both tables must know the truck. The second is keyed by prefab name and config key
        // joined without a separator.
        if (config.Cars.GetValueOrDefault(look.ConfigKey ?? "") is null || !rows.TrucksDataMap.ContainsKey(look.PrefabName + look.ConfigKey))
            return null;
        // Brings stars into 0 to 5: 7 becomes 5 and -1 becomes 0.
        look.Stars = Math.Clamp(look.Stars, 0, MaxStars);
        // The text can carry null lists and null entries, hence the checks. Of two entries with
        // the same ItemId only the first stays, so counts 2 and 3 leave 2.
        look.Items = [.. (look.Items ?? []).Where(item => item is { Count: > 0 } && rows.Items.Exists(row => row.ItemId == item.ItemId)).DistinctBy(static item => item.ItemId)];
        // Filtering comes before the limit, so malformed decals do not use up places that valid
        // ones could take.
        look.Decals = [.. (look.Decals ?? []).Where(static decal => decal is { DecalTextureId: not null, Matrix4x4.Length: 16 }).Take(config.MaxDecalLayerCount)];
        return look;
    }

    /// <summary>A truck to show or to race; it belongs to nobody.</summary>
    public TruckServerData GetTruckServerData() => new()
    {
        ConfigKey = ConfigKey,
        PrefabName = PrefabName,
        Stars = Stars,
        Items = Items ?? [],
        Customizations = Customizations ?? [],
        PaintIndex = PaintIndex,
        PaintColor = PaintColor,
        PaintType = PaintType,
        Upgrades = Upgrades ?? [],
        Decals = Decals ?? [],
    };
}
