using System.Globalization;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json;

namespace Drayline.LocalBackend.Store;

/// <summary>
/// The database with its two copies, the newer one and the one before it. A copy is verified before it takes the database's place
/// or another's, and what is damaged is set aside, never deleted.
/// </summary>
sealed class SavedGame : IDisposable
{
    public const string FileName = "backend.db";

    const string RecoverySetting = "recovery";

    // Result codes of SQLite that blame the file. All others blame the disk, the rights or the memory, and change nothing.
    const int SqlError = 1, Corrupt = 11, TooBig = 18, NoDatabase = 26, ShortRead = 522;

    static readonly TimeSpan CopyInterval = TimeSpan.FromMinutes(30);

    static readonly string[] Endings = ["", "-wal", "-shm", "-journal"];

    readonly string file, copy, copyBefore;
    readonly RevisionFile revisionFile;
    readonly TimeProvider clock;
    readonly Action<string> log;

    long copiedAt;
    volatile bool isCopyWanted;

    /// <summary>Opens the saved game of the folder, restores it, or makes a new one.</summary>
    public SavedGame(string folder, TimeProvider clock, Action<string> log)
    {
        (this.clock, this.log) = (clock, log);
        file = Path.Combine(folder, FileName);
        (copy, copyBefore) = (file + ".copy", file + ".copy-before");
        revisionFile = new RevisionFile(file + ".revision");

        var recovery = Recover();
        Store = Database.Open(file);
        try
        {
            Store.PrepareForChanges();
            Store.Committed += () => revisionFile.Write(Store.Revision);
            if (recovery is not null)
                Store.InTransaction(() => Remember(recovery));
            revisionFile.Write(Store.Revision);
            UntoldRecovery = ReadRecovery();
            KeepCopy(Store, "TRUNCATE");
            copiedAt = clock.GetTimestamp();
        }
        catch
        {
            Store.Dispose();
            revisionFile.Dispose();
            throw;
        }
    }

    public Database Store { get; }

    /// <summary>The copy that is being made beside the game, or was made last.</summary>
    public Task Renewal { get; private set; } = Task.CompletedTask;

    /// <summary>Of this start, or of an earlier one that ended before the player had read of it.</summary>
    public SaveRecovery? UntoldRecovery { get; private set; }

    public void MarkRecoveryTold()
    {
        Store.InTransaction(() => Store.Run("DELETE FROM settings WHERE name = ?1", RecoverySetting));
        UntoldRecovery = null;
    }

    /// <summary>Leaves the newest sound state in the database's place, or nothing. Null when there was nothing to mend.</summary>
    SaveRecovery? Recover()
    {
        var reached = revisionFile.Read();
        if (reached is null && !File.Exists(copy) && !File.Exists(copyBefore) && IsBlank())
            return null;
        var own = SoundRevision(file);
        if (own >= reached)
            return null;

        var source = copy;
        var copied = SoundRevision(copy);
        if (copied is null)
            (source, copied) = (copyBefore, SoundRevision(copyBefore));
        if (own is not null && !(copied > own))
            return reached is null ? null : Report(SaveLoss.LatestProgress, "");
        if (copied is not null)
            return Report(copied >= reached ? SaveLoss.Nothing : SaveLoss.LatestProgress, Restore(source));

        string?[] broken = [SetAside(file), SetAside(copy), SetAside(copyBefore)];
        return Report(SaveLoss.Everything, Array.Find(broken, path => path is not null));
    }

    /// <summary>A new game, or one whose very first start ended before its tables were made.</summary>
    bool IsBlank()
    {
        if (!File.Exists(file))
            return true;
        try
        {
            using var database = Database.OpenExisting(file);
            return database.Read("SELECT 1 FROM sqlite_schema") is null;
        }
        catch (SqliteException)
        {
            return false;
        }
    }

    string? Restore(string source)
    {
        // On a full disk this fails before anything has moved.
        var next = file + ".new";
        File.Copy(source, next, overwrite: true);
        ForceToDisk(next);
        var broken = SetAside(file);
        File.Move(next, file);
        // The next copy would push out the last sound one.
        if (source == copyBefore)
            SetAside(copy);
        return broken;
    }

    SaveRecovery Report(SaveLoss loss, string? setAside)
    {
        log(loss switch
        {
            SaveLoss.Nothing => "The saved game was taken from its copy; nothing is lost.",
            SaveLoss.LatestProgress => "The saved game goes on from its last sound state; later changes are lost.",
            _ => "There is no sound copy of the saved game, so a new one begins.",
        } + (setAside is null or "" ? "" : $" The damaged file was set aside as {setAside}"));
        return new SaveRecovery(loss, setAside ?? "");
    }

    void Remember(SaveRecovery recovery)
    {
        // A greater loss that was never told stays.
        if (!(ReadRecovery()?.Loss > recovery.Loss))
            Store.Run("INSERT OR REPLACE INTO settings VALUES (?1, ?2)", RecoverySetting, JsonConvert.SerializeObject(recovery));
    }

    SaveRecovery? ReadRecovery() => Store.Read("SELECT value FROM settings WHERE name = ?1", RecoverySetting) is string json
        ? JsonConvert.DeserializeObject<SaveRecovery>(json)
        : null;

    /// <summary>Null for a file that is gone or damaged.</summary>
    long? SoundRevision(string path)
    {
        if (!File.Exists(path))
            return null;
        try
        {
            VerifyHeader(path);
            using var database = Database.OpenExisting(path);
            database.Verify();
            // Without checksums, all that can be asked is that it makes sense.
            if (database.Version < Migrations.ChecksumVersion)
                new PlayerStore(database).ReadAll();
            return database.Revision;
        }
        catch (Exception problem) when (problem is InvalidDataException or JsonException or InvalidOperationException
            or SqliteException { SqliteErrorCode: SqlError or Corrupt or TooBig or NoDatabase } or SqliteException { SqliteExtendedErrorCode: ShortRead })
        {
            log($"{Path.GetFileName(path)} is damaged: {problem.Message}");
            return null;
        }
    }

    /// <summary>SQLite reads a file with an unknown write version without complaint, and then refuses every change.</summary>
    static void VerifyHeader(string path)
    {
        const int WriteVersionAt = 18;
        using var stream = File.OpenRead(path);
        stream.Position = WriteVersionAt;
        if (stream.ReadByte() is not (1 or 2))
            throw new InvalidDataException("Its header is broken.");
    }

    /// <returns>Its new path; null when there was no such file.</returns>
    string? SetAside(string path)
    {
        var name = $"{path}.broken-{clock.GetLocalNow().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture)}";
        var broken = name;
        for (var number = 2; Endings.Any(ending => File.Exists(broken + ending)); number++)
            broken = $"{name}-{number}";
        var hadFile = File.Exists(path);
        foreach (var ending in Endings.Where(ending => File.Exists(path + ending)))
            File.Move(path + ending, broken + ending);
        return hadFile ? broken : null;
    }

    /// <summary>The next <see cref="RenewCopy"/> does not wait until the copy is old.</summary>
    public void AskForCopy() => isCopyWanted = true;

    /// <summary>
    /// Call it when nothing would suffer from some work beside: a kill and a damaged file must not cost a whole evening. It holds up no
    /// request, as it reads through a connection of its own.
    /// </summary>
    public void RenewCopy()
    {
        if (!Renewal.IsCompleted || (!isCopyWanted && clock.GetElapsedTime(copiedAt) < CopyInterval))
            return;
        (isCopyWanted, copiedAt) = (false, clock.GetTimestamp());
        Renewal = Task.Run(() =>
        {
            try
            {
                using var beside = Database.OpenExisting(file);
                KeepCopy(beside, "PASSIVE");
            }
            catch (SqliteException problem)
            {
                log($"No copy of the saved game was made: {problem.Message}");
            }
        });
    }

    /// <summary>When no sound copy can be made, the last ones stay.</summary>
    void KeepCopy(Database database, string checkpoint)
    {
        var next = copy + ".new";
        try
        {
            File.Delete(next);
            // So that the database is hardly ever older than its copy, should it lose its log.
            database.Run($"PRAGMA wal_checkpoint({checkpoint})");
            database.CopyTo(next);
            if (SoundRevision(next) is null)
                throw new IOException("The saved game was damaged while it was in use.");
            ForceToDisk(next);
            if (File.Exists(copy))
                File.Move(copy, copyBefore, overwrite: true);
            File.Move(next, copy);
        }
        catch (Exception problem) when (problem is SqliteException or IOException or UnauthorizedAccessException)
        {
            // A full disk must not keep the player out.
            log($"No copy of the saved game was made: {problem.Message}");
            File.Delete(next);
        }
    }

    static void ForceToDisk(string path)
    {
        using var written = File.OpenHandle(path, FileMode.Open, FileAccess.ReadWrite);
        RandomAccess.FlushToDisk(written);
    }

    public void Dispose()
    {
        Task.WaitAny(Renewal);
        KeepCopy(Store, "TRUNCATE");
        Store.Dispose();
        revisionFile.Dispose();
    }
}
