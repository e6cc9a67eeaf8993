/*
 * Shows how long a delivery still takes and lets the player pay gold, watch a video or leave.
 * Inject has to hand over the delivery and both callbacks before activation, because OnActivate
 * binds to that delivery and wires no button without one. From then on the delivery's timer and
 * skip price drive the labels, a video click goes to the delivery itself, and the other two clicks
 * go to the callbacks. ShowFirstTimeHints is started last and runs alongside without being
 * awaited.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.Store.Deliveries;
using Helpers;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>How long a delivery still takes, and what it costs to have it now.</summary>
public sealed class SpecialDeliveryWindow : CharacterWindow
{
    UITimerValue _timer = null!;
    UIButton _cancel = null!, _deliver = null!, _watchAd = null!;
    SceneObject _offerVideo = null!, _roomBeforeVideo = null!, _roomBeforeGold = null!;
    Localized _videoGain = null!;
    Action? _onConfirm, _onCancel;
    Delivery? _delivery;

    public UITimerValue Timer => _timer;

    /// <summary>Terms that stand before and after the remaining time.</summary>
    public void SetTimerText(string prefix, string postfix) => (_timer.Prefix, _timer.Postfix) = (prefix, postfix);

    public void Inject(Delivery newDelivery, Action confirm, Action refuse)
    {
        (_delivery, _onConfirm, _onCancel) = (newDelivery, confirm, refuse);
        SetCharacter(Characters.Type.Seller);
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        if (_delivery is not { } shown)
            return;
        Bind(shown.DeliveryTimer, _timer.Set);
        Bind(shown.SkipGoldPrice, ShowPrice);
        var gain = TimeSpan.FromSeconds(ConfigManager.AdditionalConfig.Globals.DeliveryDecreaseTimeWithAd);
        // Compares the time left with what one video saves, so the label is rewritten only when
        // the answer flips. With a gain of 1800 seconds, 31 minutes left gives "Labels/Sooner",
        // and 30 minutes or less "Labels/AtOnce".
        Bind(shown.DeliveryTimer.Select(left => left <= gain).DistinctUntilChanged(),
            endsTheWay => _videoGain.Term = endsTheWay ? "Labels/AtOnce" : "Labels/Sooner");
        _videoGain.SetParameters(TextFormatHelper.GetDuration(gain));
        var isVideoReady = AdHelper.GetAdReadyReactive().AddTo(ActivateDisposables);
        // The button follows readiness while the window is open, but the two rooms below are set
        // once per activation from the current value.
        Bind(isVideoReady, isReady => _watchAd.Interactable = isReady);
        (_roomBeforeVideo.ActiveSelf, _roomBeforeGold.ActiveSelf) = (isVideoReady.CurrentValue, !isVideoReady.CurrentValue);
        AdHelper.ExplainWhileDead(_watchAd).AddTo(ActivateDisposables);
        OnClick(_watchAd, () => shown.WatchAd());
        OnClick(_deliver, () => _onConfirm?.Invoke());
        OnClick(_cancel, () => _onCancel?.Invoke());
        ShowFirstTimeHints(shown).RunLogged();
    }

    /// <summary>The last minutes cost nothing, and no video is worth watching for them.</summary>
    void ShowPrice(int gold)
    {
        _offerVideo.ActiveSelf = gold > 0;
        _deliver.Text = gold > 0 ? gold.Grouped() : Translation.Text("Labels/Free");
        // Return spends no gold, but takes what is free.
        _cancel.TakesReturn = gold > 0;
        (_deliver.Style, _deliver.Icon) = gold > 0 ? ("gold big", "gold") : ("main big", "delivery");
    }

    /// <summary>
    /// Runs the same callback as the cancel button; hiding the window is left to that callback.
    /// </summary>
    public override bool OnBackKey()
    {
        _onCancel?.Invoke();
        return true;
    }

    /// <summary>Each once on this device. The truck does not wait for the reader, so a hint goes with what it speaks of.</summary>
    async Task ShowFirstTimeHints(Delivery shown)
    {
        var isFree = shown.SkipGoldPrice.CurrentValue == 0;
        var preferences = PlayerPreferencesSingleton.Instance;
        var hasSeen = isFree ? preferences.ShownDeliveryForFreeTutorial : preferences.ShownDeliveryForGoldTutorial;
        if (hasSeen.Value)
            return;
        // Marked before the first await, so opening the window again while the hint is still up
        // does not start it twice.
        hasSeen.Value = true;
        // Reads as (price == 0) == isFree: the hint holds while the price stays on the side where
        // it began. A hint begun at 40 gold has isFree false; once the price is 0 the comparison
        // is true == false, and the hint goes.
        bool IsStillTrue() => IsShowing && _delivery == shown && !shown.HasArrived && shown.SkipGoldPrice.CurrentValue == 0 == isFree;
        if (!isFree)
        {
            var (target, term) = _watchAd.Interactable
                ? (_watchAd, "Windows/SpecialDeliveryWindow/FirstVideoDelivery")
                : (_deliver, "Windows/SpecialDeliveryWindow/FirstGoldDelivery");
            await Managers.Tutorial.ShowTutorialWindow(Hint(target, term) with
            {
                ShowWhilePredicate = IsStillTrue,
                IsFadeActive = false,
                IsTextInverted = true,
                ArrowOffset = new Vector2(0, 0.5f),
            });
            return;
        }
        await Managers.Tutorial.ShowTutorialWindow(Hint(_timer, "Windows/SpecialDeliveryWindow/FirstFreeDeliveryMsg1") with
        {
            ShowWhilePredicate = IsStillTrue,
            MessageAlign = MessageAlign.Bottom,
            ArrowOffset = new Vector2(0.5f, 0.2f),
        });
        // The delivery may have arrived or the window closed while the first message was up, so
        // the condition is asked again.
        if (IsStillTrue())
            await Managers.Tutorial.ShowTutorialWindow(_deliver, Hint(_deliver, "Windows/SpecialDeliveryWindow/FirstFreeDeliveryMsg2") with
            {
                NeedListenTaps = false,
                ArrowTarget = null,
            });
    }

    static TutorialHint Hint(Component target, string term) => new()
    {
        Target = (RectTransform)target.Transform,
        ArrowTarget = (RectTransform)target.Transform,
        MessageTerm = term,
        CharacterType = Characters.Type.Durir,
        IsFadeActive = true,
        NeedListenTaps = true,
        MessageAlign = MessageAlign.TopLeft,
    };
}
