/*
 * Draws one mark of the race map and decides what a click on it does. SetData picks the race from
 * the levels of a tier, derives the open, locked and completed states from it, and fills texts,
 * icons and the button; SetDaily does the shorter setup for the daily race. A mark is seen only
 * while both visibility flags are true, and UpdateVisibility either plays the appearance or jumps
 * to the rest state. The difficulty follows the selected truck while the component is enabled, and
 * arrives later because the competitors' points are calculated asynchronously.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.MVVM.Models;
using Velmora.Engine.Maths;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;
using Velmora.Utils.Extensions;

namespace Drayline.UI;

/// <summary>
/// A road shield on the race map that leads to one kind of race of a tier. It stands for the next race and shows what that pays and how
/// hard it is for the selected truck.
/// </summary>
public sealed class RaceSelectionMark : Component, IPointerClick
{
    const float CompletedScale = 0.8f, DimGlow = 0.5f;

    CanvasGroup _raceNameLabelCanvasGroup = null!, _panelCanvasGroup = null!, _logoGlowCanvasGroup = null!;
    RectTransform _markTransform = null!, _buttonFocusTransform = null!, _logoImagePanel = null!;
    Image _glowImage = null!, _backgroundImage = null!, _primaryImage = null!;
    UIButtonWithNotifications _buttonShowRaceWindow = null!;
    Text _raceNameLabelField = null!, _fieldReward = null!, _completedLabel = null!, _raceBarProgress = null!;
    DifficultyBar _difficultyBar = null!;
    DifficultyLabel _difficultyLabel = null!;
    Localized _lockedLabel = null!;
    SceneObject _informationPanel = null!, _particles = null!, _difficulty = null!;
    TownLights _town = null!;

    /// <summary>
    /// Null means not set since the last SetData. The getters read null as false, but the setters
    /// tell the two apart: the first value of each flag is applied without animation.
    /// </summary>
    bool? _isVisible, _isVisibleByDefault;
    bool _isCompleted, _isLocked;
    CarTierEnum _tier;
    /// <summary>
    /// The race that the mark stands for; null when _Choose found none. ShowDifficulty and
    /// UpdateDifficulty rely on it.
    /// </summary>
    StoryElementPresentation? _sep;
    Sequence? _appearance;
    IDisposable? _selectTruckDisposable;

    CanvasGroup Group => Get<CanvasGroup>()!;

    public LevelTypeEnum LevelType { get; private set; }
    public UIButtonWithNotifications ButtonShowRaceWindow => _buttonShowRaceWindow;

    /// <summary>What hints point at.</summary>
    public RectTransform FocusTransform => _buttonFocusTransform;

    /// <summary>Nothing is left to win here.</summary>
    public bool IsCompleted => _isCompleted;

    /// <summary>The player has been shown it. Becoming visible later on is played.</summary>
    public bool IsVisible
    {
        get => _isVisible == true;
        set
        {
            if (_isVisible == value)
                return;
            // The old fields decide whether this is immediate, so the new value is stored only
            // afterwards. After SetData, setting both flags to true shows the mark at once; a
            // later change of IsVisible from false to true, with the layout flag true, plays the
            // appearance.
            UpdateVisibility(value && IsVisibleByDefault, isImmediate: _isVisible is null || _isVisibleByDefault is null);
            _isVisible = value;
        }
    }

    /// <summary>The layout of the tier shows it.</summary>
    public bool IsVisibleByDefault
    {
        get => _isVisibleByDefault == true;
        set
        {
            if (_isVisibleByDefault == value)
                return;
            UpdateVisibility(value && IsVisible, isImmediate: _isVisible is null || _isVisibleByDefault is null);
            _isVisibleByDefault = value;
        }
    }

    /// <summary>How many things wait behind the mark.</summary>
    public int NoticeCounter { set => _buttonShowRaceWindow.NotificationCounter.Count = value; }

    public void SetData(
        TierMarkInfo info, List<LevelModel> levels, Func<Task> onClick, CarTierEnum tier, Quaternion worldRotation, bool isTierLocked)
    {
        (_isVisible, _isVisibleByDefault) = (null, null);
        var (tournaments, isTournament) = (Managers.Player.DailyTournamentsModel, info.LevelType == LevelTypeEnum.Tournament);
        (LevelType, _tier) = (info.LevelType, tier);
        // A tournament has a lock of its own besides that of the tier, and a mark without a type
        // counts as locked.
        _isLocked = isTierLocked || LevelType == LevelTypeEnum.NotSet || (isTournament && !tournaments.TournamentsUnlocked(tier));
        ((RectTransform)Transform).AnchoredPosition = info.AnchoredPosition;
        _buttonShowRaceWindow.Transform.Rotation = worldRotation;
        Object.Name = $"{LevelType} Race";
        _buttonShowRaceWindow.Object.Name = $"Start {tier} {LevelType} Race Button";

        // Sprite names are lower case while the enum prints in capitals: TIER_1 gives
        // "bg-large_tier_1".
        _backgroundImage.Sprite = Platform.Ui.FindSprite($"bg-large_{tier}".ToLowerInvariant());
        _logoImagePanel.LocalScale = new(info.IsMainIcon ? 1.3f : 1);
        _primaryImage.SetSpriteOrMakeTransparent(Platform.Ui.FindSprite(IconOf(info)));
        _raceNameLabelField.Term = GetRaceTypeNameTerm();

        // SetData can run again on the same mark; without this, one click would call the old
        // handlers as well.
        _buttonShowRaceWindow.OnClick.RemoveAllListeners();
        var level = _Choose(info, levels);
        _sep = level is null ? null : new StoryElementPresentation(level, levels.IndexOf(level) + 1);
        // Without a race no handler is added, so a click does nothing. The lock is not asked here:
        // a locked mark that has a race still calls onClick.
        if (_sep is not null)
            _buttonShowRaceWindow.OnClick.AddListener(_ => onClick().RunLogged());

        // No race left to choose means completed, which also holds for an empty list. This has to
        // be known before IsVisibleByDefault is set at the end, because UpdateVisibility reads it.
        _isCompleted = _sep is null && LevelType != LevelTypeEnum.NotSet;
        _markTransform.LocalScale = new(_isCompleted ? CompletedScale : 1);
        _logoGlowCanvasGroup.Alpha = _isCompleted || _isLocked ? DimGlow : 1;
        _completedLabel.Object.ActiveSelf = _isCompleted;
        NoticeCounter = 0;

        var isOpen = _sep is not null && !_isLocked;
        _fieldReward.Object.ActiveSelf = isOpen;
        // Cash goes before gold when a race has both; without a race the text is empty.
        _fieldReward.Text = _sep switch
        {
            { HasCashReward: true } => TextMeshStyles.RaceMarkCashStyle(_sep.CashReward),
            { HasGoldReward: true } => TextMeshStyles.GoldStyle(_sep.GoldReward),
            _ => "",
        };
        _raceBarProgress.Object.ActiveSelf = isOpen && info.ShowProgressBar;
        // Counts the races before the chosen one: race number 3 of 10 gives "2 / 10".
        _raceBarProgress.Text = $"{(_sep?.RaceNumber ?? 1) - 1} / {levels.Count}";
        _lockedLabel.Object.ActiveSelf = _isLocked;
        _lockedLabel.SetParameter("RacerName", Translation.Text(DailyTournamentsModel.TournamentUnlockMoment.RacerNameTerm));
        // An open tournament goes without this panel; TournamentMark gets its data below instead.
        _informationPanel.ActiveSelf = (isOpen && !isTournament) || _isCompleted || _isLocked;
        _particles.ActiveSelf = isOpen && LevelType == LevelTypeEnum.Career;
        // The same tier and type give the same seed each time. A tier of value 2 and a type of
        // value 3 give 23, and type values from 0 to 9 keep the seeds of different marks apart.
        _town.Seed = 10 * (int)tier + (int)LevelType;
        // The subscription in OnEnable reacts to the truck, not to a new race, so the difficulty
        // is asked for here too, after the race, tier, type and lock it depends on are set.
        ShowDifficulty(Managers.Player.SelectedCarModel.CurrentValue);

        Get<TournamentMark>()!.Show(isTournament && isOpen ? tournaments.GetCurrentTournament(tier) : null, _logoImagePanel, _primaryImage);
        IsVisibleByDefault = info.Visible;
    }

    /// <summary>The race of the day lies outside the tiers.</summary>
    public void SetDaily(Action onClick)
    {
        // Set before the name term, which is derived from it. Unlike SetData this leaves the
        // visibility flags alone, so repeating it does not make the next appearance immediate.
        LevelType = LevelTypeEnum.DailyBattle;
        _buttonShowRaceWindow.Object.Name = "Start Daily Race Button";
        _backgroundImage.Sprite = Platform.Ui.FindSprite("map_shield");
        _primaryImage.Sprite = Platform.Ui.FindSprite("icons/calendar");
        _raceNameLabelField.Term = GetRaceTypeNameTerm();
        _primaryImage.Colour = Colour.Parse("headlightInk");
        _informationPanel.ActiveSelf = _raceBarProgress.Object.ActiveSelf = _particles.ActiveSelf = _town.Object.ActiveSelf = false;
        _buttonShowRaceWindow.OnClick.RemoveAllListeners();
        _buttonShowRaceWindow.OnClick.AddListener(_ => onClick());
    }

    /// <summary>
    /// The keys do not follow the enum names: Ladder uses the "Tournament" key, and Tournament the
    /// "Championship" key.
    /// </summary>
    public string GetRaceTypeNameTerm() => LevelType switch
    {
        LevelTypeEnum.Career => "Windows/StartRace/Career/Name",
        LevelTypeEnum.Ladder => "Windows/StartRace/Tournament/Name",
        LevelTypeEnum.Series => "Windows/StartRace/Series/Name",
        LevelTypeEnum.Tournament => "Windows/StartRace/Championship/Name",
        LevelTypeEnum.DailyBattle => "Windows/StartRace/Daily/Title",
        _ => "",
    };

    public void UpdateVisibility(bool isVisible, bool isImmediate)
    {
        // A completed mark can be seen but takes no clicks. An appearing one takes them from the
        // start of its animation.
        Group.Interactable = Group.BlocksPointer = isVisible && !_isCompleted;
        // Two sequences would write the same scales and alphas. Wherever the old one stopped,
        // Appear or Rest sets all the values it moved.
        _appearance?.Kill();
        if (isVisible && !isImmediate && IsRunning)
        {
            _appearance = Appear();
            return;
        }
        Rest(isVisible);
    }

    /// <summary>
    /// Has to reset everything that Appear animates; a value added there needs its end state here.
    /// </summary>
    void Rest(bool isVisible)
    {
        Group.Alpha = isVisible ? 1 : 0;
        _town.Get<CanvasGroup>()!.Alpha = 1;
        (_panelCanvasGroup.Alpha, _raceNameLabelCanvasGroup.Alpha, _glowImage.Alpha) = (1, 1, 0);
        _logoGlowCanvasGroup.Transform.LocalScale = _panelCanvasGroup.Transform.LocalScale = Vector3.One;
    }

    /// <summary>The texts below the shield belong to it.</summary>
    public void OnPointerClick(PointerData pointer) => _buttonShowRaceWindow.OnPointerClick(pointer);

    protected override void OnEnable() => _selectTruckDisposable = Managers.Player?.SelectedCarModel.Subscribe(ShowDifficulty);

    /// <summary>
    /// Drops the truck subscription, which OnEnable makes anew, and settles the mark by its stored
    /// flags.
    /// </summary>
    protected override void OnDisable()
    {
        _selectTruckDisposable?.Dispose();
        // Whoever leaves in the middle finds the mark whole.
        _appearance?.Kill();
        Rest(IsVisible && IsVisibleByDefault);
    }

    /// <summary>
    /// The order of the cases matters: a series ignores SkipCompleted. It takes the last race that
    /// is unlocked or has no story lock, so with only the first three of five open it gives the
    /// third. Otherwise SkipCompleted takes the first race not yet completed, and without it the
    /// first race stands even when completed.
    /// </summary>
    static LevelModel? _Choose(TierMarkInfo info, List<LevelModel> levels) => info switch
    {
        { LevelType: LevelTypeEnum.Series } => levels.FindLast(static level => !level.IsStoryLocked.CurrentValue || level.StoryLocked is null),
        { SkipCompleted: true } => levels.Find(static level => !level.IsCompleted.Value),
        _ => levels.FirstOrDefault(),
    };

    /// <summary>Team logos are for the windows; on a shield a plain sign is read from afar.</summary>
    static string IconOf(TierMarkInfo info) => info.LevelType switch
    {
        LevelTypeEnum.Career => "icons/trophy",
        LevelTypeEnum.Ladder => "icons/arrow_up",
        LevelTypeEnum.Series => "icons/cash",
        LevelTypeEnum.DailyBattle => "icons/calendar",
        _ => info.PrimaryImageDirectLink ?? "",
    };

    void ShowDifficulty(CarModel? truck)
    {
        // Shown only for a truck of the mark's own tier. With no truck or no CarInfo the
        // comparison is false, so the difficulty is hidden.
        var isShown = _sep is not null && !_isLocked && LevelType != LevelTypeEnum.Tournament && truck?.CarInfo?.baseCarTier == _tier;
        _difficulty.ActiveSelf = isShown;
        if (!isShown)
            return;
        UpdateDifficulty(_sep!).RunLogged();
    }

    async Task UpdateDifficulty(StoryElementPresentation race)
    {
        await race.CalculateCompetitorPoints(DestroyToken);
        // During the wait the mark may have been destroyed or given another race by SetData; a
        // late result must not overwrite the difficulty of the new one.
        if (!this.Alive() || race != _sep)
            return;
        var difficulty = race.LevelModel.GetDifficulty(race.LevelModel.GetCompetitorTier());
        _difficultyBar.SetDifficulty(difficulty);
        _difficultyLabel.SetDifficulty(difficulty);
    }

    /// <summary>Times are seconds from its start.</summary>
    Sequence Appear()
    {
        var logo = _logoGlowCanvasGroup.Transform;
        var town = _town.Get<CanvasGroup>()!;
        (Group.Alpha, town.Alpha) = (1, 0);
        // The tweens below name only their goals, so the starting values have to be in place
        // first.
        logo.LocalScale = Vector3.Zero;
        (_panelCanvasGroup.Alpha, _raceNameLabelCanvasGroup.Alpha, _glowImage.Alpha) = (0, 0, 0);
        // Only the width starts at zero, so the panel unfolds sideways at full height.
        _panelCanvasGroup.Transform.LocalScale = new(0, 1, 1);
        // The shield overshoots to 1.2 by 0.175 s and settles at 1 by 0.358 s; the panel follows
        // from 0.567 s, then town and name from 0.733 s. All ends at 0.933 s, within the 1.5 s
        // that RaceMapTour leaves for each mark.
        var sequence = new Sequence()
            .Append(static () => UISounds.Play(SoundsEnum.ShowMark))
            .Insert(0, logo.ScaleTo(1.2f, 0.175f))
            .Insert(0, _glowImage.FadeTo(1, 0.175f))
            .Insert(0.233f, logo.ScaleTo(1, 0.125f))
            .Insert(0.233f, _glowImage.FadeTo(0, 0.25f))
            .Insert(0.567f, _panelCanvasGroup.Transform.ScaleTo(1, 0.15f))
            .Insert(0.567f, _panelCanvasGroup.FadeTo(1, 0.15f).With(Ease.OutQuint))
            .Insert(0.733f, town.FadeTo(1, 0.2f))
            .Insert(0.733f, _raceNameLabelCanvasGroup.FadeTo(1, 0.2f));
        sequence.Of(this);
        return sequence;
    }
}
