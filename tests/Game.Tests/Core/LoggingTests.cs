/*
 * Checks the format of log lines, what gets through when logging is switched off, and that loggers
 * are shared by name. The lines are caught from the static event Log.Written, which the
 * constructor joins and Dispose leaves. Dispose also restores the switch and the filter, as both
 * are static and would silence later tests.
 */
using Velmora.Engine;
using Velmora.Services.Logging;

namespace Drayline.Game.Tests.Core;

public sealed class LoggingTests : IDisposable
{
    readonly List<(LogLevel Level, string Text)> lines = [];

    public LoggingTests() => Log.Written += Remember;

    public void Dispose()
    {
        Log.Written -= Remember;
        LoggingService.IsEnabled = true;
        LogConsole.Filter = LogKinds.All;
    }

    void Remember(LogLevel level, string text) => lines.Add((level, text));

    [Fact]
    public void ALineTellsFrameTimeAndLogger()
    {
        LoggingService.GetLogger<List<int>>("shop").LogWarning("only {0} left", 3);

        var (level, text) = Assert.Single(lines);
        Assert.Equal(LogLevel.Warning, level);
        // The frame number is padded to eight characters, and the logger's label joins the
        // readable type name with the name given to GetLogger.
        Assert.Matches(
            @"^<b><color=green>       0</color></b>\|\d\d/\d\d/\d{4}\|\d\d:\d\d:\d\d\.\d{3}<b><color=#[0-9A-F]{6}>\[List<Int32>\(shop\)\]</color></b>only 3 left$",
            text);
    }

    [Fact]
    public void SwitchedOffOnlyErrorsThatWereThrownAndForcedLinesAreWritten()
    {
        var logger = LoggingService.GetLogger<LoggingTests>();
        LoggingService.IsEnabled = false;
        LogConsole.Filter = LogKinds.Exception;

        logger.Log("quiet");
        logger.LogError("quiet too");
        // The delegate throws if it is called, so this passes only if a suppressed line's text is
        // not built.
        logger.Log(() => throw new InvalidOperationException("this text must not be built"));
        // A logger made after the switch was turned off must obey it too.
        LoggingService.GetLogger<LoggingTests>("made later").Log("also quiet");
        logger.LogException(new IOException("disk"));
        logger.LogForced("Version");

        Assert.Equal(2, lines.Count);
        Assert.Contains("disk", lines[0].Text);
        // The forced line arrives bare, without the frame, time and label of a usual line, and the
        // filter is unchanged afterwards.
        Assert.Equal((LogLevel.Info, "Version"), lines[1]);
        Assert.Equal(LogKinds.Exception, LogConsole.Filter);
    }

    [Fact]
    public void OneNameHasOneLogger()
    {
        Assert.Same(LoggingService.GetLogger<LoggingTests>("a"), LoggingService.GetLogger<LoggingTests>("a"));
        Assert.NotSame(LoggingService.GetLogger<LoggingTests>("a"), LoggingService.GetLogger<LoggingTests>("b"));
    }
}
