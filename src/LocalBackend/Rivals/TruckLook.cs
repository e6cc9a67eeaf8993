using System.Text;
using Drayline.Config;
using Drayline.LocalBackend.Desks;
using Drayline.Profiles;
using Newtonsoft.Json;
using Velmora.Utils;
using JsonConverter = Velmora.Json.JsonConverter;

namespace Drayline.LocalBackend.Rivals;

/// <summary>The text in which a raced truck travels: what it looks like, and all that makes it fast.</summary>
static class TruckLook
{
    const int MaxBytes = 1 << 20;

    public static string Write(TruckServerData truck) => Compression.CompressBase64(
        JsonConverter.ForConfig.SerializeObjectRaw(new Snapshot
        {
            ConfigKey = truck.ConfigKey,
            PrefabName = truck.PrefabName,
            Stars = truck.Stars,
            Upgrades = GarageDesk.Components.ToDictionary(component => component, component => truck.Upgrades.GetValueOrDefault(component)),
            PaintType = truck.PaintType,
            Items = truck.Items,
            PaintIndex = truck.PaintIndex,
            PaintColor = truck.PaintColor,
            Customizations = truck.Customizations,
            Decals = truck.Decals,
        }),
        Encoding.UTF8);

    /// <summary>Whether a text from a client shows this very truck and nothing that other clients could not load.</summary>
    public static bool IsOf(Visit visit, string text, TruckServerData truck)
    {
        try
        {
            var look = JsonConverter.ForConfig.DeserializeObject<Snapshot>(Compression.DecompressBase64(text, Encoding.UTF8, MaxBytes));
            return look is not null && look.ConfigKey == truck.ConfigKey && look.PrefabName == truck.PrefabName && look.Stars == truck.Stars
                && GarageDesk.Components.All(component => Level(look, component) == truck.Upgrades.GetValueOrDefault(component))
                && Parts(look.Items).SetEquals(Parts(truck.Items))
                && (look.Decals ?? []).All(decal => decal?.Matrix4x4 is not null && LookDesk.IsSound(visit, decal))
                && (look.Customizations ?? []).Values.All(variant => variant is >= 0 and < 100);
        }
        catch (Exception problem) when (problem is FormatException or InvalidDataException or JsonException)
        {
            return false;
        }
    }

    static int Level(Snapshot look, CarComponentTypeEnum component) => look.Upgrades?.GetValueOrDefault(component) ?? 0;

    static HashSet<(string, int)> Parts(List<ItemInstalledServerData>? items) => [.. (items ?? []).Select(item => (item.ItemId, item.Count))];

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
