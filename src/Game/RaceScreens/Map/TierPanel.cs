/*
 * Fills one tier's panel on the map from its TierPanelData and opens the race windows that its
 * marks stand for. ResetData can run again on the same panel: it drops the old subscription,
 * reuses the marks it has, reads whether the tier is locked, and subscribes so that marks appear
 * once the player has been told of them. Taps on the marks and on the lock button both end in
 * ShowRaceWindow, which relies on the Tier and the lock state that ResetData left behind.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.UI.Dialogs;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>A tier's region on the map with its name and the marks of its races.</summary>
public sealed class TierPanel : AbstractScrollViewCell<TierPanelData>
{
    static readonly Vector2 _belowLock = new(0, -76);

    TierPlate _tierPlate = null!;
    RectTransform _marksParentTransform = null!;
    UIButton _lockButton = null!;
    TownLights _lockedTown = null!;

    /// <summary>
    /// Grows to the longest layout seen and never shrinks; surplus marks are hidden, not destroyed.
    /// </summary>
    readonly List<RaceSelectionMark> _marks = [];
    RaceSelectionMark? _markTemplate;
    readonly CompositeDisposable _compositeDisposable = [];
    /// <summary>
    /// Read once per ResetData, so a tier unlocked meanwhile still counts as locked here until the
    /// next one.
    /// </summary>
    bool _isTierLocked;

    /// <summary>The first ones belong to the marks of the tier's layout, in its order; further ones are unused.</summary>
    public IReadOnlyList<RaceSelectionMark> Marks => _marks;
    public CarTierEnum Tier { get; private set; }
    public string Name { get; private set; } = "";

    static TutorialManager Tutorial => Managers.Tutorial;

    /// <summary>
    /// ResetData keeps this button active only for a locked tier, and ShowRaceWindow then returns
    /// before it looks at the type, so Career opens nothing here.
    /// </summary>
    protected override void OnWake() => _lockButton.OnClick.AddListener(_ => ShowRaceWindow(LevelTypeEnum.Career).RunLogged());
    protected override void OnDestroy() => _compositeDisposable.Dispose();

    public override void ResetData(TierPanelData data)
    {
        base.ResetData(data);
        // Clear, unlike Dispose, leaves the composite able to take the subscription made below.
        // Without it the former tier's subscription would go on switching these same marks.
        _compositeDisposable.Clear();
        var info = data.Info;
        var panel = (RectTransform)Transform;
        panel.Size = info.Size;
        panel.AnchoredPosition = info.AnchoredPosition;

        _marks.ForEach(static mark => mark.IsVisible = false);
        _markTemplate ??= _marksParentTransform.Object.GetBelow<RaceSelectionMark>(alsoInactive: true)!;
        // With 3 marks and a layout of 5 this copies two; with a layout of 2 it copies none, and
        // the third mark stays hidden from the step above.
        while (_marks.Count < info.Marks.Count)
        {
            var mark = Template.Copy(_markTemplate, _marksParentTransform);
            mark.Object.ActiveSelf = true;
            mark.IsVisible = false;
            _marks.Add(mark);
        }

        (Tier, Name) = (data.Tier, info.Name);
        _tierPlate.Tier = (int)Tier;
        _tierPlate.Label.Object.GetOrAdd<Localized>().SetParameter(LocalizationTermParams.Tiers.Abbreviation.TierLabel, TierConstants.GetLabel(Tier));

        // TiersScrollView makes panel data only for tiers it finds in this list, so a match is
        // expected.
        var tier = Managers.Player.Tiers.Find(model => model.Tier == Tier)!;
        _isTierLocked = tier.IsLocked.CurrentValue;
        _lockButton.Object.ActiveSelf = _lockedTown.Object.ActiveSelf = _isTierLocked;
        _lockedTown.Seed = (int)Tier;
        _tierPlate.RectTransform.AnchoredPosition = _isTierLocked ? _belowLock : info.TierNameAnchoredPosition;
        for (var i = 0; i < info.Marks.Count; i++)
        {
            var mark = info.Marks[i];
            // The local mark is declared inside the loop, so each click handler keeps its own type
            // and not the last one's.
            _marks[i].SetData(mark, LevelsOf(tier, mark.LevelType), () => ShowRaceWindow(mark.LevelType), Tier, data.WorldRotation, _isTierLocked);
        }
        tier.ShownNewRaceSelectionMarkNotifications.ObserveCount.Subscribe(_ =>
        {
            for (var i = 0; i < info.Marks.Count; i++)
                _marks[i].IsVisible = IsRevealed(tier, info.Marks[i].LevelType);
        }).AddTo(_compositeDisposable);
    }

    /// <summary>Opens the window before the races of that kind, or says why it stays closed.</summary>
    public async Task ShowRaceWindow(LevelTypeEnum levelType)
    {
        // Returns before the selected tier changes, so a tap on a locked tier leaves the player's
        // selection alone.
        if (_isTierLocked)
        {
            await Managers.Dialogs.ShowCharacterMessageWindow(new Message
            {
                Term = "Windows/Character/TierLocked/Message",
                AnswerPositive = LocalizationTerms.OK,
            });
            return;
        }
        // The result screen later looks up the next ladder race in the selected tier, so it has to
        // match the panel that was tapped.
        Managers.Player.SelectedTierModel.Value = Managers.Player.Tiers.Find(model => model.Tier == Tier);
        switch (levelType)
        {
            case LevelTypeEnum.Career:
                MenuEventHelper.ShowStartCareerRaceWindow();
                break;
            case LevelTypeEnum.Ladder:
                MenuEventHelper.ShowStartLadderRaceWindow();
                break;
            case LevelTypeEnum.DailyBattle:
                MenuEventHelper.ShowStartDailyRaceWindow();
                break;
            case LevelTypeEnum.Series:
                MenuEventHelper.ShowStartSeriesRaceWindow();
                break;
            // An unlocked tournament opens; one that is available but not yet unlocked gets a
            // message instead.
            case LevelTypeEnum.Tournament:
                if (Managers.Player.DailyTournamentsModel.TournamentsUnlocked(Tier))
                    MenuEventHelper.ShowStartTournamentRaceWindow();
                else if (Managers.Player.DailyTournamentsModel.IsTournamentAvailable(Tier))
                    await Managers.Dialogs.ShowCharacterMessageWindow(new TournamentIsLocked());
                break;
            default:
                throw new InvalidOperationException($"No click action set for type {levelType} and tier {Tier}");
        }
    }

    /// <summary>
    /// NotSet and the daily race give an empty list, and tournaments share the series levels. A
    /// type not named here, such as ZorereRadu, throws and would stop ResetData midway.
    /// </summary>
    static List<LevelModel> LevelsOf(ProgressTierModel tier, LevelTypeEnum levelType) => levelType switch
    {
        LevelTypeEnum.NotSet or LevelTypeEnum.DailyBattle => [],
        LevelTypeEnum.Career => tier.CareerLevels,
        LevelTypeEnum.Ladder => tier.LadderLevels,
        LevelTypeEnum.Series or LevelTypeEnum.Tournament => tier.SeriesLevels,
        _ => throw new ArgumentOutOfRangeException(nameof(levelType), levelType, null),
    };

    /// <summary>The player has learned enough for the races, and has been shown that they are there.</summary>
    bool IsRevealed(ProgressTierModel tier, LevelTypeEnum levelType) =>
        !_isTierLocked && tier.ShownNewRaceSelectionMarkNotifications.Contains(levelType) && levelType switch
        {
            LevelTypeEnum.NotSet or LevelTypeEnum.Tournament => Tutorial.IsFinished.CurrentValue,
            LevelTypeEnum.Career => Tutorial.IsStepCompleted(TutorialGlobalStepsEnum.RaceCareerInvincible),
            LevelTypeEnum.Ladder => Tutorial.IsStepCompleted(TutorialGlobalStepsEnum.RaceLadder) && !IsLadderStillToBeShown(tier),
            LevelTypeEnum.Series => Tutorial.IsStepCompleted(TutorialGlobalStepsEnum.RaceSeries),
            _ => true,
        };

    /// <summary>The ladder of the first tier comes with a hint of its own.</summary>
    static bool IsLadderStillToBeShown(ProgressTierModel tier) =>
        tier.Tier == CarTierEnum.TIER_1 && Managers.Player.MaxUnlockedTierModel.CurrentValue?.Tier == CarTierEnum.TIER_1
        && !tier.LadderLevels.Exists(static level => level.IsCompleted.Value)
        && !PlayerPreferencesSingleton.Instance.NotifiedOfUnlockedLadder.Value;
}
