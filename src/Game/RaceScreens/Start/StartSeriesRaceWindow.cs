/*
 * Offers a tier's series levels in three views and shows the chosen one through the base window.
 * OnActivate pairs level, presentation and view by position; after that a click or a change of
 * truck ends in OnRaceSelect. That marks one race, makes its level the player's selected level and
 * calls ShowLevel, so the base's _StartRaceAction starts the race on display.
 */
using Drayline.Config;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// The order carries meaning: a level's place in SeriesLevels is cast to this, and the number picks
/// the picture in _trucks and the cash sprite.
/// </summary>
public enum DifficultySeries
{
    Rookie,
    Amateur,
    Pro,
}

/// <summary>Quick races for cash: three of them, as often as one likes.</summary>
public sealed class StartSeriesRaceWindow : StartRaceWindow
{
    static readonly string[] _trucks = ["photos/series_rookie", "photos/series_amateur", "photos/series_pro"];

    SeriesElementView _viewRookie = null!, _viewAmateur = null!, _viewPro = null!;
    Image _truckImage = null!;
    Text _raceName = null!;
    readonly List<SeriesElementPresentation> _races = [];

    /// <summary>What the window shows first in each open tier.</summary>
    public static IEnumerable<string> FirstPictures => Player.Tiers.Where(static tier => !tier.IsLocked.CurrentValue)
        .Select(static tier => tier.SeriesLevels.FindLastIndex(static level => !level.IsStoryLocked.CurrentValue))
        .Where(static race => race >= 0).Select(static race => _trucks[race]).Distinct();

    public override string LocalizedName => "Windows/StartRace/Series/Title";
    public override string LocalizationTermRaceIntro => "Windows/StartRace/Series/Description";

    protected override IReadOnlyList<CarTierEnum> TiersFor(CarTierEnum race) => CareerRules.TiersForSeries(race);

    protected override void OnActivate()
    {
        base.OnActivate();
        _races.Clear();
        _races.AddRange((Player.SelectedTierModel.Value?.SeriesLevels ?? [])
            .Select(static (level, place) => new SeriesElementPresentation(level, (DifficultySeries)place)));
        SeriesElementView[] views = [_viewRookie, _viewAmateur, _viewPro];
        for (var i = 0; i < views.Length; i++)
        {
            views[i].Object.ActiveSelf = i < _races.Count;
            if (i >= _races.Count)
                continue;
            _races[i].SelectedFromView += OnRaceSelect;
            views[i].UpdateContent(_races[i]);
        }
        Player.SelectedCarModel.Subscribe(_ =>
        {
            for (var i = 0; i < _races.Count; i++)
                views[i].ShowDifficulty().RunLogged();
            // A change of truck goes back to the last open race, not to the one clicked before.
            // With only Pro locked that is Amateur; with none open, null clears the marks.
            OnRaceSelect(_races.FindLast(static race => !race.IsLocked));
        }).AddTo(ActivateDisposables);
    }

    /// <summary>Shows a race, if it is open.</summary>
    public void OnRaceSelect(SeriesElementPresentation? race)
    {
        // A locked race leaves the present choice as it is, while null goes on and unmarks all.
        if (race?.IsLocked == true)
            return;
        _races.ForEach(other => other.IsSelected.Value = other == race);
        if (race is not null)
        {
            Player.SelectedLevelModel.Value = race.LevelModel;
            _truckImage.Sprite = Platform.Ui.FindSprite(_trucks[(int)race.Difficulty]);
            _raceName.Term = race.NameTerm;
            _ui.panelReward?.SetReward(race);
        }
        ShowLevel(race?.LevelModel);
    }
}
