/*
 * Keeps texts in memory and writes changed ones to disk in the background. Read looks at the disk
 * only for a key not yet known, while Write and Delete change the memory and mark the key. Flush
 * starts a delay, after which WriteChanges saves all marked keys; what fails is marked again and
 * retried. Without Flush, changes wait for Dispose, which writes on the calling thread.
 */
using System.Text;

namespace Velmora.Engine.Data;

/// <summary>
/// One small file a key, so that a change every second writes little and a damaged file costs one value, not all.
/// </summary>
public sealed class FileKeyValueStore(string folder) : IKeyValueStore, IDisposable
{
    static readonly TimeSpan gatherTime = TimeSpan.FromMilliseconds(200);
    static readonly TimeSpan retryTime = TimeSpan.FromSeconds(5);

    /// <summary>
    /// Where both locks are needed, "writing" is taken first and this one inside it; the reverse
    /// order could deadlock.
    /// </summary>
    readonly Lock gate = new();      // the two collections
    readonly Lock writing = new();   // one writer at a time, so that an older text never follows a newer one
    /// <summary>
    /// Null means known to be absent, which spares another look at the disk, and tells WriteChanges
    /// to delete the file.
    /// </summary>
    readonly Dictionary<string, string?> known = [];
    readonly HashSet<string> changed = [];
    bool isWriteDue;
    bool hasWarned;

    public string? Read(string key)
    {
        lock (gate)
        {
            // The file is read inside the lock, so that a Write in between cannot be overwritten
            // by the older text.
            if (!known.TryGetValue(key, out var text))
                known[key] = text = ReadFile(key);
            return text;
        }
    }

    public void Write(string key, string text) => Change(key, text);

    public void Delete(string key) => Change(key, null);

    void Change(string key, string? text)
    {
        lock (gate)
        {
            known[key] = text;
            changed.Add(key);
        }
    }

    public void Flush() => WriteAfter(gatherTime);

    void WriteAfter(TimeSpan delay)
    {
        lock (gate)
        {
            // A round already due takes later changes along: ten calls within 200 ms lead to one
            // round.
            if (isWriteDue || changed.Count == 0)
                return;
            isWriteDue = true;
        }
        _ = Task.Delay(delay).ContinueWith(_ =>
        {
            // Cleared before the writing starts, so that a Flush during it can plan another round
            // for changes this one misses.
            lock (gate)
                isWriteDue = false;
            if (!WriteChanges())
                WriteAfter(retryTime);
        }, TaskScheduler.Default);
    }

    /// <summary>Writes what is left, at once.</summary>
    public void Dispose() => WriteChanges();

    bool WriteChanges()
    {
        lock (writing)
        {
            KeyValuePair<string, string?>[] due;
            lock (gate)
            {
                // Takes the latest text of each key, however often it changed. Clearing under the
                // same lock lets a change during the writing mark its key anew.
                due = [.. changed.Select(key => KeyValuePair.Create(key, known[key]))];
                changed.Clear();
            }

            var isDone = true;
            foreach (var (key, text) in due)
            {
                try
                {
                    if (text is null)
                        File.Delete(PathOf(key));
                    else
                        SafeFile.Write(PathOf(key), Encoding.UTF8.GetBytes(text));
                }
                catch (Exception error) when (error is IOException or UnauthorizedAccessException)
                {
                    isDone = false;
                    // Only the key goes back; the next round looks up its text again, so a newer
                    // one wins.
                    lock (gate)
                        changed.Add(key);
                    if (!hasWarned)
                        Log.Warn($"Preferences cannot be saved in {folder}: {error.Message} They are kept in memory and tried again.");
                    hasWarned = true;
                }
            }
            // A round without errors lets the next failure warn again.
            if (isDone)
                hasWarned = false;
            return isDone;
        }
    }

    string? ReadFile(string key)
    {
        try
        {
            // Most values are never set, and an exception for each would hold up the start.
            return File.Exists(PathOf(key)) ? File.ReadAllText(PathOf(key)) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The preference {key} cannot be read and counts as not set: {error.Message}");
            return null;
        }
    }

    /// <summary>
    /// Escaping turns "a/b" into "a%2Fb.txt", so a slash in a key makes no subfolder.
    /// </summary>
    string PathOf(string key) => Path.Combine(folder, Uri.EscapeDataString(key) + ".txt");
}
