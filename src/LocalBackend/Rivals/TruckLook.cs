using System.Text;
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Profiles;
using Newtonsoft.Json;
using Velmora.Utils;
using JsonConverter = Velmora.Json.JsonConverter;

namespace Drayline.LocalBackend.Rivals;

/// <summary>The text in which a raced truck travels: what it looks like, and all that makes it fast.</summary>
static class TruckLook
{
    // A truck with every part and decal has about 10 KB.
    const int MaxBytes = 64 << 10;
    const int MaxObjects = 256;

    /// <param name="isShown">Others load these decals, too. None: all are shown.</param>
    public static string Write(TruckServerData truck, Predicate<TruckDecal>? isShown = null) => Compression.CompressBase64(
        JsonConverter.ForConfig.SerializeObjectRaw(new Snapshot
        {
            ConfigKey = truck.ConfigKey,
            PrefabName = truck.PrefabName,
            Stars = truck.Stars,
            Upgrades = CarUpgrades.ValidUpgrades.ToDictionary(component => component, component => truck.Upgrades.GetValueOrDefault(component)),
            PaintType = truck.PaintType,
            Items = truck.Items,
            PaintIndex = truck.PaintIndex,
            PaintColor = truck.PaintColor,
            Customizations = truck.Customizations,
            Decals = isShown is null ? truck.Decals : Array.FindAll(truck.Decals, isShown),
        }),
        Encoding.UTF8);

    /// <summary>The truck that a text from a client shows. Nobody else gets that text.</summary>
    public static TruckServerData? Find(string text, IEnumerable<TruckServerData> trucks)
    {
        Snapshot? look;
        try
        {
            var json = Compression.DecompressBase64(text, Encoding.UTF8, MaxBytes);
            look = json.AsSpan().Count('{') <= MaxObjects ? JsonConverter.ForConfig.DeserializeObject<Snapshot>(json) : null;
        }
        catch (Exception problem) when (problem is FormatException or InvalidDataException or JsonException)
        {
            return null;
        }
        return look is null ? null : trucks.FirstOrDefault(truck => Shows(look, truck));
    }

    static bool Shows(Snapshot look, TruckServerData truck) =>
        (look.ConfigKey, look.PrefabName, look.Stars) == (truck.ConfigKey, truck.PrefabName, truck.Stars)
        && CarUpgrades.ValidUpgrades.All(component => Level(look, component) == truck.Upgrades.GetValueOrDefault(component))
        && Parts(look.Items).SequenceEqual(Parts(truck.Items));

    static int Level(Snapshot look, CarComponentTypeEnum component) => look.Upgrades?.GetValueOrDefault(component) ?? 0;

    static IEnumerable<(string, int)> Parts(List<ItemInstalledServerData>? items) =>
        (items ?? []).Where(item => item is not null).Select(item => (item.ItemId, item.Count)).Order();

    // The members and their order are those of the client.
    sealed class Snapshot
    {
        public string? ConfigKey;
        public string? PrefabName;
        public int Stars;
        public Dictionary<CarComponentTypeEnum, int>? Upgrades;
        public CarPaintTypeEnum PaintType;
        public List<ItemInstalledServerData>? Items;
        public int PaintIndex;
        public int PaintColor;
        public Dictionary<CustomizablePart, int>? Customizations;
        public TruckDecal[]? Decals;
    }
}
