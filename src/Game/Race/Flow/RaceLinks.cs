using Drayline.MVVM.Models;
using Drayline.Visuals;

namespace Drayline.Core;

/// <summary>
/// What a race asks of other parts of the game. The program fills the links at the start; where it does not, the race goes on
/// without.
/// </summary>
public static class RaceLinks
{
    sealed class Links
    {
        public IRaceScreens Screens = new NoRaceScreens();
        public IRaceTutorial Tutorial = new NoRaceTutorial();
        public IRaceReferee Referee = new NoRaceReferee();
        public IRaceAudio Audio = new NoRaceAudio();
        public ITruckTemplates Trucks = new TruckTemplates();
    }

    static readonly PerHost<Links> _links = new(static () => new Links());

    public static IRaceScreens Screens { get => _links.Value.Screens; set => _links.Value.Screens = value; }

    public static IRaceTutorial Tutorial { get => _links.Value.Tutorial; set => _links.Value.Tutorial = value; }

    public static IRaceReferee Referee { get => _links.Value.Referee; set => _links.Value.Referee = value; }

    public static IRaceAudio Audio { get => _links.Value.Audio; set => _links.Value.Audio = value; }

    public static ITruckTemplates Trucks { get => _links.Value.Trucks; set => _links.Value.Trucks = value; }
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
