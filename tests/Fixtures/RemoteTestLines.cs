using System.Globalization;
using System.Text.RegularExpressions;

namespace Drayline.Fixtures;

/// <summary>What the game tells those who play it from outside: where it stands, what can be pressed, when to shift.</summary>
public sealed partial class RemoteTestLines
{
    readonly Lock access = new();
    readonly Dictionary<string, (float X, float Y)> buttons = [];

    /// <summary>Such as "MainGarage/Home Menu"; told once a second.</summary>
    public string State { get; private set; } = "";

    /// <summary>Whether the last race was won; none before the first one has ended.</summary>
    public bool? HasWon { get; private set; }

    /// <summary>How often the moment to shift has come.</summary>
    public int ShiftMoments { get; private set; }

    /// <summary>Buttons that can be pressed, with their middle in parts of the window, from its lower left corner.</summary>
    public IReadOnlyDictionary<string, (float X, float Y)> Buttons
    {
        get
        {
            lock (access)
                return new Dictionary<string, (float X, float Y)>(buttons);
        }
    }

    public void Read(string line)
    {
        lock (access)
        {
            if (StateLine().Match(line) is { Success: true } state)
            {
                State = state.Groups[1].Value;
                HasWon = State switch { "MainRace/WinRace" => true, "MainRace/LoseRace" => false, _ => HasWon };
            }
            else if (ButtonLine().Match(line) is { Success: true } button)
                buttons[button.Groups[1].Value] = (Number(button.Groups[2]), Number(button.Groups[3]));
            else if (ButtonEndLine().Match(line) is { Success: true } end)
                buttons.Remove(end.Groups[1].Value);
            else if (line.StartsWith("RPMRegion: Now", StringComparison.Ordinal))
                ShiftMoments++;
        }
    }

    static float Number(Group text) => float.Parse(text.Value, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"^state:(.*),scene:")]
    private static partial Regex StateLine();

    [GeneratedRegex(@"^ButtonActivate: label:.* path:(.*) anchor_nativescreen: center:\((-?[\d.]+), (-?[\d.]+)\)", RegexOptions.Singleline)]
    private static partial Regex ButtonLine();

    [GeneratedRegex(@"^ButtonDeactivate: label:.* path:(.*)$", RegexOptions.Singleline)]
    private static partial Regex ButtonEndLine();
}
