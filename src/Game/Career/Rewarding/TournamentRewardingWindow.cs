/*
 * Walks a finished tournament through three scenes, kept in CurrentState and switched by Show.
 * Activation picks the tournament, fills the winners' plates, starts on the podium and follows the
 * expiry timer. NextStep leads on to the standings, TakeReward claims and opens the prize, and the
 * last podium leads to the main menu. The expiry subscription is held in _expiry, apart from the
 * other bindings, because a claim must stop it and a failed claim must start it again. TierToOpen
 * has to be set before activation, as deactivation resets it.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Server;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A finished tournament: first the podium, then the standings with the player's reward, then the podium once more.</summary>
public sealed class TournamentRewardingWindow : Window
{
    public enum State
    {
        None,
        Scene1_3D,
        Scene2_Score,
        Scene3_3D,
    }

    /// <summary>With so few seconds left to take the reward, the podium makes way for it.</summary>
    const int HurrySeconds = 59;

    UIButton _nextStep = null!, _toGarage = null!, _takeRewardButton = null!, _buttonTournamentInfo = null!;
    List<TournamentFinishPlayerPanel> _spotPlayerElements = [];
    SceneObject _podium = null!, _scoreTable = null!, _timerBlock = null!, _yourPositionBlock = null!;
    TournamentPlayersScrollView _tournamentPlayersScroll = null!;
    UITimerValue _timer = null!;
    Localized _tierParam = null!, _yourPositionParam = null!;
    Text _yourPlace = null!, _yourReward = null!;
    Image _yourCup = null!;
    /// <summary>
    /// Assigning Disposable ends the subscription held before, so at most one expiry timer is
    /// followed.
    /// </summary>
    readonly SerialDisposable _expiry = new();
    TierTournamentModel _tournament = null!;
    /// <summary>
    /// The id at opening. The model can take on another id while the window is open, and the claim
    /// must still name this one.
    /// </summary>
    string _tournamentId = "";

    /// <summary>None stands for the first of which the player has not been told.</summary>
    public CarTierEnum TierToOpen { get; set; }

    public State CurrentState { get; private set; }

    public override SoundsEnum ShowSound => SoundsEnum.RaceFinishWin;

    static string? Self => Managers.Profiles.Current?.ID;

    protected override void OnActivate()
    {
        base.OnActivate();
        var tournaments = Managers.Player.DailyTournamentsModel;
        var finished = TierToOpen == CarTierEnum.UNKNOWN ? tournaments.GetNotShownFinishedTournament() : tournaments.GetFinishedTournament(TierToOpen);
        _timerBlock.ActiveSelf = false;
        if (finished is null)
        {
            Leave("tierTournamentModel is default");
            return;
        }
        (_tournament, _tournamentId) = (finished, finished.Id!);
        _tierParam.SetParameter("TierLabel", $"{(int)finished.Tier}");
        ShowWinners();
        Show(State.Scene1_3D);
        PodiumCameraManager.Instance?.Sweep();
        OnClick(_nextStep, NextStep);
        OnClick(_toGarage, NextStep);
        OnClick(_takeRewardButton, TakeReward);
        OnClick(_buttonTournamentInfo, static () => HelpshiftComponent.Instance.onShowSingleFAQ(HelpshiftQuestionIds.StartTournamentWindowPublishId));
        FollowExpiry();
    }

    protected override void OnDeactivate()
    {
        _expiry.Disposable = null;
        (TierToOpen, CurrentState) = (CarTierEnum.UNKNOWN, State.None);
        base.OnDeactivate();
    }

    protected override void OnDestroy()
    {
        _expiry.Dispose();
        base.OnDestroy();
    }

    /// <summary>
    /// On a podium the key acts as the next step, on the standings as the claim. While a claim runs
    /// its button is disabled, and the key returns false.
    /// </summary>
    public override bool OnBackKey()
    {
        if (CurrentState != State.Scene2_Score)
            NextStep();
        else if (_takeRewardButton.Interactable)
            TakeReward().RunLogged();
        else
            return false;
        return true;
    }

    void Show(State state)
    {
        CurrentState = state;
        _podium.ActiveSelf = state is State.Scene1_3D or State.Scene3_3D;
        _scoreTable.ActiveSelf = state == State.Scene2_Score;
        _nextStep.Object.ActiveSelf = state == State.Scene1_3D;
        _toGarage.Object.ActiveSelf = state == State.Scene3_3D;
    }

    void ShowWinners()
    {
        for (var place = 0; place < _spotPlayerElements.Count; place++)
        {
            // A place without a player hides its plate: with two players, place 2 gives null.
            var winner = _tournament.PlayersOrdered.ElementAtOrDefault(place);
            _spotPlayerElements[place].Object.ActiveSelf = winner is not null;
            if (winner is not null)
                ActivateDisposables.Add(_spotPlayerElements[place].Show(winner, place, winner.UserID == Self));
        }
        var own = _tournament.PlaceOf(Self);
        _yourPositionBlock.ActiveSelf = own is not null;
        _yourPositionParam.SetParameter("position", $"{own + 1}");
        _yourPlace.Text = own is null ? "" : Translation.Text("Labels/PlaceNumber", own + 1);
        // The first bracket whose Position lies above the place counts: with Positions 1, 3 and
        // 10, place 3 falls into the third. A null place compares false with every bracket, which
        // leaves the text empty.
        _yourReward.Text = _tournament.Rewards.FirstOrDefault(bracket => own < bracket.Position) is { } prize ? TournamentTexts.Reward(prize.Reward) : "";
        _yourCup.Sprite = Platform.Ui.FindSprite(own switch { 0 => "cup_gold", 1 => "cup_silver", 2 => "cup_bronze", _ => "gift_medium" });
    }

    void FollowExpiry() => _expiry.Disposable = _tournament.ServerTimerExpireFinish.Subscribe(seconds =>
    {
        _timerBlock.ActiveSelf = seconds <= TournamentTexts.RewardWarningSeconds;
        _timer.SetSeconds(seconds);
        // Below one second, or under another id, the claim is no longer open and the window
        // leaves. From 59 seconds down to 1 only the first podium is skipped; the other scenes
        // stay.
        if (seconds < 1 || _tournament.Id != _tournamentId)
            Leave("tierTournamentModel is expired");
        else if (seconds <= HurrySeconds && CurrentState == State.Scene1_3D)
            NextStep();
    });

    void NextStep()
    {
        // Serves both step buttons and the back key. In None and Scene2_Score it does nothing, so
        // a late call cannot skip the claim.
        if (CurrentState == State.Scene1_3D)
            ModeViewResultsAndGetReward().RunLogged();
        else if (CurrentState == State.Scene3_3D)
            MainEventsHelper.ToMainMenu();
    }

    async Task ModeViewResultsAndGetReward()
    {
        Show(State.Scene2_Score);
        // A successful claim leaves the button disabled, so it has to be enabled again for the
        // next tournament.
        _takeRewardButton.Interactable = true;
        _tournamentPlayersScroll.SetPlayersData(_tournament.Rewards, _tournament.PlayersOrdered, Self);

        // They did not come while the podium was loaded.
        if (_tournament.HasPlayers || !await _tournament.FetchPlayers() || !this.Alive() || !IsShowing)
            return;
        // Reached only if the players were missing, the fetch succeeded and the window still
        // shows. Table, plates and trucks were built from the empty list and are built again.
        _tournamentPlayersScroll.SetPlayersData(_tournament.Rewards, _tournament.PlayersOrdered, Self);
        ShowWinners();
        await (TournamentSceneController.Instance?.ShowWinners(_tournament) ?? Task.CompletedTask);
    }

    async Task TakeReward()
    {
        // Disabled until the answer comes, so that neither the button nor the back key sends a
        // second claim.
        _takeRewardButton.Interactable = false;

        // With the reward the entry ends, which must not look like its expiry.
        _expiry.Disposable = null;
        ProfileAndChestContainsResponse? response;
        using (GlobalWindowBlockerDisposable.SetBlockerWithWaiter())
            response = (await Backend.TournamentGetRewards(_tournamentId).SuppressThrow()).Value;
        // The window may have been closed or destroyed during the request, and its elements must
        // not be touched then.
        if (!this.Alive() || !IsShowing)
            return;
        if (response is null)
        {
            // Without a response the claim counts as failed: button and expiry timer come back,
            // and the player can try again.
            _takeRewardButton.Interactable = true;
            FollowExpiry();
            return;
        }
        _timerBlock.ActiveSelf = false;
        // Awaited, so that the last podium appears only after the rewards have been opened.
        // goToMainMenu is false because that podium itself leads to the menu.
        await new RewardOpener(_manager).Open(response.Contains ?? new(), showHomeMenu: false, goToMainMenu: false, changeClientModel: false, selectNewTruck: true)
            .SuppressThrow();
        if (this.Alive() && IsShowing)
            Show(State.Scene3_3D);
    }

    void Leave(string why)
    {
        Logger.LogWarning(why);
        // None hides both scenes and both step buttons, and makes NextStep do nothing while the
        // menu is on its way.
        Show(State.None);
        MainEventsHelper.ToMainMenu();
    }
}
