using Microsoft.Data.Sqlite;
using Velmora.Utils;

namespace Drayline.LocalBackend.Store;

/// <summary>
/// The one file that holds everything the backend must not forget. Not safe for several threads at once:
/// the backend lets one request in at a time.
/// </summary>
sealed class Database : IDisposable
{
    // Result codes of SQLite.
    const int Forbidden = 3;
    const int ReadOnly = 8;
    const int CannotOpen = 14;
    const int Full = 13;
    const int IndexCannotGrow = 4874;

    const string InMemory = ":memory:";

    readonly SqliteConnection connection;
    readonly Checksums checksums;
    readonly Dictionary<string, SqliteCommand> commands = [];

    Database(string file, SqliteOpenMode mode)
    {
        connection = new SqliteConnection(
            new SqliteConnectionStringBuilder { DataSource = file, Mode = mode, Pooling = false, DefaultTimeout = 5 }.ToString());
        checksums = new Checksums(this, connection);
        connection.Open();
    }

    /// <summary>After each change that has reached the disk.</summary>
    public event Action? Committed;

    /// <summary>Of the tables; 0 while there are none.</summary>
    public int Version => (int)(long)Read("PRAGMA user_version")!;

    /// <summary>Grows with each change that matters.</summary>
    public long Revision => Version < Migrations.ChecksumVersion ? 0 : Read("SELECT revision FROM integrity") as long? ?? 0;

    public static bool IsDiskFull(Exception problem) =>
        problem is SqliteException { SqliteErrorCode: Full } or SqliteException { SqliteExtendedErrorCode: IndexCannotGrow };

    /// <summary>The file's owner or its rights are wrong.</summary>
    public static bool IsNotWritable(Exception problem) => problem is SqliteException { SqliteErrorCode: Forbidden or ReadOnly or CannotOpen };

    /// <summary>Opens the file, or makes it. <see cref="PrepareForChanges"/> comes before the first change.</summary>
    public static Database Open(string file)
    {
        MakePrivate(file);
        return new Database(file, SqliteOpenMode.ReadWriteCreate);
    }

    public static Database OpenExisting(string file) => new(file, SqliteOpenMode.ReadWrite);

    /// <summary>SQLite would let everybody read a file that it makes itself. Its log gets the rights of the file.</summary>
    static void MakePrivate(string file)
    {
        if (file != InMemory && !File.Exists(file))
            PrivateFolder.OpenFile(file, FileMode.CreateNew).Dispose();
    }

    /// <summary>A copy of the present state in a new file.</summary>
    public void CopyTo(string file)
    {
        MakePrivate(file);
        Run("VACUUM INTO ?1", file);
    }

    /// <summary>Reads the whole file.</summary>
    /// <exception cref="InvalidDataException">It is damaged; SQLite may say so first, with its own exception.</exception>
    /// <exception cref="NewerStoreException">A newer game wrote it.</exception>
    public void Verify()
    {
        var hasChecksums = Read("SELECT 1 FROM sqlite_schema WHERE name = 'integrity'") is not null;
        if (!Equals(hasChecksums ? Read("SELECT version FROM integrity") : 1L, (long)Version))
            throw new InvalidDataException("It has no tables, or a wrong version.");
        if (Version > Migrations.CurrentVersion)
            throw new NewerStoreException();
        if (Read("PRAGMA integrity_check(1)") is not "ok")
            throw new InvalidDataException("It has broken pages.");
        if (!(hasChecksums ? checksums.AreRight() : HasFirstTables()))
            throw new InvalidDataException("It does not hold what was written.");
    }

    bool HasFirstTables()
    {
        const string Columns = """
            SELECT group_concat(t.name || '.' || c.name ORDER BY t.name, c.cid) FROM sqlite_schema t, pragma_table_info(t.name) c
            """;
        using var pattern = Open(InMemory);
        pattern.RunScript(Migrations.Steps[0]);
        return Equals(pattern.Read(Columns), Read(Columns));
    }

    /// <summary>Brings the tables of a new or verified file to the current version.</summary>
    public void PrepareForChanges()
    {
        Run("PRAGMA journal_mode = WAL");
        // A commit is on the disk before the client hears of it. macOS needs the second line for that.
        Run("PRAGMA synchronous = FULL");
        Run("PRAGMA fullfsync = ON");
        // No commit waits long for the log to be moved into the file.
        Run("PRAGMA wal_autocheckpoint = 250");
        if (Version < Migrations.CurrentVersion)
            InTransaction(Migrate);
        // SQLite opens a file that it may only read without a word, and would refuse every change: better now than in the middle.
        Run($"PRAGMA user_version = {Version}");
        checksums.FollowChanges();
    }

    void Migrate()
    {
        foreach (var step in Migrations.Steps[Version..])
            RunScript(step);
        RunScript($"PRAGMA user_version = {Migrations.CurrentVersion}; UPDATE integrity SET version = {Migrations.CurrentVersion}");
        checksums.Reset();
    }

    public void InTransaction(Action change) => InTransaction(() =>
    {
        change();
        return true;
    });

    /// <summary>Everything that the change does, or nothing of it.</summary>
    public T InTransaction<T>(Func<T> change)
    {
        Run("BEGIN IMMEDIATE");
        try
        {
            var result = change();
            Commit();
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
            Commit();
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

    void Commit()
    {
        Run("COMMIT");
        Committed?.Invoke();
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

    /// <summary>Statements without values that run once.</summary>
    public void RunScript(string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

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
