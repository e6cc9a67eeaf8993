/*
 * Draws one series race as a button with title, cash reward, lock and difficulty. UpdateContent
 * stores the race, fills the fixed parts, watches IsSelected and starts ShowDifficulty, which may
 * end later because it awaits the competitor points. Clicks go to the stored race, so the view
 * decides nothing about the selection itself.
 */
using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A series race to choose.</summary>
public sealed class SeriesElementView : Component
{
    UIButton _uiButton = null!;
    Text _title = null!, _reward = null!;
    Image _spriteCash = null!;
    DifficultyLabel _difficultyLabel = null!;
    Localized _lockRacerName = null!;
    SceneObject _selection = null!, _locked = null!;
    SeriesElementPresentation? _race;
    readonly CompositeDisposable _compositeDisposable = [];

    protected override void OnWake() => _uiButton.OnClick.AddListener(_ => _race?.SelectFromView());
    protected override void OnDestroy() => _compositeDisposable.Dispose();

    public void UpdateContent(SeriesElementPresentation race)
    {
        _race = race;
        if (race.LevelModel.StoryLocked is { } story)
            ShowLock(story);
        _locked.ActiveSelf = race.IsLocked;
        _uiButton.Interactable = !race.IsLocked;
        (_title.Term, _reward.Text) = (race.NameTerm, race.CashRewardText);
        // Sprites count from 1: Rookie is 0 and gives cash_1, Pro gives cash_3.
        _spriteCash.Sprite = Platform.Ui.FindSprite($"cash_{(int)race.Difficulty + 1}");
        // Ends the watch on the former race first, or its IsSelected would still switch this
        // view's mark.
        _compositeDisposable.Clear();
        race.IsSelected.Subscribe(isSelected => _selection.ActiveSelf = isSelected).AddTo(_compositeDisposable);
        ShowDifficulty().RunLogged();
    }

    /// <summary>Names the rival to beat. One who was beaten already comes back later, so then the race is named too.</summary>
    void ShowLock(LevelModel story)
    {
        var racer = story.RaceConfigServerData?.Racer;
        var career = Managers.Player.Tiers.FirstOrDefault(tier => tier.CareerLevels.Contains(story))?.CareerLevels ?? [];
        // If the rival drives career races 2 and 5 and race 2 is won, the lock for race 5 uses the
        // race title with number 5 instead of the plain lock text.
        var wasBeaten = career.Exists(race => race.IsCompleted.Value && race.RaceConfigServerData?.Racer == racer);
        var name = Translation.Text(ProjectConstants.BossNameTerm(racer ?? ""));
        _lockRacerName.SetParameter(LocalizationTermParams.Windows.StartSeriesRace.LockedElementView.RacerName, name);
        _lockRacerName.SetParameter("Racer", name);
        _lockRacerName.SetParameter("Number", $"{career.IndexOf(story) + 1}");
        _lockRacerName.Term = wasBeaten ? "Labels/RaceTitle" : "Labels/Locked";
    }

    /// <summary>For the selected truck, while it may enter.</summary>
    public async Task ShowDifficulty()
    {
        if (_race is not { LevelModel: var level } race)
            return;
        await race.CalculateCompetitorPoints(DestroyToken);
        // During the await the view may die or get another race; a late result must not overwrite
        // the newer one.
        if (!this.Alive() || race != _race)
            return;
        _difficultyLabel.Object.ActiveSelf = !race.IsLocked && level.IsNeededTier.CurrentValue;
        _difficultyLabel.SetDifficulty(level.GetDifficulty(level.GetCompetitorTier()));
    }
}
