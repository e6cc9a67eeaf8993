/*
 * Shows a tier's career levels with a row of opponents and leads into the race. OnActivate lets
 * the base fill the story list first, then names the team and draws the faces from the same
 * levels. The start asks about the difficulty, then goes straight to the race or through
 * RivalIntroduction.
 */
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI;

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
        var next = _storyElementListView.SelectedStoryElementPresentation?.EnemyLabel;
        var racers = _Levels.GroupBy(static level => level.RaceConfigServerData?.Racer ?? "");
        // A rival counts as beaten once his last race is won, even if he drives several; the boss
        // is whoever drives the tier's final race.
        CollectionInstantiator.Update<UIRaceListCharacter, IGrouping<string, LevelModel>>(_opponents, racers, (face, races) =>
            face.UpdateCharacterData(Tier, races.Key, races.Last().IsCompleted.Value, isNext: races.Key == next, isBoss: races.Contains(_Levels[^1])));
    }

    protected override async Task _StartRaceAction()
    {
        if (!await CheckDifficulty() || Player.SelectedLevelModel.Value is not { } level)
            return;
        if (!level.IsEnoughFuel.CurrentValue || !TeamPictures.IsShown(Tier))
        {
            MainEventsHelper.ToGame(level);
            return;
        }
        // ToGame is handed over as the continuation, so this method doesn't call it itself here.
        await RivalIntroduction.Show(level, MainEventsHelper.ToGame);
    }
}
