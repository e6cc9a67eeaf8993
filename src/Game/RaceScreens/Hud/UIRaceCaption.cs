/*
 * Fills two lines of text each time the component is enabled, and leaves them alone afterwards.
 * The first line joins the kind of race with its place among the races of the selected tier, the
 * second the name of the track with its length. KindOf and PlaceOf return null where they have
 * nothing to say, and Join drops such parts together with their separator.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Velmora.Engine.UI;
using Velmora.Helpers;

namespace Drayline.UI;

/// <summary>Says which race this is: its kind and its place among the others, its track and its length.</summary>
public sealed class UIRaceCaption : Component
{
    Text _kind = null!, _track = null!;

    protected override void OnEnable()
    {
        if (Managers.Player?.SelectedLevelModel.Value is not { } level || RaceSceneController.Instance is not { } race)
            return;
        var length = StartRaceWindow.GetDistanceLocalizeTerm(RaceDistanceHelper.Calculate((int)race.GetTrackDistance()));
        _kind.Text = Join(KindOf(level), PlaceOf(level));
        _track.Text = Join(Translation.Text($"TrackNames/{Platform.Scenes.Active?.Name}"), Translation.Text(length));
    }

    static string Join(params string?[] words) => string.Join("  ·  ", words.Where(static word => !string.IsNullOrEmpty(word)));

    static string? KindOf(LevelModel level) => level.LevelType switch
    {
        LevelTypeEnum.Career => "Windows/StartRace/Career/Name",
        LevelTypeEnum.Ladder => "Windows/RaceSelection/Ladder",
        LevelTypeEnum.Series => "Windows/RaceSelection/Series",
        LevelTypeEnum.DailyBattle => "Windows/RaceSelection/Daily",
        LevelTypeEnum.Tournament => "Windows/RaceSelection/Tournament",
        LevelTypeEnum.ZorereRadu => "Windows/StartRace/ZorereRadu/Title",
        _ => null,
    } is { } term ? Translation.Text(term) : null;

    static string? PlaceOf(LevelModel level)
    {
        var tier = Managers.Player.SelectedTierModel.Value;
        // Kinds other than career are looked up among the ladder races, so a level that isn't
        // listed there gets -1 and no place.
        var races = level.LevelType == LevelTypeEnum.Career ? tier?.CareerLevels : tier?.LadderLevels;
        // A missing list fails the pattern too. The index counts from 0: index 2 of 10 reads as
        // number 3 of 10.
        return races?.IndexOf(level) is >= 0 and var at
            ? Translation.Text("Labels/RaceOf", new Dictionary<string, string> { ["Number"] = $"{at + 1}", ["Count"] = $"{races.Count}" })
            : null;
    }
}
