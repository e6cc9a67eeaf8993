using Drayline.LocalBackend.Store;

namespace Drayline.LocalBackend.Graph;

/// <summary>
/// The answers to the latest changes by their request ids, so that a repeated request is carried out once. A client repeats
/// only what it is still waiting for, so each caller needs few.
/// </summary>
sealed class ResponseCache(Database store)
{
    public const int MaxOfCaller = 100;
    public const int MaxBytesOfCaller = 1 << 20;
    public const int MaxBytes = 32 << 20;

    /// <summary>Each answer counts for so many bytes at least, so that there are never too many to be counted.</summary>
    const int LeastSize = 4096;

    // Clearing up after a busy day is shared among many requests.
    const int MaxExpiredAtOnce = 20;

    static readonly TimeSpan Lifetime = TimeSpan.FromDays(1);

    public byte[]? Find(string identity, string requestId) =>
        (byte[]?)store.Read("SELECT answer FROM answers WHERE identity = ?1 AND request = ?2", identity, requestId);

    /// <summary>The newest answer stays, however long it is.</summary>
    public void Keep(string identity, string requestId, byte[] answer, DateTimeOffset now)
    {
        var position = ((long?)store.Read("SELECT max(position) FROM answers") ?? 0) + 1;
        store.Run("INSERT INTO answers VALUES (?1, ?2, ?3, ?4, ?5, ?6)",
            position, identity, requestId, now.ToUnixTimeSeconds(), answer, Math.Max(answer.Length, LeastSize));
        store.Run(
            """
            DELETE FROM answers WHERE position IN (SELECT position FROM (
                SELECT position, row_number() OVER newest AS number, sum(size) OVER newest AS bytes
                FROM answers WHERE identity = ?1 WINDOW newest AS (ORDER BY position DESC)
            ) WHERE number > ?2 OR (number > 1 AND bytes > ?3))
            """,
            identity, MaxOfCaller, MaxBytesOfCaller);
        store.Run("DELETE FROM answers WHERE position IN (SELECT position FROM answers WHERE time < ?1 LIMIT ?2)",
            (now - Lifetime).ToUnixTimeSeconds(), MaxExpiredAtOnce);
        MakeRoom(position);
    }

    /// <summary>
    /// Whoever keeps most loses first, and everybody's last answer goes last: new players cost nothing, and must not push out what
    /// another one has paid for.
    /// </summary>
    void MakeRoom(long newest)
    {
        for (var excess = (long)store.Read("SELECT sum(size) FROM answers")! - MaxBytes; excess > 0;)
        {
            if (store.Read(
                """
                SELECT min(position) FROM answers WHERE position <> ?1
                GROUP BY identity ORDER BY count(*) > 1 DESC, sum(size) DESC, max(position) LIMIT 1
                """, newest) is not long oldest)
                return;
            excess -= (long)store.Read("SELECT size FROM answers WHERE position = ?1", oldest)!;
            store.Run("DELETE FROM answers WHERE position = ?1", oldest);
        }
    }
}
