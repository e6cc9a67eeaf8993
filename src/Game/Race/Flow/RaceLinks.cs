using Drayline.MVVM.Models;

namespace Drayline.Core;

/// <summary>
/// What a race asks of rooms that are not its own. The program fills the links at the start; each one is quiet by default, so a
/// race also runs by itself.
/// </summary>
public static class RaceLinks
{
    public static IRaceScreens Screens { get; set; } = new NoRaceScreens();

    public static IRaceTutorial Tutorial { get; set; } = new NoRaceTutorial();

    public static IRaceReferee Referee { get; set; } = new NoRaceReferee();

    public static IRaceAudio Audio { get; set; } = new NoRaceAudio();

    public static ITruckTemplates Trucks { get; set; } = new NoTruckTemplates();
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

sealed class NoTruckTemplates : ITruckTemplates
{
    public ICarVisuals? InstantiateCar(string templateName, Transform parent) => null;

    public Task<ICarVisuals?> InstantiateCarAsync(
        string templateName, Transform parent, IProgress<float>? progress, CancellationToken token) =>
        Task.FromResult<ICarVisuals?>(null);
}
