/*
 * Brings up the saved game, the documents and the tokens that requests share, and takes them down
 * again. Open locks the data folder, opens the saved game while the economy is read on another
 * thread, and passes both to the private constructor; when a step fails, it releases what was
 * opened and turns storage errors into messages for the player. The truck catalogue and the judge
 * wait for their first use. PrepareJudge starts that work early, and RereadTrucks discards it
 * after a document has changed.
 */
using System.Diagnostics.CodeAnalysis;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Identity;
using Drayline.LocalBackend.Players;
using Drayline.LocalBackend.Rivals;
using Drayline.LocalBackend.Store;
using Microsoft.Data.Sqlite;

namespace Drayline.LocalBackend;

/// <summary>What all requests share: stores, documents and tokens.</summary>
sealed class BackendServices : IDisposable
{
    readonly FolderLock folder;
    Lazy<TruckCatalog> trucks;
    Lazy<RaceJudge> judge;

    BackendServices(LocalBackendOptions options, FolderLock folder, SavedGame saved, EconomyCatalog economy)
    {
        this.folder = folder;
        Options = options;
        SavedGame = saved;
        Economy = economy;
        // Store reads SavedGame and Clock reads Options, so both must be set before this line.
        Accounts = new Accounts(Store, Clock, options.OnlyDevice);
        Tokens = new TokenService(Accounts.SecretKey(Store));
        Players = new PlayerStore(Store);
        Results = new ResultStore(Store);
        Decals = new DecalNames(options.ContentFolder);
        Variants = new TruckVariants(options.ContentFolder);
        Files = new DataFiles(options.ContentFolder, options.DataFolder, options.Log);
        RereadTrucks();
    }

    public static async Task<BackendServices> Open(LocalBackendOptions options)
    {
        var folder = FolderLock.OfBackend(options.DataFolder);
        SavedGame? saved = null;
        try
        {
            // The game would only hear that its backend cannot answer.
            if (options.OnlyDevice is not null)
                DataFiles.RequireAll(options.ContentFolder);
            // The documents take longest to read; the game waits for us.
            var economy = Task.Run(() => new EconomyCatalog(options.ContentFolder, options.Log));
            // Opened while the economy is still being read; the await below joins the two and
            // raises whatever the reading threw.
            saved = new SavedGame(options.DataFolder, options.Clock, options.Log);
            return new BackendServices(options, folder, saved, await economy);
        }
        catch (Exception problem)
        {
            // Still null if the saved game itself did not open; set if the economy or the
            // constructor failed after it.
            saved?.Dispose();
            folder.Dispose();
            // Asked before the test for SqliteException, because a write failure raised by SQLite
            // would otherwise get the message that the saved game cannot be opened.
            if (Database.IsNotWritable(problem) || problem is UnauthorizedAccessException)
                throw FolderLock.NotWritable(Path.Combine(options.DataFolder, SavedGame.FileName), problem);
            if (problem is SqliteException)
            {
                throw new IOException(Database.IsDiskFull(problem)
                    ? $"The disk is full. Please make some room for {options.DataFolder} and start again."
                    : $"The saved game in {options.DataFolder} cannot be opened. Nothing of it was changed.\n\n({problem.Message})", problem);
            }
            // Other failures keep their type and their stack trace.
            throw;
        }
    }

    public LocalBackendOptions Options { get; }

    public TimeProvider Clock => Options.Clock;

    public SavedGame SavedGame { get; }

    public Database Store => SavedGame.Store;

    public Accounts Accounts { get; }

    public TokenService Tokens { get; }

    public PlayerStore Players { get; }

    public ResultStore Results { get; }

    public DataFiles Files { get; }

    public EconomyCatalog Economy { get; }

    public TruckCatalog Trucks => trucks.Value;

    public RaceJudge Judge => judge.Value;

    public DecalNames Decals { get; }

    public TruckVariants Variants { get; }

    public Subscriptions Subscriptions { get; } = new();

    /// <summary>One request at a time reads and changes the store.</summary>
    public SemaphoreSlim StoreLock { get; } = new(1);

    /// <summary>Documents are read when somebody needs them, and again after one was replaced.</summary>
    [MemberNotNull(nameof(trucks), nameof(judge))]
    public void RereadTrucks()
    {
        // Nothing is read yet. The local variable binds the judge to this very catalogue, so a
        // later replacement cannot mix an old judge with new trucks.
        var catalog = new Lazy<TruckCatalog>(() => new TruckCatalog(Files.Find("config")!.Unpack(), Economy));
        (trucks, judge) = (catalog, new Lazy<RaceJudge>(() => new RaceJudge(catalog.Value)));
    }

    /// <summary>A race has begun: at its end the trucks must be known, and until then there is time.</summary>
    public void PrepareJudge()
    {
        // Nobody awaits this task, so the continuation logs its failure. The Lazy keeps the
        // failure too, and Judge throws it again until RereadTrucks makes a new pair.
        if (!judge.IsValueCreated)
            Task.Run(() => judge.Value).ContinueWith(
                failed => Options.Log($"The races cannot be judged: {failed.Exception!.GetBaseException()}"),
                CancellationToken.None, TaskContinuationOptions.OnlyOnFaulted, TaskScheduler.Default);
    }

    public void Dispose()
    {
        // The saved game is closed while the folder is still locked; the lock goes last.
        SavedGame.Dispose();
        StoreLock.Dispose();
        folder.Dispose();
    }
}
