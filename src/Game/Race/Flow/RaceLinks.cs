using Drayline.MVVM.Models;
using Drayline.Visuals;

namespace Drayline.Core;

/// <summary>
/// What a race asks of rooms that are not its own. The program fills the links at the start; where it does not, the race goes on
/// without.
/// </summary>
public static class RaceLinks
{
    public static IRaceScreens Screens { get; set; } = new NoRaceScreens();

    public static IRaceTutorial Tutorial { get; set; } = new NoRaceTutorial();

    public static IRaceReferee Referee { get; set; } = new NoRaceReferee();

    public static IRaceAudio Audio { get; set; } = new NoRaceAudio();

    public static ITruckTemplates Trucks { get; set; } = new TruckTemplates();
}

/// <summary>Asks the backend to start races.</summary>
public interface IRaceReferee
{
    /// <summary>Pays the race's fuel. Fails when the race must not start.</summary>
    /// <returns>The recorded race of a tournament's opponent.</returns>
    Task<string?> StartRace(LevelModel level);
}

sealed class NoRaceReferee : IRaceReferee
{
    public Task<string?> StartRace(LevelModel level) => Task.FromResult<string?>(null);
}
