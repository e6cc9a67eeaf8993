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
    SceneObject _offerVideo = null!;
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
        _videoGain.SetParameters(TextFormatHelper.GetDuration(TimeSpan.FromSeconds(ConfigManager.AdditionalConfig.Globals.DeliveryDecreaseTimeWithAd)));
        AdHelper.GetAdReadyReactive().AddTo(ActivateDisposables).Subscribe(isReady => _watchAd.Interactable = isReady).AddTo(ActivateDisposables);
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

    public override bool OnBackKey()
    {
        _onCancel?.Invoke();
        return true;
    }

    /// <summary>Each once on this device. The clock stands while the player reads.</summary>
    async Task ShowFirstTimeHints(Delivery shown)
    {
        var isFree = shown.SkipGoldPrice.CurrentValue == 0;
        var preferences = PlayerPreferencesSingleton.Instance;
        var hasSeen = isFree ? preferences.ShownDeliveryForFreeTutorial : preferences.ShownDeliveryForGoldTutorial;
        if (hasSeen.Value)
            return;
        hasSeen.Value = true;
        shown.IsPausedForTutorial = true;
        try
        {
            if (!isFree)
            {
                await Managers.Tutorial.ShowTutorialWindow(Hint((RectTransform)_deliver.Transform, "Windows/SpecialDeliveryWindow/FirstGoldDelivery") with
                {
                    IsFadeActive = false,
                    IsTextInverted = true,
                    ArrowOffset = new Vector2(0, 0.5f),
                });
                return;
            }
            await Managers.Tutorial.ShowTutorialWindow(Hint((RectTransform)_timer.Transform, "Windows/SpecialDeliveryWindow/FirstFreeDeliveryMsg1") with
            {
                MessageAlign = MessageAlign.Bottom,
                ArrowOffset = new Vector2(0.5f, 0.2f),
            });
            if (IsShowing && _delivery == shown)
                await Managers.Tutorial.ShowTutorialWindow(
                    _deliver, Hint((RectTransform)_deliver.Transform, "Windows/SpecialDeliveryWindow/FirstFreeDeliveryMsg2") with
                    {
                        NeedListenTaps = false,
                        ArrowTarget = null,
                    });
        }
        finally
        {
            shown.IsPausedForTutorial = false;
        }
    }

    static TutorialHint Hint(RectTransform target, string term) => new()
    {
        Target = target,
        ArrowTarget = target,
        MessageTerm = term,
        CharacterType = Characters.Type.Durir,
        IsFadeActive = true,
        NeedListenTaps = true,
        MessageAlign = MessageAlign.TopLeft,
    };
}
