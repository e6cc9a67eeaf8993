using System.Buffers.Binary;
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;

namespace Drayline.LocalBackend.Store;

/// <summary>
/// SQLite notices broken pages, but not a changed letter or a missing row. So the checksums of all rows are folded into one
/// number by XOR, which triggers keep up to date within each transaction. A row that is damaged while the backend runs
/// keeps that number wrong for good, even when it is written again. New tables and columns are covered by themselves.
/// </summary>
sealed class Checksums
{
    // Nobody should lose an evening for a wrong letter in these.
    const string Unchecked = "'integrity', 'answers', 'reports'";

    readonly Database store;

    public Checksums(Database store, SqliteConnection connection)
    {
        this.store = store;
        connection.CreateFunction<long, byte[], long>("fold_row", Fold);
        connection.CreateAggregate<byte[], long>("fold_rows", 0, Fold);
    }

    public bool AreRight() => store.Read("SELECT checksum FROM integrity") is long stored && stored == Compute();

    /// <summary>Takes the tables as they are for right: only after a migration.</summary>
    public void Reset() => store.Run("UPDATE integrity SET checksum = ?1", Compute());

    /// <summary>The triggers belong to this connection, so any other tool can still open the file.</summary>
    public void FollowChanges()
    {
        // Else a row that INSERT OR REPLACE removes would go unseen.
        store.Run("PRAGMA recursive_triggers = ON");
        foreach (var (table, columns) in Tables())
        {
            var (before, after) = (RowBytes(table, columns, "OLD."), RowBytes(table, columns, "NEW."));
            Follow(table, "INSERT", $"fold_row(checksum, {after})");
            Follow(table, "DELETE", $"fold_row(checksum, {before})");
            Follow(table, "UPDATE", $"fold_row(fold_row(checksum, {before}), {after})");
        }
    }

    void Follow(string table, string change, string checksum) => store.RunScript($"""
        CREATE TEMP TRIGGER {table}_{change} AFTER {change} ON main.{table}
        BEGIN UPDATE integrity SET revision = revision + 1, checksum = {checksum}; END
        """);

    long Compute() => Tables().Append((Table: "sqlite_schema", Columns: ["name", "sql"])).Aggregate(0L, (sum, each) =>
        sum ^ (long)store.Read($"SELECT fold_rows({RowBytes(each.Table, each.Columns)}) FROM main.{Quote(each.Table)}")!);

    List<(string Table, List<string> Columns)> Tables() => store
        .Rows($"SELECT name FROM sqlite_schema WHERE type = 'table' AND name NOT IN ({Unchecked})", row => row.GetString(0))
        .ConvertAll(table => (table, store.Rows("SELECT name FROM pragma_table_info(?1)", row => row.GetString(0), table)));

    /// <summary>Each value as its SQL literal, which tells its type as well.</summary>
    static string RowBytes(string table, List<string> columns, string row = "") =>
        $"CAST({Quote(table, '\'')}{string.Concat(columns.Select(column => $" || ',' || quote({row}{Quote(column)})"))} AS BLOB)";

    // The names come from a file that may be damaged.
    static string Quote(string name, char mark = '`') => $"{mark}{name.Replace($"{mark}", $"{mark}{mark}")}{mark}";

    static long Fold(long sum, byte[] row) => sum ^ BinaryPrimitives.ReadInt64LittleEndian(SHA256.HashData(row));
}
