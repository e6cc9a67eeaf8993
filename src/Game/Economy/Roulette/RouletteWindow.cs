/*
 * Runs a prize wheel: OnActivate builds a cell for each prize and binds buttons and badges to the
 * roulette model. Spins go through Perform, so one runs at a time, and end in RollAsync. That gets
 * the result from the backend first, then has Animate walk the light to the slot, opens the reward
 * and redraws changed cells. CurrentActiveSector is the light's place, reset on activation and
 * otherwise moved only by SelectNextCell. The frame's state goes through Roll, Highlight and
 * Rewarding back to Idle.
 */
using Drayline.Ads;
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.Rewards;
using Drayline.UI.Dialogs;
using Helpers;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>The lucky wheel. A light runs round its cells, slows down for one whole turn, and stops where the backend has said.</summary>
public sealed class RouletteWindow : AbstractRouletteWindow
{
    /// <summary>Seconds a cell while the light runs to its goal.</summary>
    const double MainStep = 0.06;

    /// <summary>Seconds a cell in the first and in the last step of the closing turn.</summary>
    const double FirstClosingStep = 0.07, LastClosingStep = 0.95;

    RectTransform _collectibles = null!, _stages = null!;
    UIRouletteCollectibleFrame _collectibleFrame = null!;
    RouletteMainPrize _mainPrize = null!;
    UIButtonWithNotifications _challengesButton = null!, _drawButton = null!, _freeRollButton = null!, _firstRollButton = null!;
    UIButton _freeRollUnavailableButton = null!;
    Text _progress = null!, _price = null!, _firstPrice = null!;
    SceneObject _buttonsBlock = null!, _cooldownText = null!;
    UITimerValue _freeRollTimer = null!;
    readonly RouletteSoundsRandomizer _soundsRandomizer = new();
    UIRouletteCollectible[] _cells = [];
    /// <summary>
    /// Made anew on each activation and cancelled when ActivateDisposables is disposed of, which
    /// ends a running animation.
    /// </summary>
    CancellationToken _whileShown;

    public override string LocalizedName => "Windows/LuckyWheel/Title";

    /// <summary>The cell on which the light stands.</summary>
    public int CurrentActiveSector { get; private set; }

    public IReadOnlyList<UIRouletteCollectible> Cells => _cells;

    public RouletteAnimationState AnimationState => _collectibleFrame.State;

    protected override void OnActivate()
    {
        base.OnActivate();
        _whileShown = new CancellationDisposable().AddTo(ActivateDisposables).Token;
        _cells = CollectionInstantiator.Update<UIRouletteCollectible, int>(_collectibles, Enumerable.Range(0, Model.Prizes.Count), static (cell, i) =>
        {
            // The place comes first: drawing the prize uses the cell's index to choose its shade.
            cell.SetPlace(i, Model.Prizes.Count);
            cell.UpdateCollectible(Model.Prizes[i]);
        });
        CurrentActiveSector = 0;
        // With no prizes the frame is still set up for one cell, so it never gets a count of zero.
        _collectibleFrame.Setup(Math.Max(_cells.Length, 1));
        _mainPrize.Show(Model);
        _price.Text = _firstPrice.Text = $"{Model.RollPrices.GetValueOrDefault(1)}";

        // IsRoll1Available is a number in spite of its name: the badge shows it, and zero means
        // that a spin cannot be paid for.
        Bind(Model.IsRoll1Available, spins => _drawButton.NotificationCounter.Count = spins);
        Bind(Model.IsFreeRollAvailable, isFree => _freeRollButton.NotificationCounter.Count = _firstRollButton.NotificationCounter.Count = isFree ? 1 : 0);
        Bind(Model.HasGuaranteedPrizeToClaim, canClaim => _challengesButton.NotificationCounter.Count = canClaim ? 1 : 0);
        Bind(Model.CurrentGuaranteedPrizesProgress, ShowStages);
        Bind(Model.IsFreeRollAvailable.CombineLatest(Model.SpinsMade, Model.State, static (isFree, spins, state) => (isFree, spins == 0, state)), SetupButtons);
        Bind(Model.FreeRollAfter, _freeRollTimer.Set);

        OnClick(_firstRollButton, () => Perform(RollAsync));
        OnClick(_drawButton, () => Perform(CheckGoldAndRollAsync));
        OnClick(_freeRollButton, () => AdHelper.ShowWithBlocker(AdHandler.ShowRouletteFreeRollAd, _ => Perform(RollForAdAsync).RunLogged()));
        OnClick(_challengesButton, MenuEventHelper.ShowRouletteChallengesWindow);
        // The hint appears only before the first spin, while the event is active and a spin can be
        // paid for; otherwise it would point at a button that cannot spin.
        if (Model is { SpinsMade.CurrentValue: 0, State.CurrentValue: EventState.Active, IsRoll1Available.CurrentValue: > 0 })
            PointAtFirstSpin().RunLogged();
    }

    /// <summary>It invites, and any click ends it: nobody has to spin.</summary>
    Task PointAtFirstSpin() => Managers.Tutorial.ShowTutorialWindow(new TutorialHint
    {
        Target = _firstRollButton.RectTransform,
        HandTarget = _firstRollButton.RectTransform,
        SecondFadeTarget = _collectibles,
        IsFadeActive = true,
        NeedListenTaps = true,
    });

    void ShowStages(string progress)
    {
        _progress.Text = progress;
        _challengesButton.Interactable = Model.GuaranteedPrizes.Count > 0;
        CollectionInstantiator.Update<RouletteStageView, IRewardStage>(_stages, Model.GuaranteedPrizes.Take(3), static (view, stage) => view.Show(stage));
    }

    /// <summary>
    /// Before the first spin only the first-roll button shows. After it the draw button stays,
    /// beside either the free roll or its disabled twin. In cooldown the block remains visible with
    /// the cooldown text but without the timer.
    /// </summary>
    void SetupButtons((bool IsFree, bool IsFirst, EventState State) now)
    {
        _buttonsBlock.ActiveSelf = now.State is EventState.Active or EventState.Cooldown;
        _cooldownText.ActiveSelf = now.State == EventState.Cooldown;
        _firstRollButton.Object.ActiveSelf = now.IsFirst;
        _drawButton.Object.ActiveSelf = !now.IsFirst;
        _freeRollButton.Object.ActiveSelf = !now.IsFirst && now.IsFree;
        _freeRollUnavailableButton.Object.ActiveSelf = !now.IsFirst && !now.IsFree;
        _freeRollUnavailableButton.Interactable = false;
        _freeRollTimer.Object.ActiveSelf = now.State == EventState.Active;
    }

    /// <summary>Without the chips, it offers the smallest pack that pays for the spin.</summary>
    async Task CheckGoldAndRollAsync()
    {
        // With a spin already paid for, the offer is skipped.
        if (Model.IsRoll1Available.CurrentValue == 0)
        {
            // An unknown price counts as int.MaxValue, which no ordinary pack reaches, so nothing
            // is offered. At a price of 100, packs of 50, 120 and 300 lead to the offer of 120.
            // The conditions run in order, and the first that fails ends the attempt: no such
            // pack, a refusal, or no purchase.
            var price = Model.RollPrices.GetValueOrDefault(1, int.MaxValue);
            if (Model.BuyChipsModels.Where(pack => pack.ChipsAmount >= price).MinBy(static pack => pack.ChipsAmount) is not { } pack
                || !await Managers.Dialogs.ShowCharacterQuestionWindow(new BuyRouletteChips(pack.ChipsAmount, pack.GoldCost))
                || await ChipsPurchase.Buy(pack) is null)
                return;
        }
        await RollAsync();
    }

    async Task RollForAdAsync()
    {
        // The blocker covers only the request for chips and is gone before the spin, which sets
        // its own. If the request throws, the spin is not reached and Perform swallows the
        // exception.
        using (GlobalWindowBlockerDisposable.SetBlockerWithWaiter())
            await Model.GetChipsForAdAsync();
        await RollAsync();
    }

    async Task RollAsync()
    {
        // Dialogs, purchases or an ad may have come before this call, so the event may have closed
        // or the window been left in the meantime.
        if (!Model.IsOpen || !IsShowing)
            return;
        if (Model.IsRoll1Available.CurrentValue == 0)
        {
            MenuEventHelper.ShowRouletteBuyChipsWindow();
            return;
        }
        // RewardRequest hands back only the reward, so the lambda also keeps the whole result here
        // for its slot. It stays null when the roll failed, and then the light does not move.
        RollAsyncResult? result = null;
        var reward = await RewardRequest.Send(async () => (result = await Model.RollAsync(1))?.Reward);
        if (result is null)
            return;

        // The prize is the player's, whatever becomes of the show.
        if (result.Slots is [var slot, ..] && slot >= 0 && slot < _cells.Length)
            await Animate(slot, _whileShown).SuppressThrow();
        // A cancelled animation also arrives here, because SuppressThrow keeps its exception from
        // skipping the reward. A destroyed window has no frame or cells left to update.
        if (!this.Alive())
            return;
        _collectibleFrame.State = RouletteAnimationState.Rewarding;
        if (reward is not null)
            await new RewardOpener(_manager).Open(reward, showHomeMenu: true, goToMainMenu: false, changeClientModel: true, selectNewTruck: true);
        // Redrawn only after the reward was opened, so that the won prize stays in its cell during
        // the show. All cells are compared, not just the winning one.
        for (var i = 0; i < _cells.Length; i++)
            if (HasChanged(i))
                _cells[i].UpdateCollectible(Model.Prizes[i]);
        _collectibleFrame.State = RouletteAnimationState.Idle;
    }

    /// <summary>
    /// With 12 cells, the light on 0 and target 5, five quick steps reach the target. Then 11
    /// slowing steps and the last click make 12, one full turn, and end on 5 again. The target must
    /// be a valid index, or the first loop would not end; RollAsync checks that.
    /// </summary>
    async Task Animate(int target, CancellationToken token)
    {
        using var blocker = GlobalWindowBlockerDisposable.SetBlock();
        _collectibleFrame.State = RouletteAnimationState.Roll;
        while (CurrentActiveSector != target)
        {
            SelectNextCell(_soundsRandomizer.GetNext());
            await Platform.Loop.Delay(MainStep, token: token);
        }

        // Each step lasts longer than the one before, the last ones much longer: until the end it could stop on any of them.
        for (var step = 0; step < _cells.Length - 1; step++)
        {
            SelectNextCell(_soundsRandomizer.GetNext());
            // The part rises to exactly 1, and squaring it holds the slowdown back. With 12 cells
            // the delays go from about 0.07 s through 0.15 s at the sixth step to 0.95 s at the
            // eleventh. A single cell skips the loop, so there is no division by zero.
            var part = (step + 1.0) / (_cells.Length - 1);
            await Platform.Loop.Delay(FirstClosingStep * Math.Pow(LastClosingStep / FirstClosingStep, part * part), token: token);
        }
        SelectNextCell(SoundsEnum.RouletteClickLast);
        _collectibleFrame.State = RouletteAnimationState.Highlight;
        // The cell blinks only if its prize was replaced; UpdateCollectible in RollAsync ends the
        // blinking.
        if (HasChanged(target))
            _cells[target].PrepareUpdateCollectible();
        await Platform.Loop.Delay(_collectibleFrame.HighlightDuration, token: token);
    }

    void SelectNextCell(SoundsEnum sound)
    {
        // The cell being left must start to glow before the index moves on. The remainder wraps
        // the light from cell 11 to 0 on a wheel of 12.
        _cells[CurrentActiveSector].Afterglow();
        CurrentActiveSector = (CurrentActiveSector + 1) % _cells.Length;
        _collectibleFrame.MoveTo(CurrentActiveSector, _cells.Length);
        UISounds.Play(sound);
    }

    /// <summary>The backend has put another prize into the cell.</summary>
    bool HasChanged(int cell)
    {
        static (RewardType?, int?) Kind(Collectible? prize) => (prize?.Type, prize?.Amount);
        // Only type and amount are compared. The bounds check covers a prize list that has become
        // shorter than the cells built from it.
        return cell < Model.Prizes.Count && Kind(Model.Prizes[cell]) != Kind(_cells[cell].Collectible);
    }
}
