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

    // Clearing up after a busy day is shared among many requests.
    const int MaxExpiredAtOnce = 20;

    static readonly TimeSpan Lifetime = TimeSpan.FromDays(1);

    public byte[]? Find(string identity, string requestId) =>
        (byte[]?)store.Read("SELECT answer FROM answers WHERE identity = ?1 AND request = ?2", identity, requestId);

    /// <summary>The newest answer stays, however long it is.</summary>
    public void Keep(string identity, string requestId, byte[] answer, DateTimeOffset now)
    {
        var position = ((long?)store.Read("SELECT max(position) FROM answers") ?? 0) + answer.Length;
        store.Run("INSERT INTO answers VALUES (?1, ?2, ?3, ?4, ?5)", position, identity, requestId, now.ToUnixTimeSeconds(), answer);
        store.Run(
            """
            DELETE FROM answers WHERE position IN (SELECT position FROM (
                SELECT position, row_number() OVER newest AS number, sum(size) OVER newest AS bytes
                FROM (SELECT position, length(answer) AS size FROM answers WHERE identity = ?1) WINDOW newest AS (ORDER BY position DESC)
            ) WHERE number > ?2 OR (number > 1 AND bytes > ?3))
            """,
            identity, MaxOfCaller, MaxBytesOfCaller);
        store.Run("DELETE FROM answers WHERE position <= ?1", position - MaxBytes);
        store.Run("DELETE FROM answers WHERE position IN (SELECT position FROM answers WHERE time < ?1 LIMIT ?2)",
            (now - Lifetime).ToUnixTimeSeconds(), MaxExpiredAtOnce);
    }
}
