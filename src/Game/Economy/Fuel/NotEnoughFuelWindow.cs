/*
 * Offers a refill of the tank for gold or for a watched video, with countdowns to the next free
 * fuel and the next video. OnActivate fills in the prices from the configuration and binds the
 * buttons, while OfferVideo keeps the video button in step with the clock, the ad and the tank.
 * Both ways of paying end in Refuel, which sends the request, judges it by the fuel before and
 * after, presents the gain and closes the window through Exit.
 */
using AWS;
using Drayline.Ads;
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Profiles;
using Drayline.Server;
using Drayline.UI.Dialogs;
using Helpers;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>Fuel for gold or for a video, and how long it takes by itself.</summary>
public sealed class NotEnoughFuelWindow : Window
{
    /// <summary>With so much in the tank no video is offered.</summary>
    const int TooFullForVideo = 9;

    UIButton _buttonRefuelForGold = null!, _buttonRefuelFromAd = null!, _buttonWithTimer = null!, _closeButton = null!;
    UITimerValue _timerAdAvailability = null!, _timerNextFuel = null!;
    Localized _title = null!, _labelParamsRefuelForGoldRibbon = null!;
    Localized _labelParamsRefuelFromAdRibbon = null!, _labelParamsRefuelFromAdDescription = null!;

    static FuelConfigServerData Rules => ConfigManager.FuelConfig;
    /// <summary>
    /// Read afresh from the profile at each use, which lets Refuel compare the amounts around its
    /// request. Without a profile it is 0.
    /// </summary>
    static int Fuel => Managers.Profiles.Current?.Fuel.Count ?? 0;

    /// <summary>The window was opened by a state that is to be left with it. Set after showing the window.</summary>
    public bool UseReturnToPreviousState { get; set; }

    /// <summary>Whether a video would bring fuel now.</summary>
    public static bool IsAvailable(TimeSpan untilNextVideo, bool isVideoReady, int fuel) =>
        isVideoReady && untilNextVideo <= TimeSpan.Zero && fuel < TooFullForVideo;

    protected override void OnActivate()
    {
        base.OnActivate();
        // Each activation puts this back to true, so a value set before the window is shown would
        // be lost.
        UseReturnToPreviousState = true;
        _buttonRefuelForGold.Text = $"{Rules.FuelRefuelGoldCost}";
        _labelParamsRefuelForGoldRibbon.SetParameter("FuelCount", $"{Rules.FuelMax}");
        _labelParamsRefuelFromAdRibbon.SetParameter("FuelCount", $"{Rules.FuelRefuelAdsCount}");
        _labelParamsRefuelFromAdDescription.SetParameter("AdRefuel", $"{Rules.FuelRefuelAdsCount}");

        OnClick(_buttonRefuelForGold, RefuelForGold);
        OnClick(_buttonRefuelFromAd, () =>
            AdHelper.ShowWithBlocker(AdHandler.ShowRefillFuelAd, _ => Refuel(Backend.RefillFuelForAd).RunLogged()));
        OnClick(_closeButton, () => Exit());

        var player = Managers.Player;
        // The plus in the top bar opens the window at any time.
        Bind(player.Fuel, fuel => _title.Term = fuel > 0 ? "Labels/FuelTitle" : "Labels/OutOfFuel");
        Bind(player.SecondsToNextFuel, _timerNextFuel.SetSeconds);
        OfferVideo();
    }

    /// <summary>
    /// Shows one of two buttons: the one with the timer while there is time left, else the video
    /// button, which can be pressed only if IsAvailable agrees. With no time left and an ad ready,
    /// 8 fuel enables it, while 9 leaves it visible but dead.
    /// </summary>
    void OfferVideo()
    {
        var isReady = AdHelper.GetAdReadyReactive().AddTo(ActivateDisposables);
        var countDown = new SerialDisposable().AddTo(ActivateDisposables);
        Managers.Player.SecondsToNextFuelAdAvailable
            .Select(stamp =>
            {
                var left = Services.ClientServerTimer.GetReactiveDelta(stamp);
                // A new stamp brings a new countdown. Putting it here disposes the one before, and
                // the last one goes with ActivateDisposables.
                countDown.Disposable = left;
                return (Observable<TimeSpan>)left;
            })
            .Switch()
            .CombineLatest(isReady, Managers.Player.Fuel, static (left, isReady, fuel) => (left, isOffered: IsAvailable(left, isReady, fuel)))
            .Subscribe(video =>
            {
                var isWaiting = video.left > TimeSpan.Zero;
                _buttonWithTimer.Object.ActiveSelf = isWaiting;
                _buttonRefuelFromAd.Object.ActiveSelf = !isWaiting;
                _buttonRefuelFromAd.Interactable = video.isOffered;
                _timerAdAvailability.Set(video.left);
            }).AddTo(ActivateDisposables);

        _buttonWithTimer.Interactable = false;
        AdHelper.ExplainWhileDead(_buttonWithTimer).AddTo(ActivateDisposables);
        // The fuel alone decides which reason is given: below 9 it must be the ad, from 9 on it is
        // the full tank.
        _buttonRefuelFromAd.ExplainWhileDead(static () => Fuel < TooFullForVideo
            ? Translation.Text("Windows/NotEnoughFuel/AdUnavailable")
            : Translation.Text("Windows/NotEnoughFuel/TooFull", TooFullForVideo)).AddTo(ActivateDisposables);
    }

    public override bool OnBackKey()
    {
        Exit();
        return true;
    }

    void Exit()
    {
        // Refuel and RefuelForGold come here after awaits, during which the window may have been
        // closed. Without this check the state would then be left a second time.
        if (!IsShowing)
            return;
        if (UseReturnToPreviousState)
            CommonEventsHelper.ReturnToPreviousState();
        else
            _manager.Hide(this);
    }

    async Task RefuelForGold()
    {
        if (!await Managers.Dialogs.ShowCharacterQuestionWindow(new ConfirmBuyMessage(Rules.FuelRefuelGoldCost), WindowPriority.Dialogs))
            return;
        UISounds.Play(SoundsEnum.ClickBuy);
        var missing = Managers.Currency.NotEnoughGoldToRefuel(Rules);
        if (missing > 0)
        {
            await Managers.Store.ShowNotEnoughWindowAsync(forGold: true, missing);
            // Asked again because the player may have got gold in the store window. If it is still
            // too little, the window closes and no request is sent.
            if (Managers.Currency.NotEnoughGoldToRefuel(Rules) > 0)
            {
                Exit();
                return;
            }
        }
        await Refuel(Backend.RefuelForGold);
    }

    async Task Refuel(Func<Task> ask)
    {
        // Taken before the request, since the reward is the difference: a tank that goes from 3 to
        // 10 presents 7 fuel.
        var before = Fuel;
        // The bar counts up when the fuel flies there.
        var topPanel = _manager.GetWindow<TopPanel>();
        // Has to come before the request, whose answer changes the profile.
        topPanel.SetIgnoreNextProfileChange();
        bool isFilled;
        using (GlobalWindowBlockerDisposable.SetBlockerWithWaiter())
            isFilled = await ask().SuppressThrow();
        // Without a gain no fuel will fly to the bar, so the change it was told to ignore is
        // played here.
        if (!isFilled || Fuel <= before)
            topPanel.PlayProfileChangedAnimation();
        // An answer that succeeds without raising the fuel means that client and server disagree,
        // and is handled as a desync. After a failed request neither branch runs and the window
        // just closes.
        if (isFilled && Fuel <= before)
            await Backend.BackendDelegates.HandleException(new BackendDesyncException(), Managers.Profiles.CancellationToken);
        else if (isFilled)
            await new RewardOpener(_manager).Open(new ChestContains { Fuel = Fuel - before }, false, false, true, true);
        Exit();
    }
}
