using Drayline.Config;
using Drayline.Core.States;
using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI;

public enum DifficultySeries
{
    Rookie,
    Amateur,
    Pro,
}

/// <summary>One of the three series races of a tier.</summary>
public sealed class SeriesElementPresentation
{
    public SeriesElementPresentation(LevelModel levelModel, DifficultySeries difficulty)
    {
        if (levelModel.RaceConfigServerData?.Reward.ContainsKey(ResourceTypeEnum.Silver) != true)
            throw new InvalidDataException("Only cash reward is allowed for the series races");
        (LevelModel, Difficulty) = (levelModel, difficulty);
    }

    public LevelModel LevelModel { get; }
    public DifficultySeries Difficulty { get; }
    public Value<bool> IsSelected { get; } = new(false);
    public int CashReward => LevelModel.RaceConfigServerData!.Reward[ResourceTypeEnum.Silver];
    public string NameTerm => $"Labels/{Difficulty}";
    public string CashRewardText => TextMeshStyles.CashStyle(CashReward);

    /// <summary>A story race has to be won before.</summary>
    public bool IsLocked => LevelModel is { IsStoryLocked.CurrentValue: true, StoryLocked: not null };

    public event Action<SeriesElementPresentation>? SelectedFromView;

    public void SelectFromView() => SelectedFromView?.Invoke(this);
}

/// <summary>Quick races for cash: three of them, as often as one likes.</summary>
public sealed class StartSeriesRaceWindow : StartRaceWindow
{
    static readonly string[] trucks = ["series_rookie", "series_amateur", "series_pro"];

    SeriesElementView _viewRookie = null!, _viewAmateur = null!, _viewPro = null!;
    Image _truckImage = null!;
    Text _raceName = null!;
    readonly List<SeriesElementPresentation> _races = [];

    public override string LocalizedName => "Windows/StartRace/Series/Title";
    public override string LocalizationTermRaceIntro => "Windows/StartRace/Series/Description";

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
                views[i].ShowDifficulty();
            OnRaceSelect(_races.FindLast(static race => !race.IsLocked));
        }).AddTo(ActivateDisposables);
    }

    /// <summary>Shows a race, if it is open.</summary>
    public void OnRaceSelect(SeriesElementPresentation? race)
    {
        if (race?.IsLocked == true)
            return;
        _races.ForEach(other => other.IsSelected.Value = other == race);
        if (race is not null)
        {
            Player.SelectedLevelModel.Value = race.LevelModel;
            _truckImage.Sprite = Platform.Ui.FindSprite(trucks[(int)race.Difficulty]);
            _raceName.Term = race.NameTerm;
            _ui.panelReward.SetReward(race);
        }
        ShowLevel(race?.LevelModel);
    }
}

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
        _lockRacerName.SetParameter(
            LocalizationTermParams.Windows.StartSeriesRace.LockedElementView.RacerName,
            Translation.Text(ProjectConstants.BossNameTerm(race.LevelModel.StoryLocked?.RaceConfigServerData?.Racer ?? "")));
        (_difficultyLabel.Object.ActiveSelf, _locked.ActiveSelf) = (!race.IsLocked, race.IsLocked);
        _uiButton.Interactable = !race.IsLocked;
        (_title.Term, _reward.Text) = (race.NameTerm, race.CashRewardText);
        _spriteCash.Sprite = Platform.Ui.FindSprite($"cash_{(int)race.Difficulty + 1}");
        _compositeDisposable.Clear();
        race.IsSelected.Subscribe(isSelected => _selection.ActiveSelf = isSelected).AddTo(_compositeDisposable);
        ShowDifficulty();
    }

    /// <summary>For the selected truck.</summary>
    public void ShowDifficulty()
    {
        if (_race is { LevelModel: var level })
            _difficultyLabel.SetDifficulty(level.GetDifficulty(level.GetCompetitorTier()));
    }
}
