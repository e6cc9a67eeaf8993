using System.Globalization;
using Drayline.Debugging;

namespace Drayline.Desktop;

/// <summary>
/// Reads "--race TRACK --truck KEY --against KEY --trailer KEY --distance METRES --level 0..5 --record FILE --drive" out of the
/// command line.
/// </summary>
static class RaceOptions
{
    /// <returns>None when no race is asked for.</returns>
    /// <exception cref="ArgumentException">Its message is for the player.</exception>
    public static RaceRunOptions? TakeFrom(List<string> arguments)
    {
        if (Take(arguments, "--race") is not { } track)
            return null;
        var race = new RaceRunOptions { Track = track };
        race.Truck = Take(arguments, "--truck") ?? race.Truck;
        race.Against = Take(arguments, "--against") ?? race.Against;
        race.Trailer = Take(arguments, "--trailer");
        race.Distance = Number(arguments, "--distance") ?? race.Distance;
        race.Level = Number(arguments, "--level") ?? race.Level;
        race.Recording = Take(arguments, "--record");
        race.DrivesItself = arguments.Remove("--drive");
        return race;
    }

    static string? Take(List<string> arguments, string option)
    {
        var at = arguments.IndexOf(option);
        if (at < 0)
            return null;
        if (at + 1 >= arguments.Count)
            throw new ArgumentException($"{option} needs a value.");
        var value = arguments[at + 1];
        arguments.RemoveRange(at, 2);
        return value;
    }

    static int? Number(List<string> arguments, string option) =>
        Take(arguments, option) is not { } text
            ? null
            : int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number)
                ? number
                : throw new ArgumentException($"{option} takes a number, not {text}.");
}
