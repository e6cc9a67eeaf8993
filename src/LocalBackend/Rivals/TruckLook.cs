using System.Text;
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.LocalBackend.Resolvers;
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

    public static string Write(TruckServerData truck) => Compression.CompressBase64(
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
            Decals = truck.Decals,
        }),
        Encoding.UTF8);

    /// <summary>The truck that a text from a client shows. Null also when it holds what other clients could not load.</summary>
    public static TruckServerData? Find(RequestContext context, string text, IEnumerable<TruckServerData> trucks)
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
        return look is not null && IsSound(context, look) ? trucks.FirstOrDefault(truck => Shows(look, truck)) : null;
    }

    static bool IsSound(RequestContext context, Snapshot look) =>
        (look.Decals ?? []) is var decals && decals.Length <= context.Services.Trucks.MaxDecalLayerCount
        && decals.All(decal => decal?.Matrix4x4 is not null && LookResolvers.IsSound(context, decal))
        && (look.Customizations ?? []).All(part => context.Services.Variants.Has(look.PrefabName ?? "", part.Key, part.Value))
        && (look.Items ?? []).All(item => item is not null) && Enum.IsDefined(look.PaintType) && look.PaintIndex >= 0;

    static bool Shows(Snapshot look, TruckServerData truck) =>
        (look.ConfigKey, look.PrefabName, look.Stars) == (truck.ConfigKey, truck.PrefabName, truck.Stars)
        && CarUpgrades.ValidUpgrades.All(component => Level(look, component) == truck.Upgrades.GetValueOrDefault(component))
        && Parts(look.Items).SequenceEqual(Parts(truck.Items));

    static int Level(Snapshot look, CarComponentTypeEnum component) => look.Upgrades?.GetValueOrDefault(component) ?? 0;

    static IEnumerable<(string, int)> Parts(List<ItemInstalledServerData>? items) => (items ?? []).Select(item => (item.ItemId, item.Count)).Order();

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
