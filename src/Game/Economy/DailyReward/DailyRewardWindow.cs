/*
 * Shows the calendar of daily rewards and lets the player claim today's. OnActivate binds the
 * window to the shared model: changed days refill the list, and a change of availability or day
 * index places the claim button again. There is one claim button, which PlaceButton moves onto
 * today's card. A click runs Claim through the lock: it takes the reward, opens it and, after the
 * first one, asks about notifications.
 */
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.UI.Dialogs;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>The calendar of presents. Today's card holds the button that takes its present.</summary>
public sealed class DailyRewardWindow : Window
{
    const int DaysOfWeek = 7;

    readonly AsyncLockHelper _claims = new();

    UIDailyRewardScrollView _rewardListScrollView = null!;
    UIButton _buttonClaimReward = null!, _buttonOk = null!;
    UITimerValue _timer = null!;
    Localized _heading = null!;

    public override string LocalizedName => "Notifications/DailyReward/Title";

    public UIButton ClaimRewardButton => _buttonClaimReward;

    static DailyRewardModel Model => Managers.Player.DailyRewardModel;

    protected override void OnActivate()
    {
        base.OnActivate();
        // The prepended value fills the window at once, without waiting for a first change.
        Bind(Model.DaysChanged.Prepend(Unit.Default), _ => ShowDays());
        Bind(Model.Available.CombineLatest(Model.DayIndex, static (_, _) => Unit.Default), _ => PlaceButton());
        Bind(Model.Next, _timer.Set);
        OnClick(_buttonOk, MenuEventHelper.ShowHomeMenu);
        OnClick(_buttonClaimReward, () => _claims.Lock(Claim, Logger.LogException));
    }

    void ShowDays()
    {
        var days = Model.Days;
        // Only a calendar of exactly seven days is judged by its last day's first reward; any
        // other length gives null and the plain heading.
        _heading.Term = (days.Count == DaysOfWeek ? days[^1].Reward.FirstOrDefault()?.Type : null) switch
        {
            RewardType.Truck => "Labels/DailyIntro",
            RewardType.ItemEpic => "Windows/RewardWindow/IntroEpicPart",
            _ => "Windows/RewardWindow/Intro",
        };
        _rewardListScrollView.Show(days);
        PlaceButton();
    }

    void PlaceButton()
    {
        // An index outside the list gives null, which hides the claim button and shows OK instead.
        var today = _rewardListScrollView.CellList.ElementAtOrDefault(Model.DayIndex.CurrentValue);
        _buttonClaimReward.Object.ActiveSelf = _buttonClaimReward.Interactable = today is not null && Model.Available.CurrentValue;
        _buttonOk.Object.ActiveSelf = !_buttonClaimReward.Interactable;
        if (today is not null)
            _buttonClaimReward.Transform.SetParent(today.Card);
    }

    async Task Claim()
    {
        var model = Model;
        // Availability is read again, as it may have changed since the click; a request without
        // contents ends the claim with nothing opened.
        if (!model.Available.CurrentValue
            || await RewardRequest.Send(async () => (await model.TakeDailyReward()).Response?.Contains) is not { } reward)
            return;
        await new RewardOpener(_manager).Open(reward, showHomeMenu: true, goToMainMenu: false, changeClientModel: true, selectNewTruck: true);
        if (!model.JustTookFirstReward)
            return;
        // Reset before the question is awaited, so that a later claim does not ask again.
        model.JustTookFirstReward = false;
        PlayerPreferencesSingleton.Instance.NotificationsEnabled.Value = await Managers.Dialogs.ShowCharacterQuestionWindow(new Message
        {
            Term = "Windows/RewardWindow/Notifications/QuestionText",
            AnswerPositive = Translation.Text("Windows/RewardWindow/Notifications/AnswerPositive"),
            AnswerNegative = Translation.Text("Windows/RewardWindow/Notifications/AnswerNegative"),
        });
    }
}
