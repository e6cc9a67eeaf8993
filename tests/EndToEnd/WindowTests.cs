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
    public void WithoutAScreenThePlayerIsToldWhy()
    {
        var display = Environment.GetEnvironmentVariable("DISPLAY");
        Assert.SkipUnless(OperatingSystem.IsLinux() && display != null, "Only Linux can be without a screen.");
        Environment.SetEnvironmentVariable("DISPLAY", ":9753");
        try
        {
            using var game = new RunningGame(home);
            game.Until(() => game.HasExited, "the end");
            Assert.Equal(1, game.ExitCode);
            game.UntilLogged("The window could not be opened.");
        }
        finally
        {
            Environment.SetEnvironmentVariable("DISPLAY", display);
        }
    }

    [Fact]
    public void ADamagedPreferencesFileStopsNobody()
    {
        using (var first = new RunningGame(home))
        {
            first.Until(() => first.State.StartsWith("Main", StringComparison.Ordinal), "the first main state");
            first.Close();
        }
        foreach (var file in Directory.GetFiles(Path.Combine(home, "preferences")))
            File.WriteAllText(file, "\0\0{ this is no longer a file of preferences");
        using var game = new RunningGame(home);
        game.Until(() => game.State.StartsWith("Main", StringComparison.Ordinal), "the first main state with damaged preferences");
        Assert.Equal(0, game.Close());
    }
}
