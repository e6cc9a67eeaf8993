/*
 * Shows the safe's gold against its maximum, with either the button that buys it or one that
 * explains why it cannot be bought yet. Activation binds the view to the safe's model, so later
 * changes redraw it, and deactivation writes back what the player has seen. Closing only calls
 * OnClose, which whoever shows the window has to set.
 */
using System.Globalization;
using Drayline.Config;
using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>How full the safe is, and the way to its gold.</summary>
public sealed class OpenSafeWindow : Window
{
    /// <summary>The picture has so many heaps of gold, from "safe_gold_1" on.</summary>
    const int Heaps = 3;

    UIButton _buttonClose = null!, _infoButton = null!, _notEnoughButton = null!;
    ButtonSafe _buttonSafe = null!;
    Bar _progressBar = null!;
    Image _picture = null!;
    Text _currentGoldText = null!, _fullGoldText = null!, _endGoldText = null!;
    SceneObject _fullSafeParticles = null!;

    public Action? OnClose { get; set; }

    public override SoundsEnum HideSound => SoundsEnum.NoSound;

    static SafeModel Safe => Managers.Player.SafeModel;

    protected override void OnActivate()
    {
        base.OnActivate();
        OnClick(_buttonClose, Close);
        OnClick(_infoButton, static () => HelpshiftComponent.Instance.onShowSingleFAQ(HelpshiftQuestionIds.SafeInfoPublishId));
        OnClick(_notEnoughButton, NotEnoughBubble);
        Bind(Safe.CurrentPoints.CombineLatest(Safe.MaxPoints, static (current, max) => (current, max)), gold => ShowGold(gold.current, gold.max));
        // The two buttons exclude each other, so one of them is there at any time.
        Bind(Safe.CanBuy, canBuy =>
        {
            _fullSafeParticles.ActiveSelf = _buttonSafe.Object.ActiveSelf = canBuy;
            _notEnoughButton.Object.ActiveSelf = !canBuy;
        });
    }

    protected override void OnDeactivate()
    {
        // Set only if the safe could be bought on closing; this keeps NeedToShowOpenSafeSuggestion
        // from coming due again.
        if (Safe.CanBuy.CurrentValue)
            Safe.ShownCanBuyNotification.Value = true;
        Safe.MarkPointsSeen();
        base.OnDeactivate();
    }

    public override bool OnBackKey()
    {
        Close();
        return true;
    }

    void Close() => OnClose?.Invoke();

    void ShowGold(int current, int max)
    {
        _fullGoldText.Object.ActiveSelf = current >= max;
        _currentGoldText.Object.ActiveSelf = current < max;
        _currentGoldText.Text = current.ToString(CultureInfo.InvariantCulture);
        _endGoldText.Text = max.ToString(CultureInfo.InvariantCulture);
        // Without the check, 0 of 0 would give NaN, and the picture's number below is worked out
        // from this value.
        _progressBar.Value = max == 0 ? 0 : current / (float)max;
        // An empty safe has its own picture. With 1000 as the maximum, 499 gives heap 1, 500 gives
        // 2, and only the full 1000 gives 3.
        _picture.Sprite = Platform.Ui.FindSprite(current == 0 ? "safe" : $"safe_gold_{1 + (int)(_progressBar.Value * (Heaps - 1))}");
    }

    void NotEnoughBubble() =>
        _manager.GetWindow<HintWindow>().ShowHint(Translation.Text("Windows/OpenSafeWindow/Bubble"), _notEnoughButton.Transform, new(0, 60, 0));
}
