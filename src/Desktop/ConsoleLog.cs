/*
 * Listens to the log and prints each entry, its markup tags turned into terminal escape codes, or
 * stripped where that stream is redirected.
 */
using System.Text.RegularExpressions;
using Velmora.Engine;

namespace Drayline.Desktop;

/// <summary>The log on the terminal, in colours where there are any. Errors go to the error output.</summary>
static class ConsoleLog
{
    public static void Start() => Log.Written += Write;

    static void Write(LogLevel level, string text)
    {
        var isError = level == LogLevel.Error;
        var output = isError ? Console.Error : Console.Out;
        // Each stream is checked by itself: with only standard output sent to a file, errors keep
        // their colours.
        var isPlain = isError ? Console.IsErrorRedirected : Console.IsOutputRedirected;
        output.WriteLine(isPlain ? Log.Plain(text) : Log.Tag().Replace(text, Code));
    }

    /// <summary>
    /// A colour other than green is read as one leading character and three hex pairs: #ff8000
    /// gives 255;128;0.
    /// </summary>
    static string Code(Match tag) => tag.Groups["colour"] switch
    {
        { Value: "green" } => "\e[32m",
        { Success: true } colour => $"\e[38;2;{Part(colour.Value, 1)};{Part(colour.Value, 3)};{Part(colour.Value, 5)}m",
        _ => tag.Value switch
        {
            "<b>" => "\e[1m",
            "</b>" => "\e[22m",
            _ => "\e[39m",
        },
    };

    static int Part(string colour, int at) => Convert.ToInt32(colour.Substring(at, 2), 16);
}
