using Drayline.LocalBackend.Store;
using Drayline.Profiles;
using Newtonsoft.Json;

namespace Drayline.LocalBackend.Rivals;

/// <summary>
/// The results of all tournaments. Players meet each other in them; rivals are there for one player only, whose truck
/// they were made to match.
/// </summary>
sealed class ResultStore(Database store)
{
    const string Columns = "racer, time, name, avatar, truck, replay, look";

    /// <param name="meets">The player for whom a rival was made; empty for players.</param>
    public void Keep(string tournament, RaceResult result, int at, int ends, string meets = "") => store.Run(
        $"INSERT OR REPLACE INTO results (tournament, meets, at, ends, {Columns}) VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8, ?9, ?10, ?11)",
        tournament, meets, at, ends,
        result.Racer, result.TimeMs, result.Name, JsonConvert.SerializeObject(result.Avatar), result.Truck, result.Replay, result.Look);

    /// <summary>Best first; of equal times the earlier one.</summary>
    public List<RaceResult> Of(string tournament, string player) => store.Rows(
        $"SELECT {Columns} FROM results WHERE tournament = ?1 AND meets IN ('', ?2) ORDER BY time, at", Read, tournament, player);

    public RaceResult? Find(string tournament, string player, string racer) => store.Rows(
        $"SELECT {Columns} FROM results WHERE tournament = ?1 AND meets IN ('', ?2) AND racer = ?3", Read, tournament, player, racer).FirstOrDefault();

    /// <summary>The player's results, and the rivals that were made for them.</summary>
    public void Forget(string player) => store.Run("DELETE FROM results WHERE racer = ?1 OR meets = ?1", player);

    public void DropEnded(int now) => store.Run("DELETE FROM results WHERE ends < ?1", now);

    static RaceResult Read(Microsoft.Data.Sqlite.SqliteDataReader row) => new(row.GetString(0), row.GetInt32(1), row.GetString(2),
        JsonConvert.DeserializeObject<Avatar>(row.GetString(3)), row.GetString(4), row.GetString(5), row.GetString(6));
}
