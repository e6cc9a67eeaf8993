using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Drayline.EndToEnd;

/// <summary>
/// The real program in a real window, played from outside: by what it writes into its log, with the system's pointer and keys.
/// </summary>
sealed partial class RunningGame : IDisposable
{
    static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(60);

    // Long enough to be seen in a frame of a busy machine.
    const int PressMilliseconds = 120;

    readonly Process process;
    readonly List<string> lines = [];
    readonly Dictionary<string, (float X, float Y)> buttons = [];

    /// <param name="home">Where the player's files are.</param>
    public RunningGame(string home, params string[] options)
    {
        Assert.SkipUnless(Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 }, "These tests need a screen; ./check brings one.");
        var program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Drayline.exe" : "Drayline");
        var start = new ProcessStartInfo(program, ["--debug", "SupportRemoteTest=true", .. options])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["DRAYLINE_HOME"] = home },
        };
        process = Process.Start(start)!;
        process.OutputDataReceived += (_, line) => Read(line.Data);
        process.ErrorDataReceived += (_, line) => Read(line.Data);
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
    }

    /// <summary>Such as "MainGarage/Home Menu"; told once a second.</summary>
    public string State { get; private set; } = "";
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
        if (line == null)
            return;
        lock (lines)
        {
            lines.Add(line);
            if (StateLine().Match(line) is { Success: true } state)
                State = state.Groups[1].Value;
            else if (ButtonLine().Match(line) is { Success: true } button)
                buttons[button.Groups[1].Value] = (Number(button.Groups[2]), Number(button.Groups[3]));
            else if (ButtonEndLine().Match(line) is { Success: true } end)
                buttons.Remove(end.Groups[1].Value);
        }
    }

    static float Number(Group text) => float.Parse(text.Value, CultureInfo.InvariantCulture);

    /// <summary>Waits for a fact, not for a time.</summary>
    public void Until(Func<bool> test, string what)
    {
        var waited = Stopwatch.StartNew();
        while (!test())
        {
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

    public void UntilButton(string name) => Until(() =>
    {
        lock (lines)
            return buttons.ContainsKey(name);
    }, $"the button {name}");

    /// <summary>Waits for a button and presses it with the pointer.</summary>
    public void Click(string name)
    {
        UntilButton(name);
        (float X, float Y) place;
        lock (lines)
            place = buttons[name];
        var size = Size;
        Tool("mousemove", "--window", Window, $"{(int)(place.X * size.Width)}", $"{(int)((1 - place.Y) * size.Height)}");
        Thread.Sleep(PressMilliseconds);
        Tool("mousedown", "1");
        Thread.Sleep(PressMilliseconds);
        Tool("mouseup", "1");
    }

    /// <param name="key">As xdotool calls it: "Escape", "F11", "alt+F4".</param>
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
            Until(() => (field = Tool("search", "--onlyvisible", "--name", "^Drayline$").Split('\n')[0].Trim()).Length > 0, "the window");
            return field!;
        }
    }

    public (int Width, int Height) Size
    {
        get
        {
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
        BringBack();
        Press("alt+F4");
        Assert.True(process.WaitForExit(TimeSpan.FromSeconds(20)), $"The game does not end.\n{Tail()}");
        return process.ExitCode;
    }

    static string Tool(params string[] arguments)
    {
        using var tool = Process.Start(new ProcessStartInfo("xdotool", arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        var answer = tool.StandardOutput.ReadToEnd();
        tool.WaitForExit();
        return answer;
    }

    public void Dispose()
    {
        if (!process.HasExited)
        {
            process.Kill(entireProcessTree: true);
            process.WaitForExit();
        }
        process.Dispose();
    }

    [GeneratedRegex(@"^state:(.*),scene:")]
    private static partial Regex StateLine();

    [GeneratedRegex(@"^ButtonActivate: label:.* path:(.*) anchor_nativescreen: center:\((-?[\d.]+), (-?[\d.]+)\)", RegexOptions.Singleline)]
    private static partial Regex ButtonLine();

    [GeneratedRegex(@"^ButtonDeactivate: label:.* path:(.*)$")]
    private static partial Regex ButtonEndLine();
}
