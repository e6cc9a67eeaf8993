using Microsoft.Data.Sqlite;

namespace Drayline.LocalBackend.Store;

/// <summary>
/// The one file that holds everything the backend must not forget. Not safe for several threads at once:
/// the backend lets one request in at a time.
/// </summary>
sealed class Database : IDisposable
{
    /// <summary>The version of the tables. A higher number in the file was written by a newer game.</summary>
    const int SchemaVersion = 1;

    // Result codes of SQLite.
    const int Corrupt = 11;
    const int Full = 13;
    const int NoDatabase = 26;
    const int IndexCannotGrow = 4874;

    const string Tables = """
        CREATE TABLE settings (name TEXT PRIMARY KEY, value BLOB NOT NULL) WITHOUT ROWID;
        -- An installation has an identity of its own before it knows its player's.
        CREATE TABLE identities (id TEXT PRIMARY KEY, is_player INTEGER NOT NULL, created INTEGER NOT NULL) WITHOUT ROWID;
        CREATE TABLE players (identity TEXT PRIMARY KEY, id TEXT NOT NULL UNIQUE, state BLOB NOT NULL);
        -- A device without an identity was forgotten: its next player is a new one.
        CREATE TABLE devices (id TEXT PRIMARY KEY, identity TEXT) WITHOUT ROWID;
        CREATE TABLE accounts (network TEXT, account TEXT, identity TEXT NOT NULL, PRIMARY KEY (network, account)) WITHOUT ROWID;
        CREATE TABLE answers (identity TEXT, request TEXT, time INTEGER NOT NULL, answer BLOB NOT NULL, PRIMARY KEY (identity, request));
        CREATE INDEX answers_by_time ON answers (time);
        -- Everybody who has a time in a tournament. "meets" is the player for whom a rival was made, empty for players.
        CREATE TABLE results (tournament TEXT, racer TEXT, meets TEXT, time INTEGER NOT NULL, at INTEGER NOT NULL, ends INTEGER NOT NULL,
            name TEXT NOT NULL, avatar TEXT NOT NULL, truck TEXT NOT NULL, replay TEXT NOT NULL, look TEXT NOT NULL,
            PRIMARY KEY (tournament, racer, meets));
        CREATE TABLE reports (id INTEGER PRIMARY KEY, time INTEGER NOT NULL, player TEXT NOT NULL, kind TEXT NOT NULL, text TEXT NOT NULL);
        """;

    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> commands = [];

    Database(SqliteConnection connection) => this.connection = connection;

    public static bool IsDiskFull(Exception problem) =>
        problem is SqliteException { SqliteErrorCode: Full } or SqliteException { SqliteExtendedErrorCode: IndexCannotGrow };

    /// <summary>
    /// Opens the file, or makes it. A file that is gone or cannot be read any more is replaced by its last good copy;
    /// what is damaged is set aside, never deleted.
    /// </summary>
    public static Database Open(string file, Action<string> log)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        var copy = CopyOf(file);
        // An empty file opens as a new database, whose copy would then replace the good one.
        var isLost = File.Exists(copy) && new FileInfo(file) is not { Exists: true, Length: > 0 };
        if (!isLost && TryOpen(file, log) is { } database)
        {
            database.KeepCopy(log);
            return database;
        }
        if (File.Exists(copy))
        {
            log("The saved game is taken from its last copy.");
            SetAside(file);
            File.Copy(copy, file);
            if (TryOpen(file, log) is { } restored)
                return restored;
        }
        log("There is no good copy of the saved game, so a new one begins.");
        return OpenSound(file);
    }

    static string CopyOf(string file) => file + ".copy";

    static Database? TryOpen(string file, Action<string> log)
    {
        try
        {
            return OpenSound(file);
        }
        catch (SqliteException problem) when (problem.SqliteErrorCode is Corrupt or NoDatabase)
        {
            log($"The saved game is damaged ({problem.Message}). It was set aside as {SetAside(file)}");
            return null;
        }
    }

    static string SetAside(string file)
    {
        var broken = $"{file}.broken-{Guid.NewGuid().ToString()[..8]}";
        foreach (var ending in (ReadOnlySpan<string>)["", "-wal", "-shm"])
        {
            if (File.Exists(file + ending))
                File.Move(file + ending, broken + ending);
        }
        return broken;
    }

    static Database OpenSound(string file)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder
        {
            DataSource = file,
            Pooling = false,
            DefaultTimeout = 5,
        }.ToString());
        var database = new Database(connection);
        try
        {
            connection.Open();
            // A commit is in the file's log before the client hears of it: a killed process loses nothing.
            database.Run("PRAGMA journal_mode = WAL");
            database.Run("PRAGMA synchronous = NORMAL");
            if (database.Read("PRAGMA quick_check(1)") is not "ok")
                throw new SqliteException("The file has broken pages.", Corrupt);
            database.PrepareTables();
            if (database.Read("SELECT 1 FROM players WHERE NOT json_valid(state)") is not null)
                throw new SqliteException("A player cannot be read.", Corrupt);
            return database;
        }
        catch
        {
            database.Dispose();
            throw;
        }
    }

    /// <summary>At each start and end of the backend. A file with broken pages cannot be copied, so the good copy stays.</summary>
    public void KeepCopy(Action<string> log)
    {
        var copy = CopyOf(connection.DataSource);
        var next = copy + ".new";
        try
        {
            File.Delete(next);
            Run("VACUUM INTO ?1", next);
            File.Move(next, copy, overwrite: true);
        }
        catch (Exception problem) when (problem is SqliteException or IOException)
        {
            // A full disk must not keep the player out.
            log($"No copy of the saved game was made: {problem.Message}");
            File.Delete(next);
        }
    }

    void PrepareTables()
    {
        var version = (int)(long)Read("PRAGMA user_version")!;
        if (version > SchemaVersion)
            throw new NewerStoreException();
        if (version == SchemaVersion)
            return;
        InTransaction(() =>
        {
            using var create = connection.CreateCommand();
            create.CommandText = $"{Tables} PRAGMA user_version = {SchemaVersion};";
            create.ExecuteNonQuery();
            return 0;
        });
    }

    /// <summary>Everything that the change does, or nothing of it.</summary>
    public T InTransaction<T>(Func<T> change)
    {
        Run("BEGIN IMMEDIATE");
        try
        {
            var result = change();
            Run("COMMIT");
            return result;
        }
        catch
        {
            RollBack();
            throw;
        }
    }

    public async Task<T> InTransaction<T>(Func<Task<T>> change)
    {
        Run("BEGIN IMMEDIATE");
        try
        {
            var result = await change();
            Run("COMMIT");
            return result;
        }
        catch
        {
            RollBack();
            throw;
        }
    }

    /// <summary>Makes a change and takes it back.</summary>
    public async Task DryRun(Func<Task> change)
    {
        Run("BEGIN IMMEDIATE");
        try
        {
            await change();
        }
        finally
        {
            RollBack();
        }
    }

    void RollBack()
    {
        try
        {
            Run("ROLLBACK");
        }
        catch (SqliteException)
        {
            // The file itself has failed and SQLite has already undone the change; the first error tells why.
        }
    }

    public int Run(string sql, params ReadOnlySpan<object?> values) => Command(sql, values).ExecuteNonQuery();

    /// <summary>The first column of the first row, or null.</summary>
    public object? Read(string sql, params ReadOnlySpan<object?> values) =>
        Command(sql, values).ExecuteScalar() is { } value and not DBNull ? value : null;

    public List<T> Rows<T>(string sql, Func<SqliteDataReader, T> row, params ReadOnlySpan<object?> values)
    {
        using var reader = Command(sql, values).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
            rows.Add(row(reader));
        return rows;
    }

    /// <summary>Values take the places ?1, ?2 and so on; commands are kept prepared.</summary>
    SqliteCommand Command(string sql, ReadOnlySpan<object?> values)
    {
        if (!commands.TryGetValue(sql, out var command))
        {
            command = connection.CreateCommand();
            command.CommandText = sql;
            for (var i = 1; i <= values.Length; i++)
                command.Parameters.Add(new SqliteParameter { ParameterName = "?" + i });
            commands[sql] = command;
        }
        for (var i = 0; i < values.Length; i++)
            command.Parameters[i].Value = values[i] ?? DBNull.Value;
        return command;
    }

    public void Dispose()
    {
        foreach (var command in commands.Values)
            command.Dispose();
        connection.Dispose();
    }
}
