/*
 * Presents the festival's next race, its timer and its prizes. The model arrives through Inject,
 * OnActivate binds to it, and ShowRace redraws the window through the binding to CanRace. The
 * start button only opens the panel of truck kinds; a click on a kind there starts the race
 * through the player's festival model.
 */
using Drayline.MVVM.Models.FestivalEvent;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The festival's next race and its prizes. The start button lets the player choose a kind of truck, and that starts the race.</summary>
public sealed class StartZorereRadu2021RaceWindow : StartRaceWindow
{
    UITimerValue _festFinishTimer = null!;
    RectTransform _parentOfRewardViews = null!;
    ZorereRaduTrucksSelectionView _panelTruckSelect = null!;
    UIButton _buttonInfo = null!;
    SceneObject _buttonRaceUnavailable = null!;
    Localized _whyUnavailable = null!;
    IZorereRaduModel _model = null!;

    public override string LocalizedName => "Windows/StartRace/ZorereRadu/Title";

    public override string LocalizationTermRaceIntro => "Windows/StartRace/ZorereRadu/Intro";

    /// <summary>
    /// Must be called before the window is activated; OnActivate uses the model without a null
    /// check.
    /// </summary>
    public void Inject(IZorereRaduModel model) => _model = model;

    protected override void OnActivate()
    {
        base.OnActivate();
        _ui.buttonSelectTruck.Object.ActiveSelf = _ui.localizedRequiredTier.Object.ActiveSelf = false;
        _ui.labelFuel.Text = $"{_model.RaceCost}";
        OnClick(_buttonInfo, static () => HelpshiftComponent.Instance.onShowSingleFAQ(HelpshiftQuestionIds.ZorereRaduPublishId));
        // Tells the timer which end to count to: the start while the festival is still coming,
        // otherwise the finish.
        var isComing = _model.State.Select(static state => state == EventState.Comming);
        _festFinishTimer.FollowEvent(isComing, _model.StartAfter, _model.FinishAfter).AddTo(ActivateDisposables);
        Bind(_model.CanRace, ShowRace);
    }

    /// <summary>
    /// With the truck panel open, the first press closes it and counts as handled; the next one
    /// goes to the base window.
    /// </summary>
    public override bool OnBackKey()
    {
        if (!_panelTruckSelect.Object.ActiveSelf)
            return base.OnBackKey();
        _panelTruckSelect.Object.ActiveSelf = false;
        return true;
    }

    /// <summary>
    /// Completes at once, without a race having started, since the player still has to choose a
    /// kind.
    /// </summary>
    protected override Task _StartRaceAction()
    {
        _panelTruckSelect.Object.ActiveSelf = true;
        return Task.CompletedTask;
    }

    void ShowRace(bool canRace)
    {
        // A choice left open is closed whenever the availability changes.
        _panelTruckSelect.Object.ActiveSelf = false;
        _ui.buttonStartRace.Object.ActiveSelf = canRace;
        _buttonRaceUnavailable.ActiveSelf = !canRace;
        // Any state other than Comming reads as over, which matters only while the unavailable
        // button is visible.
        _whyUnavailable.Term = _model.State.CurrentValue == EventState.Comming ? "Labels/ComingSoon" : "Labels/EventOver";
        _ui.localizedTrackLength.Term = GetDistanceLocalizeTerm(_model.RaceDistance);
        _ui.panelReward?.SetReward(_model.RaceCashReward);
        _ui.panelDifficulty?.SetDifficulty(difficulty = _model.RaceDifficulty);
        // The first unfinished prize in list order is highlighted; once all are completed this is
        // null and none is.
        var next = _model.GuaranteedPrizes.FirstOrDefault(static prize => !prize.Completed);
        CollectionInstantiator.Update<FestRewardView, GuaranteedPrize>(
            _parentOfRewardViews, _model.GuaranteedPrizes.Where(static prize => prize.Reward.Count > 0), (view, prize) => view.UpdateContent(prize, prize == next));
    }
}
