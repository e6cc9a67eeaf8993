using Drayline.LocalBackend.Players;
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
    const string Order = "time, at, racer";
    const string Places = $"""
        SELECT rowid AS id, racer, row_number() OVER (ORDER BY {Order}) - 1 AS place FROM results
        WHERE tournament = ?1 AND meets IN ('', ?2)
        """;

    /// <summary>However many take part, nobody waits for a longer list.</summary>
    const int MaxStandings = 300;

    /// <param name="meets">The player for whom a rival was made; empty for players.</param>
    public void Keep(string tournament, RaceResult result, int at, int ends, string meets = "") => store.Run(
        $"INSERT OR REPLACE INTO results (tournament, meets, at, ends, {Columns}) VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8, ?9, ?10, ?11)",
        tournament, meets, at, ends,
        result.Racer, result.TimeMs, result.Name, JsonConvert.SerializeObject(result.Avatar), result.Truck, result.Replay, result.Look);

    /// <summary>The best, and the player among them or after them. Of equal times the earlier one comes first.</summary>
    public List<Opponent> Standings(string tournament, string player) => store.Rows(
        $"""
        SELECT racer, time, name, avatar, look FROM results
        WHERE rowid IN (SELECT id FROM ({Places}) WHERE place < {MaxStandings} OR racer = ?2) ORDER BY {Order}
        """,
        row => new Opponent(row.GetString(0), row.GetInt32(1), row.GetString(2), ReadAvatar(row.GetString(3)), row.GetString(4)),
        tournament, player);

    /// <summary>Counted from 0; -1 without a result.</summary>
    public int PlaceOf(string tournament, string player) =>
        (int)((long?)store.Read($"SELECT place FROM ({Places}) WHERE racer = ?2", tournament, player) ?? -1);

    public RaceResult? Find(string tournament, string player, string racer) => store.Rows(
        $"SELECT {Columns} FROM results WHERE tournament = ?1 AND meets IN ('', ?2) AND racer = ?3", Read, tournament, player, racer).FirstOrDefault();

    /// <summary>The player's results, and the rivals that were made for them.</summary>
    public void Forget(string player) => store.Run("DELETE FROM results WHERE racer = ?1 OR meets = ?1", player);

    /// <summary>A few at a time, so that the first player of a day does not clear up after all of yesterday's.</summary>
    /// <param name="kept">Tournaments that may go on, as the clock may be ahead only now.</param>
    public void DropEnded(int now, IEnumerable<string> kept) => store.Run(
        """
        DELETE FROM results WHERE rowid IN
            (SELECT rowid FROM results WHERE ends < ?1 AND tournament NOT IN (SELECT value FROM json_each(?2)) LIMIT 100)
        """,
        now, JsonConvert.SerializeObject(kept));

    static RaceResult Read(Microsoft.Data.Sqlite.SqliteDataReader row) => new(row.GetString(0), row.GetInt32(1), row.GetString(2),
        ReadAvatar(row.GetString(3)), row.GetString(4), row.GetString(5), row.GetString(6));

    static Avatar ReadAvatar(string json) => JsonConvert.DeserializeObject<Avatar>(json);
}
