using System.Text.RegularExpressions;

namespace Velmora.Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>What the engine itself has to say. The host decides where the lines go; tests listen to them.</summary>
public static partial class Log
{
    public static event Action<LogLevel, string>? Written;

    /// <summary>An error that game code did not catch: the engine has, and goes on if it can.</summary>
    public static event Action<Exception>? Uncaught;

    public static void Info(string text) => Written?.Invoke(LogLevel.Info, text);
    public static void Warn(string text) => Written?.Invoke(LogLevel.Warning, text);
    public static void Error(string text) => Written?.Invoke(LogLevel.Error, text);

    public static void Error(Exception error, string text)
    {
        Written?.Invoke(LogLevel.Error, $"{text}: {error}");
        Uncaught?.Invoke(error);
    }

    /// <summary>For one who catches what nobody else has, and has written it to the log already.</summary>
    public static void TellUncaught(Exception error) => Uncaught?.Invoke(error);

    /// <summary>A line without its colours.</summary>
    public static string Plain(string text) => Tag().Replace(text, "");

    /// <summary>What colours a line, or makes it bold.</summary>
    [GeneratedRegex("<(?:b|/b|/color|color=(?<colour>green|#[0-9A-F]{6}))>")]
    public static partial Regex Tag();
}
