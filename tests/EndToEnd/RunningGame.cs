/*
 * Starts the game as a child process and plays it as a person would. Its output lines go into a
 * log and into Lines, from which tests learn its state and its buttons; xdotool and wmctrl move
 * the pointer, press keys and handle the window. Tests wait through Until, which polls a condition
 * while other threads read the output. The usual course is to construct, wait, press and then
 * Close, which returns the exit code; Dispose kills a game that is still running.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Drayline.EndToEnd;

/// <summary>
/// The real program in a real window, played from outside: by what it writes into its log, with the system's pointer and keys.
/// </summary>
sealed class RunningGame : IPlayedGame, IDisposable
{
    /// <summary>
    /// The limit for one call of Until, counted afresh each time, not for a whole test.
    /// </summary>
    static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(60);

    // Long enough to be seen in a frame of a busy machine.
    const int PressMilliseconds = 120;

    readonly Process process;
    /// <summary>
    /// Filled by the callbacks of two output streams on other threads, so reading and adding both
    /// take the lock on this list.
    /// </summary>
    readonly List<string> lines = [];

    /// <param name="home">Where the player's files are.</param>
    public RunningGame(string home, params string[] options) : this(home, [], options) { }

    /// <param name="variables">More for the program's environment.</param>
    public RunningGame(string home, (string Name, string Value)[] variables, params string[] options)
        : this(AppContext.BaseDirectory, home, variables, ["--remote-test", .. options]) { }

    /// <summary>As a player gets it, started from another folder.</summary>
    public static RunningGame Published(string folder, string home) => new(folder, home, [], ["--remote-test", "--ignore-focus"]);

    RunningGame(string folder, string home, (string Name, string Value)[] variables, string[] options)
    {
        // Looks at the test's own DISPLAY before anything is started. The variables for the game
        // are not considered, so a test can still hand the game an empty DISPLAY.
        Assert.SkipUnless(Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 }, "These tests need a screen; ./check brings one.");
        var program = Path.Combine(folder, OperatingSystem.IsWindows() ? "Drayline.exe" : "Drayline");
        var start = new ProcessStartInfo(program, options)
        {
            WorkingDirectory = home,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["DRAYLINE_HOME"] = home },
        };
        // Comes after the inherited environment and DRAYLINE_HOME, so a value given here replaces
        // either.
        foreach (var (name, value) in variables)
            start.Environment[name] = value;
        process = Process.Start(start)!;
        process.OutputDataReceived += (_, line) => Read(line.Data);
        process.ErrorDataReceived += (_, line) => Read(line.Data);
        // The handlers are attached before reading begins, so no line is missed. Both streams have
        // to be drained, or the game would stall on a full pipe.
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
    }

    public RemoteTestLines Lines { get; } = new();
    public string State => Lines.State;
    public int ExitCode => process.ExitCode;
    public bool HasExited => process.HasExited;

    public string Log
    {
        get
        {
            lock (lines)
                return string.Join('\n', lines);
        }
    }

    void Read(string? line)
    {
        // A null line marks the end of the stream.
        if (line == null)
            return;
        lock (lines)
            lines.Add(line);
        Lines.Read(line);
    }

    /// <summary>Waits for a fact, not for a time.</summary>
    public void Until(Func<bool> test, string what)
    {
        var waited = Stopwatch.StartNew();
        while (!test())
        {
            // After an exit the test is asked once more, because the game may have made it true
            // just before ending. Waiting for HasExited depends on this: the exit can fall between
            // the two checks and must not count as a failure.
            if (waited.Elapsed > LongestWait || process.HasExited && !test())
                Assert.Fail($"{what}: not reached{(process.HasExited ? $", the game has ended with {process.ExitCode}" : "")}.\n{Tail()}");
            Thread.Sleep(50);
        }
    }

    string Tail()
    {
        lock (lines)
            return string.Join('\n', lines.TakeLast(30).Select(static line => line.Length > 300 ? line[..300] : line));
    }

    public void UntilLogged(string text) => Until(() => Log.Contains(text), $"a line with \"{text}\"");

    public void UntilButton(string name) => Until(() => Lines.Buttons.ContainsKey(name), $"the button {name}");

    /// <summary>Waits for a button and presses it with the pointer.</summary>
    public void Click(string name)
    {
        UntilButton(name);
        var (x, y) = Lines.Buttons[name];
        Press(x, y, PressMilliseconds / 1000.0);
    }

    /// <summary>
    /// Takes x and y as fractions of the window, with y counted from the bottom, while xdotool
    /// counts from the top: y = 0.25 in a window 720 high becomes 540. A press shorter than
    /// PressMilliseconds is lengthened to it.
    /// </summary>
    public void Press(float x, float y, double seconds)
    {
        TakePicture();
        var size = Size;
        Tool("mousemove", "--window", Window, $"{(int)(x * size.Width)}", $"{(int)((1 - y) * size.Height)}");
        Thread.Sleep(PressMilliseconds);
        Tool("mousedown", "1");
        Thread.Sleep(Math.Max((int)(seconds * 1000), PressMilliseconds));
        Tool("mouseup", "1");
    }

    public void Pull(float x, float y)
    {
        // Drags from the middle of the window by fractions of its size, with positive y upwards.
        // The button goes down after the first move, at the middle itself. With x = 0.2 and a
        // width of 1000 the pointer goes from 500 to 700 in steps of 20, with pauses so that the
        // game sees a movement and not a jump.
        const int steps = 10;
        var size = Size;
        for (var i = 0; i <= steps; i++)
        {
            Tool("mousemove", "--window", Window, $"{(int)((0.5f + x * i / steps) * size.Width)}", $"{(int)((0.5f - y * i / steps) * size.Height)}");
            if (i == 0)
                Tool("mousedown", "1");
            Thread.Sleep(PressMilliseconds / 2);
        }
        Tool("mouseup", "1");
    }

    public void Key(string key) => Press(key);
    public void Wait(double seconds) => Thread.Sleep((int)(seconds * 1000));
    public void Fail(string why) => Assert.Fail($"{why}\n{Tail()}");

    /// <param name="key">As xdotool calls it: "Escape", "F11".</param>
    public void Press(string key)
    {
        Tool("keydown", key);
        Thread.Sleep(PressMilliseconds);
        Tool("keyup", key);
    }

    public string Window
    {
        get
        {
            if (field != null)
                return field;
            // The search gives one id on each line and nothing while no window is visible, so an
            // empty answer means waiting on. The first id found is kept, and later calls do not
            // search again.
            Until(() => (field = Tool("search", "--onlyvisible", "--name", "^Drayline$").Split('\n')[0].Trim()).Length > 0, "the window");
            return field!;
        }
    }

    public (int Width, int Height) Size
    {
        get
        {
            // Asked anew at each read, because the size changes during tests. The answer has lines
            // such as WIDTH=1100; if one is missing, the group is empty and int.Parse throws.
            var geometry = Tool("getwindowgeometry", "--shell", Window);
            int Value(string name) => int.Parse(Regex.Match(geometry, name + @"=(\d+)").Groups[1].Value, CultureInfo.InvariantCulture);
            return (Value("WIDTH"), Value("HEIGHT"));
        }
    }

    public void Resize(int width, int height) => Tool("windowsize", Window, $"{width}", $"{height}");
    public void Minimise() => Tool("windowminimize", Window);
    public void BringBack() => Tool("windowactivate", Window);

    /// <summary>As the player does with the button in the window's corner.</summary>
    public int Close()
    {
        // Not by Alt+F4: a key needs the focus, which a window that has just opened may not have yet.
        Run("wmctrl", "-i", "-c", Window);
        Assert.True(process.WaitForExit(TimeSpan.FromSeconds(20)), $"The game does not end.\n{Tail()}");
        return process.ExitCode;
    }

    void TakePicture()
    {
        // A slash in the state would be taken for a folder in the path, so it becomes a space.
        if (Environment.GetEnvironmentVariable("DRAYLINE_PICTURES") is { Length: > 0 } folder)
            Run("import", "-window", Window, Path.Combine(folder, $"{DateTime.Now:HHmmss.f} {State.Replace('/', ' ')}.jpg"));
    }

    static string Tool(params string[] arguments) => Run("xdotool", arguments);

    /// <summary>
    /// Returns after the tool has ended, so a press follows its move. The exit code is not looked
    /// at: a tool that fails shows itself through its answer, as the empty one in Window does.
    /// </summary>
    static string Run(string program, params string[] arguments)
    {
        using var tool = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        var answer = tool.StandardOutput.ReadToEnd();
        tool.WaitForExit();
        return answer;
    }

    public void Dispose()
    {
        if (!process.HasExited)
        {
            // Kill returns before the process is gone. Waiting lets it release its files, since
            // the test deletes the home folder next.
            process.Kill(entireProcessTree: true);
            process.WaitForExit();
        }
        process.Dispose();
    }
}
