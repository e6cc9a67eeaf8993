/*
 * Fills the home screen with the player's data, opens other screens from its buttons and animates
 * its own panels. OnActivate slides the panels in, then binds badges, visibility and clicks so
 * that they follow later changes. On the way out, ShowTruckInspectionEvent only raises
 * _eventTriggered; HideAsync reads that flag to choose between sliding away first and hiding at
 * once. Move makes both directions, which share _bottomPanelPlace and _movement. During the
 * tutorial, UpdateButtonsState locks buttons by the current step.
 */
using System.Globalization;
using System.Numerics;
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Events;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.UI.Transitions;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>
/// The home screen: the selected truck and the ways to everything else. It is its own way out, too: when the player goes close to
/// the truck, the panels slide away.
/// </summary>
public sealed class MainWindow : Window, IWindowHideTransitionAsync
{
    /// <summary>Seconds.</summary>
    const float AnimationTime = 0.25f;

    /// <summary>How far the lower panel slides, in units of the canvas.</summary>
    const float Slide = 300;

    UIButtonWithNotifications _buttonGarageCollection = null!, _buttonInventory = null!, _buttonDailyReward = null!, _buttonMail = null!;
    UIButton _buttonTrucksStore = null!, _buttonPaints = null!, _buttonRace = null!;
    UIMainMenuUpgradeButton _buttonUpgrades = null!;
    UIMainMenuChallengesButton _buttonChallenge = null!;
    UIMainMenuRareItemsButton _buttonChests = null!;
    UIMainMenuGoldSafeButton _buttonGoldSafe = null!;
    UITruckCard _truckCard = null!;
    UIButton _rouletteButton = null!, _buttonFest = null!;
    Localized _garageNameParams = null!;
    RectTransform _bottomPanel = null!;
    CanvasGroup _rightButtons = null!, _leftButtons = null!, _truckCardCanvasGroup = null!;
    /// <summary>
    /// The panel's resting height, read by the first Move before that shifts it; null until then.
    /// </summary>
    float? _bottomPanelPlace;
    /// <summary>
    /// Raised by the inspection event and used up by the next HideAsync, so it counts for one hide
    /// only.
    /// </summary>
    bool _eventTriggered;
    Tween? _movement;

    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;
    public override bool DisableMultiTouchOnShow => false;

    // For the hints that point at them, and for rewards that fly there.
    public UIButton ButtonGarageCollection => _buttonGarageCollection;
    public UIButton ButtonTrucksStore => _buttonTrucksStore;
    public UIButton ButtonUpgrades => _buttonUpgrades;
    /// <summary>Nothing in the game uses it today.</summary>
    public UIButton ButtonPaints => _buttonPaints;
    public UIButton ButtonRace => _buttonRace;
    /// <summary>Nothing in the game uses it today.</summary>
    public UIButton RouletteButton => _rouletteButton;
    /// <summary>Nothing in the game uses it today.</summary>
    public UIButton ButtonFest => _buttonFest;
    public UIButton ButtonInventory => _buttonInventory;
    /// <summary>Nothing in the game uses it today.</summary>
    public UIButton ButtonChallenge => _buttonChallenge;
    public UIButton ButtonDailyReward => _buttonDailyReward;
    /// <summary>Nothing in the game uses it today.</summary>
    public UIButton ButtonMail => _buttonMail;
    public UIButton ButtonChests => _buttonChests;
    /// <summary>Nothing in the game uses it today.</summary>
    public UIButton ButtonGoldSafe => _buttonGoldSafe;

    static PlayerPreferencesSingleton Preferences => PlayerPreferencesSingleton.Instance;

    protected override void OnActivate()
    {
        base.OnActivate();
        var player = Managers.Player;
        // Completing the hiding movement at once puts the panels at their hidden end, so that the
        // next call has somewhere to slide in from. After a hide without a slide they would
        // otherwise stand in place already and nothing would move.
        Move(isShown: false).Complete();
        Move(isShown: true);
        EventSystem<ShowTruckInspectionEvent>.Subscribe(OnShowTruckInspection);
        // Index counts from 0 and the label from 1: index 2 reads 3, and no garage reads 1.
        player.SelectedGarageModel.Subscribe(garage => _garageNameParams.SetParameter(
            "GarageNumber", ((garage?.Index ?? 0) + 1).ToString(CultureInfo.InvariantCulture))).AddTo(ActivateDisposables);

        HelpshiftComponent.Instance.KeepCheckingNotificationCount().AddTo(ActivateDisposables);
        OnClick(_buttonGarageCollection, MenuEventHelper.ShowTruckSelection);
        OnClick(_buttonTrucksStore, MainEventsHelper.ToStore);
        OnClick(_buttonUpgrades, MenuEventHelper.ShowUpgrades);
        OnClick(_buttonRace, MenuEventHelper.RaceSelection);
        OnClick(_buttonPaints, MenuEventHelper.ShowPaints);
        OnClick(_buttonInventory, MenuEventHelper.ShowInventory);
        OnClick(_buttonChallenge, MenuEventHelper.ShowChallenge);
        OnClick(_buttonDailyReward, MenuEventHelper.ShowDailyRewardWindow);
        OnClick(_buttonMail, static () => MenuEventHelper.ShowMailWindow());
        OnClick(_buttonChests, () =>
        {
            // Who reads "free now" looks for the chest, not for an offer.
            if (player.SecondsToNextFreeChest.CurrentValue < 1)
                MenuEventHelper.ShowShopChestTab();
            else
                MenuEventHelper.ShowShop();
        });
        OnClick(_buttonGoldSafe, MenuEventHelper.ShowGoldSafe);
        // Both must hold: an active safe stays hidden until the tutorial is finished.
        Bind(player.SafeModel.IsActive.CombineLatest(Managers.Tutorial.IsFinished, static (isActive, isTaught) => isActive && isTaught),
            isShown => _buttonGoldSafe.Object.ActiveSelf = isShown);

        // The count of new items is only the signal. The number is the sum over the inventory, so
        // two parts with 3 and 1 new show 4.
        Preferences.NewItems.ObserveCount.Subscribe(_ => _buttonInventory.NotificationCounter.Count =
            player.InventoryItemModels.Sum(static part => part.AmountOfNew)).AddTo(ActivateDisposables);
        // The badge is 1 whatever the number of garages, from the second one on until
        // NotifiedOfSecondGarage is set.
        player.Garages.ObserveCount.CombineLatest(Preferences.NotifiedOfSecondGarage, static (garages, isKnown) => garages > 1 && !isKnown)
            .Subscribe(isNew => _buttonGarageCollection.NotificationCounter.Count = isNew ? 1 : 0).AddTo(ActivateDisposables);

        var profiles = Managers.Profiles;
        // A plain event, so its removal is wrapped in a Disposable to go with the other bindings.
        // It tells of later changes, which is why the current profile is shown by hand below.
        profiles.ProfileChanged += ShowChallenges;
        ActivateDisposables.Add(Disposable.Create(() => profiles.ProfileChanged -= ShowChallenges));
        if (profiles.Current is { } profile)
            ShowChallenges(profile);

        Bind(player.MailModel.Letters.ObserveCount, ShowMail);
        BindEvents(player.Roulette, player.ZorereRadu);
        Bind(player.SelectedCarModel, ShowTruck);
        Bind(Managers.Tutorial.CurrentStep, _ => UpdateButtonsState());
    }

    protected override void OnDeactivate()
    {
        // Matches the Subscribe in OnActivate, which is not among ActivateDisposables and so has
        // to be undone here.
        EventSystem<ShowTruckInspectionEvent>.Unsubscribe(OnShowTruckInspection);
        base.OnDeactivate();
    }

    public override bool OnBackKey()
    {
        MainEventsHelper.TryQuitGame();
        return true;
    }

    public async Task HideAsync(Window window, CancellationToken cancellationToken)
    {
        // Copied and cleared before the wait, so that an inspection event that comes during the
        // slide is kept for the next hide.
        var slidesAway = _eventTriggered;
        _eventTriggered = false;
        if (slidesAway)
            await Move(isShown: false).Wait(DestroyToken);
        // Asked only after the wait, for the window may have been hidden in the meantime.
        if (IsShowing)
            Hide();
    }

    Tween Move(bool isShown)
    {
        // Kept from the first call on. Reading it each time would take a panel halfway through its
        // slide for the resting place.
        _bottomPanelPlace ??= _bottomPanel.AnchoredPosition.Y;
        // Two movements at once would pull the same panel and groups in different directions.
        _movement?.Kill();
        // With a resting height of 40, hidden means 40 - 300 = -260; the horizontal place stays.
        var place = new Vector2(_bottomPanel.AnchoredPosition.X, _bottomPanelPlace.Value - (isShown ? 0 : Slide));
        var sequence = new Sequence().Append(_bottomPanel.SlideTo(place, AnimationTime));
        // The groups fade alongside the slide, so the whole lasts AnimationTime and not four times
        // that.
        foreach (var group in new[] { _rightButtons, _leftButtons, _truckCardCanvasGroup })
            sequence.Join(group.FadeTo(isShown ? 1 : 0, AnimationTime));
        return _movement = sequence.Of(this).InRealTime();
    }

    void OnShowTruckInspection(ShowTruckInspectionEvent _) => _eventTriggered = true;

    void BindEvents(IRoulette roulette, MVVM.Models.FestivalEvent.IZorereRaduModel festival)
    {
        var isTaught = Managers.Tutorial.IsFinished;
        // The state Coming passes too, so the button can be there early; its click then leads to
        // the banner instead of the roulette.
        Bind(isTaught.CombineLatest(roulette.State, static (taught, state) => taught && state != EventState.Completed),
            isShown => _rouletteButton.Object.ActiveSelf = isShown);
        Bind(isTaught.CombineLatest(festival.IsAvailable, festival.State,
                static (taught, isOpen, state) => taught && isOpen && state != MVVM.Models.FestivalEvent.EventState.Finished),
            isShown => _buttonFest.Object.ActiveSelf = isShown);
        OnClick(_buttonFest, MenuEventHelper.ShowStartZorereRadu2021RaceWindow);
        OnClick(_rouletteButton, () =>
        {
            if (roulette.State.CurrentValue == EventState.Coming)
                MenuEventHelper.ShowRouletteBannerWindow();
            else
                MenuEventHelper.ShowRouletteWindow();
        });
    }

    void ShowTruck(CarModel? truck)
    {
        _truckCard.Object.ActiveSelf = truck is not null;
        if (truck is not null)
            _truckCard.UpdateValues(new TruckData(truck));
    }

    void ShowMail(int letters)
    {
        _buttonMail.NotificationCounter.Count = letters;
        _buttonMail.Object.ActiveSelf = letters > 0;
    }

    void ShowChallenges(Profile profile)
    {
        var quests = profile.DailyQuests;
        // Done but not yet rewarded, with the CompleteAll quest included.
        _buttonChallenge.NotificationCounter.Count = quests.Count(static quest => quest is { Completed: true, Rewarded: false });
        // CompleteAll is left out of both numbers: with one of three other quests done, the label
        // gets 1 and 3.
        var single = quests.FindAll(static quest => quest.Type != DailyQuestType.CompleteAll);
        _buttonChallenge.SetNotificationProgress(single.Count(static quest => quest.Completed), single.Count);
    }

    /// <summary>While somebody learns, only the next step can be taken.</summary>
    void UpdateButtonsState()
    {
        var tutorial = Managers.Tutorial;
        var isFinished = tutorial.IsFinished.CurrentValue;
        // Once the tutorial is finished this is true whatever steps are given; before that, only
        // when the current step is among them.
        bool In(params ReadOnlySpan<TutorialGlobalStepsEnum> steps) => isFinished || steps.Contains(tutorial.CurrentStep.CurrentValue);

        // No tutorial step opens these, so they stay locked until all of it is finished.
        _buttonGarageCollection.Interactable = _buttonInventory.Interactable = isFinished;
        _buttonChallenge.Interactable = _buttonPaints.Interactable = _buttonMail.Interactable = isFinished;
        _buttonTrucksStore.Interactable = In(TutorialGlobalStepsEnum.TruckBuy);
        _buttonUpgrades.Interactable = In(TutorialGlobalStepsEnum.UpgradeNitrous, TutorialGlobalStepsEnum.SocketFit);
        _buttonRace.Interactable = In(
            TutorialGlobalStepsEnum.RaceSeries, TutorialGlobalStepsEnum.RaceCareerInvincible,
            TutorialGlobalStepsEnum.RaceCareerWithNitrous, TutorialGlobalStepsEnum.RaceLadder);
        _buttonDailyReward.Interactable = In(TutorialGlobalStepsEnum.DailyReward);
        _buttonChests.Interactable = In(TutorialGlobalStepsEnum.FreeChest);
    }
}
