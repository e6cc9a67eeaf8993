/*
 * Reads the words of the command line into one object that the start of the program then follows.
 * Parse lets RaceOptions take the race's words out first, then goes through the rest from left to
 * right, where an option that needs a value takes the word after it. Whatever cannot be understood
 * throws an ArgumentException whose message is meant for the player. The developers' switches are
 * not listed by hand: both the help and SetSwitch find them as fields of DebugConfig by
 * reflection.
 */
using System.ComponentModel;
using System.Net;
using System.Reflection;
using Drayline.Debugging;
using Velmora.Debugging;
using Velmora.Engine.Hosts;
using Velmora.Services;

namespace Drayline.Desktop;

/// <summary>What the player writes behind the program's name.</summary>
sealed class ProgramOptions
{
    /// <summary>
    /// Written by hand: an option added to Parse or RaceOptions must be added here too, or the
    /// player does not learn of it.
    /// </summary>
    public const string Help = """
        Drayline: drag racing with heavy trucks.

          --full-screen        begins in full screen; F11 switches at any time
          --size 1600x900      size of the window, in place of that of the last time
          --ignore-focus       plays on while another window is in front
          --race Arizona_Day   drives on that track at once, without an account, with
                               --truck KEY, --against KEY, --trailer KEY,
                               --distance 402, --level 5,
                               --record race.wav, which keeps the sound of a computer
                               without a sound card, and --drive, which lets the race
                               drive itself
          --backend 10.0.0.2:5080
                               plays at a backend that runs by itself, with others
          --help               shows this text

        For those who work on it:
          --show PauseWindow   shows a window with a sample player, and follows its template;
                               several with commas between, or all "windows" (Page Down);
                               a template alone (stages/Controls, windows/PauseWindow);
                               a truck (T1_Bulwark),
                               a place (Arizona_Day), all "trucks", "tracks" or "places",
                               and behind commas how: "sides", "behind", "parts",
                               "paints", "smoke", "trailers", "portrait" (alone),
                               a distance to drive (402), "low" for no graphics card
          --language German    the language of what is shown
          --picture out.png    writes a picture of it and ends
          --remote-test        tells in the log where every button is and which state
                               runs, so that another program can play

        DRAYLINE_HOME names a folder for everything that the game keeps, DRAYLINE_CONTENT
        one with other content.
        """;

    /// <summary>
    /// The empty first line is needed: Help ends without a line break, so this text has to bring
    /// its own.
    /// </summary>
    const string DebugHelp = """

          --debug Name=value   sets a switch of the developers:
        """;

    public bool WantsHelp { get; private set; }
    /// <summary>
    /// Each window option replaces this with a changed copy, so options given earlier keep their
    /// effect.
    /// </summary>
    public HostOptions Window { get; private set; } = new();

    /// <summary>A size was asked for; it counts for this run only.</summary>
    public bool HasSize { get; private set; }

    /// <summary>
    /// The last word with "://" in it, or empty when there was none.
    /// </summary>
    public string Link { get; private set; } = "";

    /// <summary>None: the game starts its own.</summary>
    public IPEndPoint? Backend { get; private set; }

    public DebugConfig Debug { get; } = new();

    /// <summary>None: the game begins as usual.</summary>
    public RaceRunOptions? Race { get; private set; }

    /// <summary>A template to look at instead of the game.</summary>
    public string? Shown { get; private set; }
    /// <summary>
    /// Empty leaves the language as it is, see ShowRoom.Speak.
    /// </summary>
    public string Language { get; private set; } = "";
    public string? Picture { get; private set; }

    /// <summary>Where everything of the player's goes. A debug build has its own: one click in its console can end a career.</summary>
    public string DataFolder { get; } = Environment.GetEnvironmentVariable("DRAYLINE_HOME") is { Length: > 0 } home
        ? Path.GetFullPath(home)
        : Path.Combine(
            // FolderLock makes it, and tells the player when it cannot.
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
            DebugConfigDatabase.IsDebugBuild ? "Drayline-Debug" : "Drayline");

    public static string FullHelp => DebugConfigDatabase.IsDebugBuild
        ? Help + DebugHelp + string.Concat(Switches.Select(static option => $"\n                                 {option.Name} ({option.FieldType.Name})"))
        : Help;

    /// <summary>
    /// GetFields returns public fields only, so a property or a private field of DebugConfig is no
    /// switch. A new public field becomes one, and shows up in the help, without a change here.
    /// </summary>
    static IEnumerable<FieldInfo> Switches => typeof(DebugConfig).GetFields();

    /// <exception cref="ArgumentException">Its message is for the player.</exception>
    public static ProgramOptions Parse(IEnumerable<string> arguments)
    {
        // A list of our own, since RaceOptions removes the words it has used. From "--race
        // Arizona_Day --level 3 --full-screen" only "--full-screen" stays for the loop. Without
        // --race it takes nothing, and a lone "--level" is then reported as unknown.
        var words = arguments.ToList();
        var options = new ProgramOptions { Race = RaceOptions.TakeFrom(words) };
        var rest = new Queue<string>(words);
        while (rest.TryDequeue(out var argument))
            switch (argument)
            {
                case "--help" or "-h":
                    // Reading goes on after this, so a wrong word further on still throws and the
                    // help is not shown.
                    options.WantsHelp = true;
                    break;
                case "--full-screen":
                    options.Window = options.Window with { IsFullScreen = true };
                    break;
                case "--ignore-focus":
                    options.Window = options.Window with { IgnoresFocus = true };
                    break;
                case "--size":
                    options.SetSize(Value());
                    break;
                case "--backend":
                    // An address without a port parses too, with port 0; the second test turns it
                    // down. Names of hosts do not parse at all.
                    options.Backend = IPEndPoint.TryParse(Value(), out var backend) && backend.Port > 0
                        ? backend
                        : throw new ArgumentException("--backend takes an address and a port, like 127.0.0.1:5080.");
                    break;
                case "--show":
                    options.Shown = Value();
                    break;
                case "--language":
                    options.Language = Value();
                    break;
                case "--picture":
                    // Made absolute at once, so a later change of the working folder cannot move
                    // the picture.
                    options.Picture = Path.GetFullPath(Value());
                    break;
                case "--remote-test":
                    options.Debug.SupportRemoteTest = true;
                    break;
                // In other builds the guard fails, and the word lands in the default case, which
                // reports it as unknown.
                case "--debug" when DebugConfigDatabase.IsDebugBuild:
                    // Alone it only tells ./play which build to start.
                    if (rest.TryPeek(out var next) && !next.StartsWith('-'))
                        options.SetSwitch(Value());
                    break;
                default:
                    // A bare word is accepted only if it looks like a link; this is how a link
                    // that starts the program arrives.
                    if (!argument.Contains("://"))
                        throw new ArgumentException($"The option {argument} is not known. --help lists what there is.");
                    options.Link = argument;
                    break;

                    // Takes the next word whatever it looks like, even one that begins with a
                    // dash. Only the end of the line counts as a missing value, and the message
                    // names the option being read.
                    string Value() => rest.TryDequeue(out var value) ? value : throw new ArgumentException($"{argument} needs a value.");
            }
        return options;
    }

    void SetSize(string text)
    {
        // Exactly two whole numbers around one small x: "1600x900" gives 1600 and 900, while
        // "1600" and "1x2x3" do not fit the pattern.
        if (text.Split('x') is not [var width, var height] || !int.TryParse(width, out var x) || !int.TryParse(height, out var y))
            throw new ArgumentException($"{text} is no size. Write it like 1600x900.");
        if (x < WindowShape.LeastWidth || y < WindowShape.LeastHeight)
            throw new ArgumentException($"The window cannot be smaller than {WindowShape.LeastWidth}x{WindowShape.LeastHeight}.");
        Window = Window with { Width = x, Height = y };
        // Makes PlayIn switch RemembersWindow off.
        HasSize = true;
    }

    void SetSwitch(string text)
    {
        // Split at the first equals sign only, so the value may hold more of them: "A=b=c" gives
        // "A" and "b=c". A name alone means "true".
        var (name, value) = text.Split('=', 2) is [var left, var right] ? (left, right) : (text, "true");
        var field = Switches.FirstOrDefault(field => field.Name == name)
            ?? throw new ArgumentException($"There is no switch {name}. --help lists what there is.");
        // This type is built from a platform's name, spelled with the same capitals as in the
        // enum, and so does not go through the converter below.
        if (field.FieldType == typeof(DebugSystemInfoService))
            field.SetValue(Debug, new DebugSystemInfoService(Enum.TryParse<PlatformTypeEnum>(value, out var platform)
                ? platform
                : throw new ArgumentException($"{value} is no platform. There are: {string.Join(", ", Enum.GetNames<PlatformTypeEnum>())}.")));
        else
            try
            {
                // The field's own type picks the converter, and the invariant culture makes "0.5"
                // mean the same on every computer.
                field.SetValue(Debug, TypeDescriptor.GetConverter(field.FieldType).ConvertFromInvariantString(value));
            }
            catch (Exception e) when (e is ArgumentException or FormatException or NotSupportedException)
            {
                // Converters fail with different exceptions, and a type without a fitting one with
                // NotSupportedException. As an ArgumentException they all reach the player through
                // the catch in Program.
                throw new ArgumentException($"{name} does not take \"{value}\": {e.Message}", e);
            }
    }
}
