using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.UI.Dialogs;
using Velmora.Engine.UI;
using Velmora.Helpers;

namespace Drayline.UI;

/// <summary>Base of the windows before a race: what it is about, how hard it is for the selected truck, and the way to the line.</summary>
public abstract class StartRaceWindow : Window
{
    protected UIStartRaceWindowElements _ui = null!;

    /// <summary>Surfaces in the colour of the tier, and its plate.</summary>
    protected List<Graphic> _colorTier = [];
    protected TierPlate? _localizedTier;
    protected Localized? _localizedRaceIntro;

    /// <summary>Makes room for the trucks that may enter.</summary>
    protected List<SceneObject> _invisibleOnShow = [];

    /// <summary>Of the race that is shown.</summary>
    protected Difficulty difficulty;
    LevelModel? _shownLevel;

    /// <summary>Term of the line that says what these races are.</summary>
    public virtual string LocalizationTermRaceIntro => "";

    protected virtual bool _IsShowCompleted => false;

    protected static IPlayerModelService Player => Managers.Player;
    protected static CarTierEnum Tier => Player.SelectedTierModel.Value?.Tier ?? CarTierEnum.TIER_1;

    protected virtual async Task _StartRaceAction()
    {
        if (Player.SelectedLevelModel.Value is { } level && await CheckDifficulty())
            MainEventsHelper.ToGame(level);
    }

    /// <summary>The tiers whose trucks may enter a race.</summary>
    protected virtual IReadOnlyList<CarTierEnum> TiersFor(CarTierEnum race) => [race];

    protected virtual void _SelectSuitableTrucks()
    {
        var race = Player.SelectedLevelModel.Value?.RaceConfigServerData?.Tier ?? CarTierEnum.TIER_1;
        _ui.panelSuitableTrucks.Show(race, TiersFor(race));
        _ui.buttonSelectTruck.Object.ActiveSelf = false;
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        _ui.panelSuitableTrucks.InvisibleOnShow = _invisibleOnShow;
        _ui.panelSuitableTrucks.Hide();
        OnClick(_ui.buttonStartRace, _StartRaceAction);
        OnClick(_ui.buttonSelectTruck, _SelectSuitableTrucks);
        OnClick(_ui.buttonCloseWindow, MenuEventHelper.HideStartRaceWindow);

        var tier = TierConstants.GetAttributes(Tier);
        _colorTier.ForEach(surface => surface.Colour = tier.Color.WithAlpha(surface.Colour.A));
        if (_localizedTier is { } plate)
        {
            plate.Tier = (int)Tier;
            plate.Label.Object.GetOrAdd<Localized>().SetParameter(LocalizationTermParams.Tiers.Abbreviation.TierLabel, tier.Label);
        }
        if (_localizedRaceIntro is { } intro)
            intro.Term = LocalizationTermRaceIntro;
        if (!Managers.Tutorial.IsFinished.CurrentValue)
            Managers.Tutorial.ShowTutorialWindow(_ui.buttonStartRace, new TutorialHint()).RunLogged();
    }

    public override bool OnBackKey()
    {
        MenuEventHelper.HideStartRaceWindow();
        return true;
    }

    /// <summary>Shows a race of a list; none when all are won.</summary>
    public void OnStoryElementSelect(StoryElementPresentation? race)
    {
        if (race is not null)
            _ui.panelReward?.SetReward(race);
        ShowLevel(race?.LevelModel);
    }

    /// <summary>Shows what every race has, and only the buttons that lead on.</summary>
    protected void ShowLevel(LevelModel? level)
    {
        _shownLevel = level;
        var fits = level?.IsNeededTier.CurrentValue == true;
        _ui.allWon?.ActiveSelf = level is null;
        _ui.buttonSelectTruck.Object.ActiveSelf = level is not null && !fits && !_ui.panelSuitableTrucks.Object.ActiveSelf;
        _ui.buttonStartRace.Object.ActiveSelf = fits;
        _ui.panelDifficulty?.Object.ActiveSelf = fits;
        _ui.localizedRequiredTier.Object.ActiveSelf = level is not null && !fits;
        if (level is null)
            return;

        var tier = level.RaceConfigServerData?.Tier ?? CarTierEnum.TIER_1;
        var neededTiers = TierConstants.GetLabel(TiersFor(tier));
        _ui.localizedSelectRankCar.SetParameter("TierLabel", neededTiers);
        _ui.localizedRequiredTier.SetParameter("RequiredTier", neededTiers);
        _ui.labelFuel.Text = $"{level.RaceConfigServerData?.Fuel ?? 0}";
        _ui.localizedTrackLength.Term = GetDistanceLocalizeTerm(level.RaceDistanceType);
        ShowDifficulty(level, tier).RunLogged();
    }

    protected virtual async Task ShowDifficulty(LevelModel level, CarTierEnum tier)
    {
        await level.CalculateCompetitorPoints(DestroyToken);
        // The player may look at another race by now.
        if (!this.Alive() || level != _shownLevel)
            return;
        difficulty = level.GetDifficulty(tier);
        _ui.panelDifficulty?.SetDifficulty(difficulty);
    }

    /// <summary>Asks before a race that is nearly lost already. True: the race may start.</summary>
    public async Task<bool> CheckDifficulty()
    {
        if (difficulty != Difficulty.Extreme || !Managers.Tutorial.IsFinished.CurrentValue)
            return true;
        var answer = await Managers.Dialogs.ShowExtremeDifficultyWindow(new Message
        {
            Header = "Difficulty/Extreme",
            Term = "Windows/StartRace/ConfirmExtremeRace/MessageText",
            Character = Characters.Type.Durir,
            AnswerPositive = Translation.Text("Windows/StartRace/ConfirmExtremeRace/Upgrades"),
            AnswerNegative = Translation.Text("Windows/StartRace/ConfirmExtremeRace/Back"),
        });
        if (answer == ExtremeDifficultyWindow.Answer.Upgrades)
            MenuEventHelper.ShowUpgrades();
        return answer == ExtremeDifficultyWindow.Answer.RaceAnyway;
    }

    public static string GetDistanceLocalizeTerm(RaceDistanceTypeEnum distance) => distance switch
    {
        RaceDistanceTypeEnum.EighthMile => "Windows/StartRace/DistanceEighthMile",
        RaceDistanceTypeEnum.QuarterMile => "Windows/StartRace/DistanceQuarterMile",
        RaceDistanceTypeEnum.HalfMile => "Windows/StartRace/DistanceHalfMile",
        _ => "Windows/StartRace/DistanceMile",
    } + (PlayerPreferencesSingleton.Instance.IsImperialSystem.Value ? "" : "Meters");
}
