/*
 * Shares the story list and the rival's portrait among windows that supply their levels through
 * _Levels. OnActivate listens to the list, fills it and shows the rival; later selections and
 * truck changes run OnStoryElementSelect again. Derived windows can read the list's selection
 * after base.OnActivate.
 */
using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Base of the windows of races that are won one after the other.</summary>
public abstract class StoryRaceWindow : StartRaceWindow
{
    protected UIStoryElementListScrollView _storyElementListView = null!;
    Portrait _racer = null!;
    Image _teamLogo = null!;
    Localized _racerName = null!, _raceNumber = null!;

    protected abstract List<LevelModel> _Levels { get; }

    protected override void OnActivate()
    {
        // Comes before Show, so a selection raised while the list is being filled is heard as
        // well.
        _storyElementListView.SelectedStoryElementPresentationChanged += OnStoryElementSelect;
        base.OnActivate();
        _storyElementListView.Show(_Levels, _IsShowCompleted);
        _storyElementListView.EnableSelection = _IsShowCompleted;
        // Another truck makes it another race.
        Player.SelectedCarModel.Subscribe(_ => OnStoryElementSelect(_storyElementListView.SelectedStoryElementPresentation))
            .AddTo(ActivateDisposables);
        ShowRacer(_storyElementListView.SelectedStoryElementPresentation);
    }

    protected override void OnDeactivate()
    {
        // Each activation adds the handler, so without this a reopened window would handle one
        // selection twice.
        _storyElementListView.SelectedStoryElementPresentationChanged -= OnStoryElementSelect;
        base.OnDeactivate();
    }

    void ShowRacer(StoryElementPresentation? race)
    {
        _teamLogo.Sprite = TeamPictures.Logo(Tier);
        // With no levels only the logo is set; _Levels[^1] below would throw.
        if (_Levels.Count == 0)
            return;
        // When all are won, the last one stays.
        race ??= new(_Levels[^1], _Levels.Count);
        _racer.Sprite = TeamPictures.Racer(Tier, race.EnemyLabel);
        _racerName.Term = ProjectConstants.BossNameTerm(race.EnemyLabel);
        _raceNumber.SetParameter("Number", $"{race.RaceNumber}");
        _raceNumber.SetParameter("Count", $"{_Levels.Count}");
    }
}
