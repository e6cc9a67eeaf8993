/*
 * Drives the debug console as a player would, with keys, clicks and the wheel on a headless game,
 * and checks what it shows and what it changes. The constructor hands it an Options object, whose
 * attributed members become rows, and opens it with F1. Tests then find rows by path under
 * DebugConsole, act on them and compare the fields of Options or the answer line. Changes to the
 * list of options need a few frames before they can be seen.
 */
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

        /// <summary>
        /// The display name replaces the one made from the member, which is otherwise split at its
        /// capitals, as IsNight becomes Is Night.
        /// </summary>
        [Category("Common"), DisplayName("Restart Game"), Sort(9)]
        public void Restart() => Restarts++;

        [Category("Common"), Description("The next race shows it.")] public bool IsNight { get; set; } = true;
        [Category("Common")] public int Fuel { get; set; } = 7;
        [Category("Common")] public string Version => "7.8";
        [Category("Track")] public Weather Weather { get; set; }
        [Category("Common"), NumberRange(0.25, 2), Increment(0.5)] public float Scale { get; set; } = 1;
        /// <summary>
        /// Lets a test decide when the task returned by Ask ends, and how.
        /// </summary>
        public TaskCompletionSource<ConsoleAnswer> Answer { get; } = new();

        [Category("Common")]
        public Task<ConsoleAnswer> Ask() => Answer.Task;

        /// <summary>
        /// Without a category it must not turn up in the console.
        /// </summary>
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
        // The answer line is made of the row's name, its new value and the text of its
        // Description.
        Assert.Equal("Is Night: False. The next race shows it.", game.Find("DebugConsole/answer").Get<Text>()!.Text);
        Assert.Equal("7.8", game.Find("DebugConsole/Version").Get<Text>()!.Text);
        Assert.False(game.Shows("DebugConsole/Hidden"));

        var fuel = game.Find("DebugConsole/Fuel").Get<InputField>()!;
        Assert.Equal("7", fuel.Text);
        // The click gives the field the focus, and Return then hands the typed text over to the
        // property.
        game.Click("DebugConsole/Fuel");
        fuel.Text = "12";
        game.Key(Key.Return);
        Assert.Equal(12, options.Fuel);
        // A change made by the game itself reaches the open field within a second, because the
        // console reads the values again while it runs.
        options.Fuel = 3;
        game.Run(1);
        Assert.Equal("3", fuel.Text);
    }

    string Said => game.Find("DebugConsole/answer").Get<Text>()!.Text;

    /// <summary>
    /// Numbers outside 0.25 to 2 are moved to the nearer end. NaN, an empty text and a word are
    /// refused and leave the starting value of 1.
    /// </summary>
    [Theory]
    [InlineData("1.5", 1.5f)]
    [InlineData("1e30", 2)]
    [InlineData("-3", 0.25f)]
    [InlineData("NaN", 1)]
    [InlineData("", 1)]
    [InlineData("much", 1)]
    public void ANumberStaysInItsRangeAndNonsenseChangesNothing(string text, float scale)
    {
        game.Click("DebugConsole/Scale");
        game.Find("DebugConsole/Scale").Get<InputField>()!.Text = text;
        game.Key(Key.Return);
        Assert.Equal(scale, options.Scale);
        // No accepted row ends at 1, so a scale of 1 marks the refused ones, and those must say
        // so.
        Assert.Equal(scale == 1, Said.EndsWith("is no value for it"));

        // The button adds the increment of 0.5 within the same range: 0.25 becomes 0.75, while 1.5
        // and 2 both end at 2.
        game.Click("DebugConsole/+");
        Assert.Equal(Math.Min(2, scale + 0.5f), options.Scale);
    }

    [Fact]
    public void AFailureThatComesLaterIsShownAndStillGoesUncaught()
    {
        List<string> log = [];
        void Keep(Velmora.Engine.LogLevel level, string text) => log.Add($"{level} {text}");
        game.Click("DebugConsole/Ask");
        Assert.Equal("Ask: ...", Said);

        // The event is static, so the handler is taken off again as soon as the failure has been
        // seen.
        Velmora.Engine.Log.Written += Keep;
        // The click returned long ago, so the failure arrives through the task. It must replace
        // the dots on the answer line and also be logged as an error.
        options.Answer.SetException(new IOException("No road"));
        game.Frame(2);
        Velmora.Engine.Log.Written -= Keep;
        Assert.Equal("Ask: IOException: No road", Said);
        Assert.Contains(log, static line => line.StartsWith("Error") && line.Contains("No road"));
    }

    [Fact]
    public void TheWheelReachesTheLastOfManyOptionsInASmallWindow()
    {
        game.Resize(1024, 576);
        // Sort puts these rows after the earlier ones and the last one, with 11, at the very
        // bottom, where it can be clicked only after scrolling.
        for (var i = 0; i < 30; i++)
            console.Add(new ConsoleOption("Common", $"Number {i}") { Sort = 10, Type = typeof(int), Read = () => 0, Write = _ => { } });
        console.Add(new ConsoleOption("Common", "Last") { Sort = 11, Call = () => options.Restarts++ });
        game.Frame(2);

        for (var notch = 0; notch < 30; notch++)
            game.Scroll(new(450, 300), -1);
        game.Click("DebugConsole/Last");
        Assert.Equal(1, options.Restarts);
    }

    [Fact]
    public void CategoriesAreTabsAndSingleOptionsComeAndGo()
    {
        // Opening one tab hides the rows of the other.
        game.Click("DebugConsole/Track");
        game.Frame(2);
        Assert.True(game.Shows("DebugConsole/Weather"));
        Assert.False(game.Shows("DebugConsole/Fuel"));

        var level = new ConsoleOption("Track", "Farm") { Call = () => options.Restarts = 100 };
        console.Add(level);
        game.Frame(2);
        game.Click("DebugConsole/Farm");
        Assert.Equal(100, options.Restarts);
        // An option is removed by the same instance that was added, so the caller has to keep it.
        console.Remove(level);
        game.Frame(2);
        Assert.False(game.Shows("DebugConsole/Farm"));
        game.Key(Key.F1);
        Assert.False(game.Shows("DebugConsole"));
    }
}
