using System.Collections.Concurrent;

namespace Velmora.Services.Logging;

/// <summary>Hands out one logger for each name, and switches the ordinary lines of all of them on and off together.</summary>
public static class LoggingService
{
    static readonly ConcurrentDictionary<string, ILogger> _loggers = new();
    static bool _isEnabled = true;

    static LoggingService()
    {
        try
        {
            _ = TimeZoneInfo.Local;
        }
        catch (Exception e) when (e is TimeZoneNotFoundException or InvalidTimeZoneException or IOException)
        {
            GetLoggerExplicitly(typeof(LoggingService)).LogError("Local time zone with exception: {0}", e.Message);
        }
    }

    /// <summary>Nothing in the game uses it today.</summary>
    public static List<ILogger> Loggers => [.. _loggers.Values];

    public static bool IsEnabled
    {
        get => _isEnabled;
        set
        {
            _isEnabled = value;
            SetLoggersEnabled(value);
        }
    }

    /// <summary>Switches the present loggers without touching the switch that later ones start with.</summary>
    public static void SetLoggersEnabled(bool enabled)
    {
        foreach (var logger in _loggers.Values)
            logger.IsEnabled = enabled;
    }

    public static ILogger GetLogger<T>(string subName = "") => GetLoggerExplicitly(typeof(T), subName);

    public static ILogger GetLoggerExplicitly(Type type, string subName = "") =>
        _loggers.GetOrAdd(_GetLoggerFullName(type, subName), static name => new ConsoleLogger(name) { IsEnabled = _isEnabled });

    static string _GetLoggerFullName(Type type, string subName) =>
        string.IsNullOrEmpty(subName) ? type.ComplicatedName() : $"{type.ComplicatedName()}({subName})";
}
