using System.Globalization;
using System.Text.RegularExpressions;

namespace Velmora.Engine.Device.StandIns;

/// <summary>
/// Keeps a report of each error that nobody caught as a file of its own, as long as it lives. The newest few stay, and none is sent.
/// </summary>
public sealed partial class CrashFiles : ICrashLog, IDisposable
{
    public const int MostKept = 10;

    /// <summary>The first errors of a run tell the most: they must not be pushed out by those that follow from them.</summary>
    const int MostInOneRun = 4;

    readonly string folder, version;
    readonly Lock gate = new();
    readonly SortedDictionary<string, string> details = new(StringComparer.Ordinal);
    readonly HashSet<string> reported = [];

    public CrashFiles(string folder, string version)
    {
        (this.folder, this.version) = (folder, version);
        Log.Uncaught += Report;
        AppDomain.CurrentDomain.UnhandledException += ReportLast;
    }

    public void SetDetail(string name, string value)
    {
        lock (gate)
            details[name] = value;
    }

    public void Report(Exception error)
    {
        lock (gate)
            // An error that comes again in every frame is one error.
            if (reported.Count < MostInOneRun && reported.Add($"{error.GetType()} {error.StackTrace}"))
                Write("crash", error.ToString());
    }

    public void Report(string problem, string description) => Write("problem", $"{problem}\n{description}");

    public void GenerateTestCrash() => new Thread(static () => throw new InvalidOperationException("This crash was asked for.")).Start();

    void ReportLast(object sender, UnhandledExceptionEventArgs end) => Write("crash", $"The game ended with this error.\n{end.ExceptionObject}");

    void Write(string kind, string text)
    {
        lock (gate)
            try
            {
                var now = DateTime.UtcNow;
                var files = Directory.CreateDirectory(folder);
                var name = $"{now.ToString("yyyyMMdd-HHmmss-fffffff", CultureInfo.InvariantCulture)}-{kind}.txt";
                File.WriteAllLines(Path.Combine(folder, name),
                [
                    $"version: {version}", $"time: {now:O}", $"system: {System.Runtime.InteropServices.RuntimeInformation.OSDescription}",
                    .. details.Select(static detail => $"{detail.Key}: {detail.Value}"), "", Secret().Replace(text, "[hidden]"),
                ]);
                foreach (var old in files.GetFiles().Where(static file => ReportName().IsMatch(file.Name))
                    .OrderByDescending(static file => file.Name, StringComparer.Ordinal).Skip(MostKept))
                    old.Delete();
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Warn($"No report can be kept in {folder}: {error.Message}");
            }
    }

    public void Dispose()
    {
        Log.Uncaught -= Report;
        AppDomain.CurrentDomain.UnhandledException -= ReportLast;
    }

    /// <summary>
    /// Messages quote requests and answers. Hidden are values behind a name that sounds like a secret, and long runs of letters with
    /// digits among them.
    /// </summary>
    [GeneratedRegex("""
        (?<=(?:token|secret\w*|password|authcode|signature|credential|deviceid|accesskey\w*)[\\"']*[ ]*[:=][ \\"']*)[^\s\\"',;&]+
        |(?<=(?:authorization:|bearer)[ ]).+
        |(?<![\w+=-])(?=(?:[a-z_+=-]*\d){3})[\w+=-]{32,}
        """, RegexOptions.IgnoreCase | RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Secret();

    [GeneratedRegex(@"^\d{8}-\d{6}-\d{7}-\w+\.txt$")]
    private static partial Regex ReportName();
}
