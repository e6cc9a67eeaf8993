using Drayline.Config;

namespace Drayline.UI.Windows;

/// <summary>Asks whether the player wants to rate the game. The back key means later.</summary>
public sealed class RateSuggestionWindow : Window
{
    UIButton _buttonRateNow = null!, _buttonHideForever = null!;

    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;

    protected override void OnActivate()
    {
        base.OnActivate();
        OnClick(_buttonRateNow, RateNow);
        OnClick(_buttonHideForever, HideForever);
    }

    public void HideNow() => _manager.Hide(this);

    public override bool OnBackKey()
    {
        HideNow();
        return true;
    }

    public void RateNow()
    {
        Managers.Player.RateSuggestionModel.RateNow();
        HideNow();
    }

    /// <summary>One who refuses may want to say why.</summary>
    public void HideForever()
    {
        Managers.Player.RateSuggestionModel.NeverShow();
        HelpshiftComponent.Instance.onShowConversationClick();
        HideNow();
    }
}
