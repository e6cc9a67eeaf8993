/*
 * Runs the career and ladder windows on a common base that shows a tier's levels in a story list
 * with a rival beside it. Each window supplies _Levels; the base fills the list on activation and
 * shows the race again on a new selection or truck. The career window adds the row of opponents
 * and, before the race, a sequence of introduction windows. The ladder window adds a progress bar.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Core.States;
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
        _storyElementListView.SelectedStoryElementPresentationChanged += OnStoryElementSelect;
        base.OnActivate();
        _storyElementListView.Show(_Levels, _IsShowCompleted);
        _storyElementListView.EnableSelection = _IsShowCompleted;
        // Another truck makes it another race.
        Player.SelectedCarModel.Subscribe(_ => OnStoryElementSelect(_storyElementListView.SelectedStoryElementPresentation))
            .AddTo(ActivateDisposables);
        // The selection is read after Show has filled the list. Later selections leave the
        // portrait alone, since only OnActivate calls this.
        ShowRacer(_storyElementListView.SelectedStoryElementPresentation);
    }

    protected override void OnDeactivate()
    {
        _storyElementListView.SelectedStoryElementPresentationChanged -= OnStoryElementSelect;
        base.OnDeactivate();
    }

    void ShowRacer(StoryElementPresentation? race)
    {
        _teamLogo.Sprite = TeamPictures.Logo(Tier);
        if (_Levels.Count == 0)
            return;
        // When all are won, the last one stays.
        race ??= new(_Levels[^1], _Levels.Count);
        _racer.Sprite = TeamPictures.Racer(Tier, race.EnemyLabel);
        _racerName.Term = ProjectConstants.BossNameTerm(race.EnemyLabel);
        // The third of 8 races reads 3 and 8; when all are won, both numbers are 8.
        _raceNumber.SetParameter("Number", $"{race.RaceNumber}");
        _raceNumber.SetParameter("Count", $"{_Levels.Count}");
    }
}

/// <summary>The races against the team of a tier. The team introduces itself before them.</summary>
public sealed class StartCareerRaceWindow : StoryRaceWindow
{
    RectTransform _opponents = null!;
    Localized _teamName = null!;

    public override string LocalizedName => "Windows/StartRace/Career/Title";
    public override string LocalizationTermRaceIntro => "Windows/StartRace/Career/Description";

    protected override List<LevelModel> _Levels => Player.SelectedTierModel.Value?.CareerLevels ?? [];

    protected override void OnActivate()
    {
        base.OnActivate();
        _teamName.Term = ProjectConstants.BossTeamNameTerm(Tier);
        ShowOpponents();
    }

    void ShowOpponents()
    {
        // Needs the list that base.OnActivate filled. If nothing is selected this is null, and no
        // face is marked as next.
        var next = _storyElementListView.SelectedStoryElementPresentation?.EnemyLabel;
        var racers = _Levels.GroupBy(static level => level.RaceConfigServerData?.Racer ?? "");
        // GroupBy keeps the order of first appearance, so the faces follow the levels. A rival
        // with races 2 and 5 counts as beaten only when race 5 is won.
        CollectionInstantiator.Update<UIRaceListCharacter, IGrouping<string, LevelModel>>(_opponents, racers, (face, races) =>
            face.UpdateCharacterData(Tier, races.Key, races.Last().IsCompleted.Value, isNext: races.Key == next, isBoss: races.Contains(_Levels[^1])));
    }

    protected override async Task _StartRaceAction()
    {
        if (!await CheckDifficulty() || Player.SelectedLevelModel.Value is not { } level)
            return;
        // Without enough fuel, or when the team's pictures aren't shown, the introduction is
        // skipped and ToGame gets the level at once.
        if (!level.IsEnoughFuel.CurrentValue || !TeamPictures.IsShown(Tier))
        {
            MainEventsHelper.ToGame(level);
            return;
        }
        List<Window> windows = [];
        // The team message comes only before the first race. A null selection makes the comparison
        // false, so it is left out then too.
        if (_storyElementListView.SelectedStoryElementPresentation?.RaceNumber <= 1 && !level.IsDialogGreetingShowed
            && !Managers.Tutorial.IsStepActive(TutorialGlobalStepsEnum.RaceCareerWithNitrous))
            windows.Add(_manager.GetWindow<TeamMessageWindow>());

        // The bosses of the higher tiers have something to say, and start the race themselves.
        var hasGreeting = level.RaceConfigServerData?.Tier >= CarTierEnum.TIER_2;
        // A missing tier also compares as false and leads to the team member's window.
        windows.Add(hasGreeting ? _manager.GetWindow<BossGreetingWindow>() : _manager.GetWindow<TeamMemberPresentationWindow>());
        await new WindowsSequence([.. windows]).Start(WindowPriority.AboveTopPanel).SuppressThrow();
        // A greeted race is started from its greeting, so starting it here too would do it twice.
        // If this window is gone or hidden after the sequence, nothing starts.
        if (!hasGreeting && this.Alive() && IsShowing)
            MainEventsHelper.ToGame(level);
    }
}

/// <summary>The ladder of a tier.</summary>
public sealed class StartLadderRaceWindow : StoryRaceWindow
{
    Bar _progress = null!;

    public override string LocalizedName => "Windows/StartRace/Tournament/Title";
    public override string LocalizationTermRaceIntro => "Windows/StartRace/Tournament/Description";

    protected override List<LevelModel> _Levels => Player.SelectedTierModel.Value?.LadderLevels ?? [];

    protected override void OnActivate()
    {
        base.OnActivate();
        // MathF.Max makes this a float division, so 3 of 12 is 0.25 and not 0, and an empty ladder
        // gives 0 / 1.
        _progress.Value = _Levels.Count(static level => level.IsCompleted.Value) / MathF.Max(_Levels.Count, 1);
    }
}
