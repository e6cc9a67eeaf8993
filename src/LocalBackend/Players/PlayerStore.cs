using Drayline.LocalBackend.Store;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace Drayline.LocalBackend.Players;

/// <summary>Players as JSON texts in the database.</summary>
sealed class PlayerStore(Database store)
{
    /// <summary>Members at their defaults are left out: most trucks have no decals and nothing on its way.</summary>
    public static readonly JsonSerializerSettings JsonSettings = new()
    {
        ObjectCreationHandling = ObjectCreationHandling.Replace,
        DefaultValueHandling = DefaultValueHandling.Ignore,
        // Texts of clients are keys of maps here, and "$ref" is a text like any other.
        MetadataPropertyHandling = MetadataPropertyHandling.Ignore,
        Converters = { new StringEnumConverter() },
    };

    /// <summary>Null before the first login.</summary>
    public Player? Find(string identity) =>
        store.Read("SELECT state FROM players WHERE identity = ?1", identity) is string state
            ? JsonConvert.DeserializeObject<Player>(state, JsonSettings)
            : null;

    public Player? FindById(string id) =>
        store.Read("SELECT state FROM players WHERE id = ?1", id) is string state
            ? JsonConvert.DeserializeObject<Player>(state, JsonSettings)
            : null;

    /// <exception cref="JsonException">One of them cannot be read.</exception>
    public List<Player?> ReadAll() =>
        store.Rows("SELECT state FROM players", row => JsonConvert.DeserializeObject<Player>(row.GetString(0), JsonSettings));

    public void Save(string identity, Player player) => store.Run(
        "INSERT INTO players VALUES (?1, ?2, ?3) ON CONFLICT (identity) DO UPDATE SET id = ?2, state = ?3",
        identity, player.Profile.ID, JsonConvert.SerializeObject(player, JsonSettings));

    public void Delete(string identity) => store.Run("DELETE FROM players WHERE identity = ?1", identity);
}
