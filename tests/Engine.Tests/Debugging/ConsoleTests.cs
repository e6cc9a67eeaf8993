using System.ComponentModel;
using Velmora.Engine.Debugging;
using Velmora.Engine.Device;
using Velmora.Engine.Hosts;
using Velmora.Engine.Input;
using Velmora.Engine.UI;

namespace Drayline.Engine.Tests.Debugging;

public sealed class ConsoleTests : IDisposable
{
    public enum Weather { Dry, Wet }

    public sealed class Options
    {
        public int Restarts;

        [Category("Common"), DisplayName("Restart Game"), Sort(9)]
        public void Restart() => Restarts++;

        [Category("Common")] public bool IsNight { get; set; } = true;
        [Category("Common")] public int Fuel { get; set; } = 7;
        [Category("Common")] public string Version => "7.8";
        [Category("Track")] public Weather Weather { get; set; }
        public int Hidden { get; set; }
    }

    readonly HeadlessHost game = HeadlessHost.Start();
    readonly Options options = new();
    readonly DebugConsole console = new();

    public ConsoleTests()
    {
        console.Add(options);
        game.Key(Key.F1);
        game.Frame(2);
    }

    public void Dispose()
    {
        console.Dispose();
        game.Dispose();
    }

    [Fact]
    public void ValuesAreShownAndEditedAndMethodsAreButtons()
    {
        game.Click("DebugConsole/Restart Game");
        Assert.Equal(1, options.Restarts);
        game.Click("DebugConsole/Is Night");
        Assert.False(options.IsNight);
        Assert.Equal("7.8", game.Find("DebugConsole/Version").Get<Text>()!.Text);
        Assert.False(game.Shows("DebugConsole/Hidden"));

        var fuel = game.Find("DebugConsole/Fuel").Get<InputField>()!;
        Assert.Equal("7", fuel.Text);
        game.Click("DebugConsole/Fuel");
        fuel.Text = "12";
        game.Key(Key.Return);
        Assert.Equal(12, options.Fuel);
        options.Fuel = 3;
        game.Run(1);
        Assert.Equal("3", fuel.Text);
    }

    [Fact]
    public void CategoriesAreTabsAndSingleOptionsComeAndGo()
    {
        game.Click("DebugConsole/Track");
        game.Frame(2);
        Assert.True(game.Shows("DebugConsole/Weather"));
        Assert.False(game.Shows("DebugConsole/Fuel"));

        var level = new ConsoleOption("Track", "Farm") { Call = () => options.Restarts = 100 };
        console.Add(level);
        game.Frame(2);
        game.Click("DebugConsole/Farm");
        Assert.Equal(100, options.Restarts);
        console.Remove(level);
        game.Frame(2);
        Assert.False(game.Shows("DebugConsole/Farm"));
        game.Key(Key.F1);
        Assert.False(game.Shows("DebugConsole"));
    }
}
