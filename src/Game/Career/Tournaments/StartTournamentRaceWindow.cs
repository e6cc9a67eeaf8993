/*
 * Shows the tournament of the selected tier in one of four modes, which SwitchMode picks from the
 * model's flags and picks again when a bound value changes. Each mode sets pictures and texts
 * through SetScreenInfo and puts its subscriptions into _modeDisposables, which SwitchMode clears
 * before the next mode begins. The race mode also follows the selected truck and, once the player
 * has a result, replaces the picture with the standings. _StartRaceAction registers the player
 * where needed and then starts the race.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Server;
using Drayline.UI.Dialogs;
using Velmora.Engine.UI;
using Velmora.Helpers;

namespace Drayline.UI;

/// <summary>
/// The tournament of the selected tier. While it is raced: its rules and prizes, or the standings once the player has a result. Then the
/// wait for the results, and at last the way to the reward.
/// </summary>
public sealed class StartTournamentRaceWindow : StartRaceWindow
{
    public enum ScreenState
    {
        /// <summary>The standings have the place of the picture.</summary>
        Off,
        Info,
        Calculate,
        Reward,
    }

    /// <summary>More brands than this are all that the tier has.</summary>
    const int MostBrandsNamed = 4;

    UITimerValue _timer = null!;
    SceneObject _timerBlock = null!, _rivalBlock = null!, _rulesBlock = null!, _trailerRule = null!;
    SceneObject _backgroundInfo = null!, _backgroundCalculation = null!, _backgroundResults = null!;
    TournamentPlayersScrollView _tournamentPlayersScroll = null!;
    UIButton _takeRewardButton = null!, _faqButton = null!;
    RectTransform _imageBrandsContainer = null!, _prizes = null!;
    Localized _headline = null!, _localizedIntro = null!, _localizedTimerLabel = null!, _rivalLabel = null!;
    Text _rivalName = null!, _rivalTime = null!, _allowed = null!;

    /// <summary>What the present mode has bound.</summary>
    readonly CompositeDisposable _modeDisposables = [];

    TierTournamentModel _tournament = null!;
    bool _forceRefreshPlayers;

    public override string LocalizedName => "Windows/StartRace/Championship/Name";

    public ScreenState Screen { get; private set; }

    /// <summary>
    /// False while no truck is selected; otherwise the tournament's own rules decide.
    /// </summary>
    bool TierAndTruckMatch => Player.SelectedCarModel.CurrentValue?.CarInfo is { } truck && _tournament.Admits(truck);

    /// <summary>
    /// A registration alone is not enough: the id exists before the first race, while Time is still
    /// 0.
    /// </summary>
    bool HasResult => _tournament is { Id: not null, Time: > 0 };

    protected override void OnActivate()
    {
        // Assigned before the base call, so that overrides which run during activation find the
        // tournament of this tier.
        _tournament = Player.DailyTournamentsModel.GetCurrentTournament(Tier);
        base.OnActivate();
        _ui.labelFuel.Text = $"{_tournament.Fuel}";
        _ui.localizedSelectRankCar.SetParameter("TierLabel", TierConstants.GetLabel(Tier));
        _ui.localizedRequiredTier.SetParameter("RequiredTier", TierConstants.GetLabel(Tier));
        _forceRefreshPlayers = true;
        OnClick(_faqButton, static () => HelpshiftComponent.Instance.onShowSingleFAQ(HelpshiftQuestionIds.StartTournamentWindowPublishId));
        OnClick(_takeRewardButton, () => MainEventsHelper.ToTournamentRewarding(_tournament.Tier));

        // Whatever has changed, the mode follows from the tournament as it is now.
        Bind(_tournament.IsUpdated, _ => SwitchMode());
        // The selector gives a tuple, which is compared member by member, so a change in one of
        // the three flags is enough to switch the mode.
        Bind(Observable.EveryValueChanged(_tournament, static tournament => (tournament.IsRewardWaiting, tournament.IsCooldown.CurrentValue, tournament.IsPrizeTaken)), _ => SwitchMode());
    }

    protected override void OnDeactivate()
    {
        // Clear leaves the container usable for the next opening. After Dispose, as in OnDestroy,
        // whatever is added would be disposed at once.
        _modeDisposables.Clear();
        base.OnDeactivate();
    }

    protected override void OnDestroy()
    {
        _modeDisposables.Dispose();
        base.OnDestroy();
    }

    protected override void _SelectSuitableTrucks()
    {
        _ui.panelSuitableTrucks.Show(_tournament.Tier, _tournament.Brands, _tournament.TrucksKeys);
        // Stays disabled while the panel is open; OnSelectedCarChanged enables it again once the
        // panel is hidden.
        _ui.buttonSelectTruck.Interactable = false;
    }

    protected override async Task _StartRaceAction()
    {
        // A tournament without an id is one the player has not entered, so registration comes
        // first, and its failure ends the start.
        if (_tournament.IsCooldown.CurrentValue || (_tournament.Id is null && !await RegisterOnRace()))
            return;
        // Registration waits for the server. Meanwhile the window may have closed or the cooldown
        // begun, so both are checked again.
        if (!this.Alive() || !IsShowing || _tournament.IsCooldown.CurrentValue)
            return;
        // With another version no race starts. The question's negative answer is the Info button,
        // which opens the help page.
        if (_tournament.IsMatchVersion)
        {
            var level = _tournament.GetLevelModel();
            Player.SelectedLevelModel.Value = level;
            MainEventsHelper.ToGame(level);
        }
        else if (!await Managers.Dialogs.ShowCharacterQuestionWindow(
            new ErrorMessage("Windows/MessageBox/Tournament/NotMatchAppVersion") { AnswerPositive = LocalizationTerms.OK, AnswerNegative = LocalizationTerms.Buttons.Info }))
            HelpshiftComponent.Instance.onShowSingleFAQ(HelpshiftQuestionIds.TournamentWrongVersionPublishId);
    }

    void SwitchMode()
    {
        // Must come first, or the timer of the former mode would go on writing to _timer beside
        // the new one.
        _modeDisposables.Clear();
        ShowRules();
        _ui.panelSuitableTrucks.Hide();
        // Hidden for all modes; only the race mode brings them back, through OnSelectedCarChanged.
        _ui.buttonStartRace.Object.ActiveSelf = _ui.buttonSelectTruck.Object.ActiveSelf = _ui.localizedRequiredTier.Object.ActiveSelf = false;
        _takeRewardButton.Object.ActiveSelf = _tournament.IsRewardWaiting;
        _timerBlock.ActiveSelf = true;
        // The order of the tests decides: a waiting reward goes before the cooldown, and the
        // cooldown before a prize already taken. A taken prize counts only without a registration;
        // with both flags true the player gets the race mode.
        if (_tournament.IsRewardWaiting)
            ModeViewResultsAndGetReward();
        else if (_tournament.IsCooldown.CurrentValue)
            ModeCalculationResultTournament();
        else if (_tournament is { IsPrizeTaken: true, IsRegisteredInTournament: false })
            ModeWaitForNextTournament();
        else
            ModeNewOrContinueTournament();
    }

    void ModeWaitForNextTournament()
    {
        // Has to run before the next assignment, since it writes the same headline and intro that
        // this mode replaces.
        SetScreenInfo(ScreenState.Info);
        (_headline.Term, _localizedIntro.Term) = ("Labels/PrizeTaken", "Windows/StartRace/Championship/RewardedMessage");
        _tournament.ServerTimerFinish.Subscribe(_timer.SetSeconds).AddTo(_modeDisposables);
    }

    void ModeViewResultsAndGetReward()
    {
        SetScreenInfo(ScreenState.Reward);
        _tournament.ServerTimerExpireFinish.Subscribe(seconds =>
        {
            // The countdown to the loss of the reward stays hidden until the warning time is
            // reached.
            _timerBlock.ActiveSelf = seconds <= TournamentTexts.RewardWarningSeconds;
            _timer.SetSeconds(seconds);
        }).AddTo(_modeDisposables);
    }

    void ModeCalculationResultTournament()
    {
        SetScreenInfo(ScreenState.Calculate);
        _tournament.ServerTimerFinish.Subscribe(_timer.SetSeconds).AddTo(_modeDisposables);
    }

    void ModeNewOrContinueTournament()
    {
        // The picture stays if there is no result or the fetch fails; PrepareAndShowPlayers
        // replaces it only when the standings are ready.
        SetScreenInfo(ScreenState.Info);
        // Counts to the start of the cooldown, whereas the calculation and waiting modes count
        // ServerTimerFinish.
        _tournament.ServerCooldownTimerFinish.Subscribe(_timer.SetSeconds).AddTo(_modeDisposables);
        // Subscribing delivers the present truck at once, and this sets the buttons that
        // SwitchMode has just hidden.
        Player.SelectedCarModel.Subscribe(_ => OnSelectedCarChanged()).AddTo(_modeDisposables);
        if (HasResult)
            PrepareAndShowPlayers().RunLogged();
    }

    /// <summary>
    /// Each state but Off shows its own picture. Off shows the standings and the rival instead and
    /// shares the texts of Info.
    /// </summary>
    void SetScreenInfo(ScreenState state)
    {
        Screen = state;
        _headline.Term = "Labels/FirstRace";
        (_localizedIntro.Term, _localizedTimerLabel.Term) = state switch
        {
            ScreenState.Calculate => ("Windows/StartRace/Championship/CalculationMessage", "Windows/StartRace/Championship/CalculationResult"),
            ScreenState.Reward => ("Windows/StartRace/Championship/RewardMessage", "Windows/StartRace/Championship/TitleFinish"),
            _ => ("Windows/StartRace/Championship/InfoMessage", "Windows/Halloween2020Popup/EndsIn"),
        };
        _backgroundInfo.ActiveSelf = state == ScreenState.Info;
        _backgroundCalculation.ActiveSelf = state == ScreenState.Calculate;
        _backgroundResults.ActiveSelf = state == ScreenState.Reward;
        _tournamentPlayersScroll.Object.ActiveSelf = _rivalBlock.ActiveSelf = state == ScreenState.Off;
    }

    void ShowRules()
    {
        var (brands, keys) = (_tournament.Brands, _tournament.TrucksKeys);
        var trucks = ConfigManager.Config.Cars.Values.Where(_tournament.Admits).ToList();
        // Truck keys go before brands. With keys the trucks' visible names are listed; without
        // keys, 4 brands are named one by one and 5 become AllTrucks.
        var isOpenToAll = keys.Count == 0 && brands.Count > MostBrandsNamed;
        _allowed.Text = isOpenToAll
            ? Translation.Text("Labels/AllTrucks")
            : Translation.Text("Labels/Allowed", string.Join(", ", trucks.Select(truck => keys.Count > 0 ? truck.VisibleName : truck.Brand).Distinct()));
        _ui.localizedTrackLength.Term = GetDistanceLocalizeTerm(RaceDistanceHelper.Calculate(_tournament.Distance));
        _trailerRule.ActiveSelf = _tournament.Trailers.Count > 0;
        // A Distance of 0 hides the whole block of rules.
        _rulesBlock.ActiveSelf = _tournament.Distance > 0;
        CollectionInstantiator.Update<Image, Sprite>(
            _imageBrandsContainer, TournamentBrands.Logos(_tournament).Take(MostBrandsNamed + 1), static (image, logo) => image.Sprite = logo);
        // Carries the end of one bracket over as the start of the next: Positions 1, 3 and 10 give
        // the starts 0, 1 and 3. This needs Rewards in rising order and the views updated in that
        // order.
        var firstPlace = 0;
        CollectionInstantiator.Update<TournamentGroupRewardPlayers, DailyTournamentsReward>(_prizes, _tournament.Rewards, (view, bracket) =>
        {
            view.SetRewardsGroup(firstPlace, bracket);
            firstPlace = bracket.Position;
        });
    }

    void OnSelectedCarChanged()
    {
        var fits = TierAndTruckMatch;
        _ui.buttonStartRace.Object.ActiveSelf = fits;
        _ui.buttonSelectTruck.Object.ActiveSelf = !fits;
        // Depends on the tier alone. A truck of the right tier that is not admitted brings up the
        // select button without this hint; with no truck selected, both appear.
        _ui.localizedRequiredTier.Object.ActiveSelf = Player.SelectedCarModel.CurrentValue?.Tier != _tournament.Tier;
        if (fits)
            _ui.panelSuitableTrucks.Hide();
        // Read after the panel may have been hidden above, so a fitting choice enables the button
        // again.
        _ui.buttonSelectTruck.Interactable = !_ui.panelSuitableTrucks.Object.ActiveSelf;
    }

    /// <summary>They are fetched once each time the window opens.</summary>
    async Task PrepareAndShowPlayers()
    {
        if (_forceRefreshPlayers || !_tournament.HasPlayers)
        {
            // Lowered before the await, so that a mode switch during the fetch does not force a
            // second one.
            _forceRefreshPlayers = false;
            if (!await _tournament.FetchPlayers())
                return;
        }
        // During the fetch the window may have closed or the mode changed, and the standings must
        // not cover the calculation or reward screen.
        if (!this.Alive() || !IsShowing || Screen is ScreenState.Calculate or ScreenState.Reward || !HasResult)
            return;
        var self = Managers.Profiles.Current?.ID;
        var rival = _tournament.GetOpponent(self);
        SetScreenInfo(ScreenState.Off);
        _tournamentPlayersScroll.SetPlayersData(_tournament.Rewards, _tournament.PlayersOrdered, self);
        // SetScreenInfo has just shown the block with the standings, so this line must follow it
        // to hide the block when there is no rival.
        _rivalBlock.ActiveSelf = rival is not null;
        if (rival is null)
            return;
        // An opponent with the player's own id means that nobody is ahead.
        _rivalLabel.Term = rival.UserID == self ? "Labels/YouLead" : "Labels/NextRival";
        (_rivalName.Text, _rivalTime.Text) = (TournamentTexts.OtherNickname(rival.Nickname), TournamentTexts.Time(rival.Time));
    }

    /// <summary>A failure has been told to the player.</summary>
    async Task<bool> RegisterOnRace()
    {
        if (!Managers.Tutorial.IsFinished.CurrentValue)
            return false;
        using var blocker = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
        // Success takes a true answer and an id on the model. The players are then fetched under
        // the same blocker, and a failed fetch makes the registration count as failed too.
        if (await Backend.DailyTournamentRegister((int)_tournament.Tier).SuppressThrow() && _tournament.Id is not null)
            return await _tournament.FetchPlayers();
        Logger.LogWarning("RegisterOnRace for tournament tier: {0} failed", _tournament.Tier);
        return false;
    }
}
