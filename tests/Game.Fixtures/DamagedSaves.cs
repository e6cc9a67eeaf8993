/*
 * Tests that a damaged save never costs progress silently. The constructor plays on one folder and
 * records the stored player after each change, which gives a timeline for judging later starts.
 * Try copies that folder, either as it ended or as it stood with the last game still open, damages
 * one file by seed and starts a game on the copy. Start looks up the recovered state in the
 * timeline and names the first broken rule, or null. Calls to Try must not overlap, because they
 * share one folder for the copy.
 */
using Drayline.Profiles;
using Drayline.Server;
using Microsoft.Data.Sqlite;

namespace Drayline.Fixtures;

/// <summary>Plays three evenings, and then damages copies of the saved game and starts each.</summary>
public sealed class DamagedSaves : IDisposable
{
    const int ChangesOfEvening = 5;

    readonly string root = Directory.CreateTempSubdirectory("drayline-damage-").FullName;

    /// <summary>The stored player after each change, the oldest first.</summary>
    readonly List<string> states = [];

    /// <summary>
    /// Index of the last state before the third evening. With seven changes an evening that is 13,
    /// and the timeline ends at 20.
    /// </summary>
    readonly int lastEveningBegan;
    readonly string profileId = "";

    public DamagedSaves()
    {
        for (var evening = 0; evening < 3; evening++)
        {
            lastEveningBegan = states.Count - 1;
            using var game = new CloudGame(Closed, isForDevelopers: true);
            Change(Backend.Login());
            profileId = CloudGame.Profile.ID;
            Change(Backend.AdminProfileModifyCurrency(silver: evening, gold: 100_000));
            for (var i = 0; i < ChangesOfEvening; i++)
                Change(Backend.ChestPartsOpen());
            // Copied while the game is still open. The loop's scope disposes it afterwards, so
            // Closed then holds the same evening after a shutdown.
            if (evening == 2)
                CopyFolder(Closed, Killed);

            void Change(Task request)
            {
                game.Wait(request);
                states.Add(StoredPlayer(Closed));
            }
        }
    }

    string Closed => Path.Combine(root, "closed");

    /// <summary>As a kill leaves it: the last evening is only in the database's log.</summary>
    string Killed => Path.Combine(root, "killed");

    /// <summary>One flipped bit, cut or missing file, chosen by the seed.</summary>
    /// <returns>What was done, what the player is told, and what is wrong with the start, if anything.</returns>
    public (string Damage, SaveLoss? Told, string? Fault) Try(int seed)
    {
        // A seed repeats its damage only while the calls on this generator keep their number and
        // order.
        var chance = new Random(seed);
        var wasKilled = chance.Next(2) == 0;
        var folder = Path.Combine(root, "damaged");
        CopyFolder(wasKilled ? Killed : Closed, folder);
        var damage = $"{(wasKilled ? "killed" : "closed")}, {Damage(folder, chance)}";
        try
        {
            // A closed save must come back at the newest state, 20; a killed one may fall back as
            // far as 13.
            var (told, fault) = Start(folder, oldestAllowed: wasKilled ? lastEveningBegan : states.Count - 1);
            return (damage, told, fault);
        }
        catch (Exception problem)
        {
            return (damage, null, problem.ToString());
        }
        finally
        {
            // The next call copies to the same path, and File.Copy does not overwrite.
            Directory.Delete(folder, recursive: true);
        }
    }

    (SaveLoss? Told, string? Fault) Start(string folder, int oldestAllowed)
    {
        using var game = new CloudGame(folder);
        var told = game.Wait(game.Backend.FindUntold());
        // Read before the login, which may store a state of its own. Among equal states the newest
        // counts, so nothing seems lost that is not.
        var state = states.LastIndexOf(StoredPlayer(folder));
        game.Wait(Backend.Login());
        // The first match wins. After a kill, state 12 is too old whatever was told, while state
        // 15 is a fault only if the player was not told of LatestProgress.
        return (told?.Loss, state switch
        {
            < 0 => "the stored player is none that was ever saved",
            _ when state < oldestAllowed => "the career is older than the last copy",
            _ when state < states.Count - 1 && told?.Loss != SaveLoss.LatestProgress => "progress was lost without a word",
            _ when CloudGame.Profile.ID != profileId => "the game signed in to another career",
            _ when game.Failures.Messages is [var message, ..] => $"the player reads: {message}",
            _ when told is { SetAside: not "" } && !File.Exists(told.SetAside) => "the file that is named is not there",
            _ => null,
        });
    }

    static string Damage(string folder, Random chance)
    {
        // Sorted, since the file system promises no order and a seed must find the same file
        // again. Empty files hold nothing to cut or flip.
        var files = Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Where(path => new FileInfo(path).Length > 0).Order().ToArray();
        // Half of all damage goes where the career is.
        if (chance.Next(2) == 0)
            files = Array.FindAll(files, path => path.EndsWith(".db") || path.EndsWith(".db-wal"));
        var file = files[chance.Next(files.Length)];
        var (name, bytes) = (Path.GetFileName(file), File.ReadAllBytes(file));
        switch (chance.Next(8))
        {
            case 0:
                File.Delete(file);
                return $"{name} gone";
            case 1:
                var length = chance.Next(bytes.Length);
                File.WriteAllBytes(file, bytes[..length]);
                return $"{name} cut to {length} bytes";
            // Kinds 2 to 7 flip a bit: 2 within the first 128 bytes, 3 to 5 in a byte that is not
            // zero, 6 and 7 anywhere.
            case var kind:
                // Most of a database is empty, so some flips aim at its header and some at bytes that hold something.
                var places = Enumerable.Range(0, bytes.Length).Where(at => kind switch { 2 => at < 128, < 6 => bytes[at] != 0, _ => true }).ToArray();
                var (place, bit) = (places[chance.Next(places.Length)], chance.Next(8));
                bytes[place] ^= (byte)(1 << bit);
                File.WriteAllBytes(file, bytes);
                return $"{name} with bit {bit} of byte {place} flipped";
        }
    }

    static string StoredPlayer(string folder)
    {
        // Without pooling, disposing releases the file, so the folder can be deleted afterwards.
        using var connection = new SqliteConnection($"Data Source={Path.Combine(folder, "backend", "backend.db")};Mode=ReadOnly;Pooling=False");
        connection.Open();
        using var command = new SqliteCommand("SELECT state FROM players", connection);
        return command.ExecuteScalar() as string ?? "";
    }

    static void CopyFolder(string from, string to)
    {
        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories).Where(file => Path.GetExtension(file) is not (".lock" or ".new")))
        {
            var target = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target);
        }
    }

    public void Dispose() => Directory.Delete(root, recursive: true);
}
