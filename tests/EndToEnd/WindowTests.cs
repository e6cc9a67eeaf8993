/*
 * Tests what surrounds the play itself: window sizes, pausing, starting without a screen, a second
 * start, and damaged files. Each test starts the real program on a home folder of its own, waits
 * for a state or a log line, and then looks at the window, the files or the exit code. An ordinary
 * close must give 0, and a game that could not go on gives 1. Faulty conditions are brought in
 * through the child's environment or through files in the home folder.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using Velmora.Utils;

namespace Drayline.EndToEnd;

public sealed class WindowTests : IDisposable
{
    readonly string home = Directory.CreateTempSubdirectory("drayline").FullName;

    public void Dispose() => Directory.Delete(home, recursive: true);

    [Fact]
    public void TheWindowTakesEverySizeAndEndsCleanly()
    {
        using var game = new RunningGame(home);
        game.Until(() => game.State.Length > 0, "the first state");
        game.Resize(1100, 620);
        game.Until(() => game.Size == (1100, 620), "the new size");

        game.Press("F11");
        // The window is 1100 wide, so a width of 1280 tells the full screen from it. The screen of
        // the tests must therefore be at least 1280 by 720.
        game.Until(() => game.Size is { Width: >= 1280, Height: >= 720 }, "the full screen");
        game.Press("F11");
        game.Until(() => game.Size.Width < 1280, "the window again");

        game.Minimise();
        game.UntilLogged("Application paused: True");
        game.BringBack();
        game.UntilLogged("Application paused: False");
        Assert.Equal(0, game.Close());
    }

    [Fact]
    public void TheWindowOpensAsItWasLeft()
    {
        // This block has to end before the second start, because a game started beside a running
        // one is turned away.
        using (var first = new RunningGame(home))
        {
            first.Until(() => first.State.Length > 0, "the first state");
            first.Resize(1100, 620);
            first.Until(() => first.Size == (1100, 620), "the new size");
            first.Close();
        }
        using var game = new RunningGame(home);
        game.Until(() => game.State.Length > 0, "the first state");
        Assert.Equal((1100, 620), game.Size);
    }

    [Fact]
    public void TheGameStartsInTheSizeOfTheFullScreen()
    {
        using var game = new RunningGame(home, "--size", "1100x620", "--full-screen");
        game.UntilLogged("ScreenWidth");
        // The three spaces follow the layout of the log line and have to change with it; otherwise
        // this check would no longer find what it excludes.
        Assert.DoesNotContain("ScreenWidth   1100", game.Log);
    }

    [Fact]
    public void ASoundSystemThatHangsKeepsNobodyFromEndingTheGame()
    {
        Assert.SkipUnless(NativeLibrary.TryLoad("libasound.so.2", out _), "Nothing here makes sounds in a way that can be held up.");
        // Whoever opens a pipe for writing waits for a reader.
        var (pipe, settings) = (Path.Combine(home, "pipe"), Path.Combine(home, "asound.conf"));
        Process.Start("mkfifo", [pipe]).WaitForExit();
        File.WriteAllText(settings, $$"""pcm.!default { type file file "{{pipe}}" format raw slave.pcm { type null } }""");

        // ALSA's default device writes into the pipe, which has no reader, and the PulseAudio
        // address leads nowhere, so sound can take neither way.
        using var game = new RunningGame(home, [("PULSE_SERVER", "unix:/nowhere"), ("ALSA_CONFIG_PATH", settings)]);
        game.Until(() => game.State.Length > 0, "the first state");
        // Close waits 20 seconds at most, so a game held up by its sound fails here.
        Assert.Equal(0, game.Close());
    }

    /// <summary>
    /// The values reach the child alone. The test keeps its own DISPLAY, so the constructor does
    /// not skip. The last row has Mesa report OpenGL 2.1.
    /// </summary>
    [Theory]
    [InlineData("DISPLAY", "", "There is no screen")]
    [InlineData("DISPLAY", ":9753", "The window could not be opened.")]
    [InlineData("MESA_GL_VERSION_OVERRIDE", "2.1", "The window could not be opened.")]
    public void WithoutAScreenOrItsOpenGlThePlayerIsToldWhy(string variable, string value, string reason)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux can be without a screen, and has such a driver.");
        using var game = new RunningGame(home, [(variable, value)]);
        game.Until(() => game.HasExited, "the end");
        Assert.Equal(1, game.ExitCode);
        game.UntilLogged(reason);
    }

    [Theory]
    [InlineData("fonts", "letters.json", "letters.json, line 1: expected JSON")]
    [InlineData("windows", "LoadingWindow.xml", "LoadingWindow.xml, line 1:")]
    [InlineData("scenes", "Farm_Day.xml", "Farm_Day.xml, line 1:")]
    public void ADamagedFileIsNamedInTheWindowAndTheProgramFails(string folder, string file, string message)
    {
        // Builds a content folder in which one file can be spoilt. The other folders are links,
        // but the folder concerned is copied file by file: through a link, the write below would
        // destroy the real content.
        var content = Directory.CreateDirectory(Path.Combine(home, "content", folder)).Parent!.FullName;
        foreach (var other in new DirectoryInfo(ContentFolder.Path).GetDirectories().Where(other => other.Name != folder))
            Directory.CreateSymbolicLink(Path.Combine(content, other.Name), other.FullName);
        foreach (var other in new DirectoryInfo(Path.Combine(ContentFolder.Path, folder)).GetFiles())
            other.CopyTo(Path.Combine(content, folder, other.Name));
        File.WriteAllText(Path.Combine(content, folder, file), "torn");

        using var game = new RunningGame(home, [("DRAYLINE_CONTENT", content)]);
        game.UntilLogged(message);
        game.UntilLogged("The game cannot go on");

        // The game stays open to show the message, and ends with 1 when the player closes it.
        Assert.False(game.HasExited);
        Assert.Equal(1, game.Close());
        Assert.Contains(message, File.ReadAllText(Path.Combine(home, "log.txt")));
    }

    /// <summary>
    /// The bare InlineData passes an empty array: the same start without options.
    /// </summary>
    [Theory]
    [InlineData]
    [InlineData("--backend", "127.0.0.1:1")]
    public void ASecondStartLeavesTheFilesOfTheRunningGameAlone(params string[] options)
    {
        using var first = new RunningGame(home);
        first.Until(() => first.State.Length > 0, "the first state");

        using var second = new RunningGame(home, options);
        second.UntilLogged("The game is already running");

        // The log of the first game must still have its own name, and the second start must have
        // left neither an older log nor a folder of crashes.
        Assert.Equal((true, false, false), (File.Exists(Path.Combine(home, "log.txt")), File.Exists(Path.Combine(home, "log-before.txt")),
            Directory.Exists(Path.Combine(home, "crashes"))));
    }

    [Fact]
    public void ADamagedPreferencesFileStopsNobody()
    {
        using (var first = new RunningGame(home))
        {
            // Waits for the main state, not just any, so that the first run has got far enough to
            // leave preferences.
            first.Until(() => first.State.StartsWith("Main", StringComparison.Ordinal), "the first main state");
            first.Close();
        }
        // GetFiles throws if the folder is missing, so the first run must have created it.
        foreach (var file in Directory.GetFiles(Path.Combine(home, "preferences")))
            File.WriteAllText(file, "\0\0{ this is no longer a file of preferences");
        using var game = new RunningGame(home);
        game.Until(() => game.State.StartsWith("Main", StringComparison.Ordinal), "the first main state with damaged preferences");
        Assert.Equal(0, game.Close());
    }
}
