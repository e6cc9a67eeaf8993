using Velmora.Engine;

namespace Drayline.Fixtures;

/// <summary>The error lines that the games of one test have written. One that the test did not expect fails it.</summary>
public static class ErrorLog
{
    static readonly Lock Access = new();
    static readonly List<string> Lines = [];
    static readonly List<string> Expected = [];

    /// <summary>Lines that contain one of these texts belong to the running test.</summary>
    public static void Expect(params string[] texts)
    {
        lock (Access)
            Expected.AddRange(texts);
    }

    /// <summary>Ends a test: the next one begins without lines and expects none.</summary>
    public static List<string> TakeUnexpected()
    {
        lock (Access)
        {
            var unexpected = Lines.FindAll(static line => !Expected.Exists(line.Contains));
            Lines.Clear();
            Expected.Clear();
            return unexpected;
        }
    }

    internal static void Listen(LogLevel level, string text)
    {
        // The collector finds those at a moment of its own, mostly in a later test: a game that ends leaves its waiting tasks behind.
        if (level != LogLevel.Error || text.StartsWith("A task that nobody awaits failed", StringComparison.Ordinal))
            return;
        lock (Access)
            Lines.Add(text);
    }
}
