using Drayline.Config;

namespace Drayline.UI.Windows;

/// <summary>Asks whether the player wants to rate the game. The back key means later.</summary>
public sealed class RateSuggestionWindow : Window
{
    UIButton buttonRateNow = null!, buttonHideForever = null!;

    public override SoundsEnum ShowSound => SoundsEnum.NoSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;

    protected override void OnActivate()
    {
        base.OnActivate();
        buttonRateNow.OnClickAsObservable.Subscribe(_ => _Answer(SocialPages.Current.Rating)).AddTo(ActivateDisposables);
        buttonHideForever.OnClickAsObservable.Subscribe(_ => _Answer(SocialPages.Current.Support)).AddTo(ActivateDisposables);
    }

    public void HideNow() => _manager.Hide(this);

    public override bool OnBackKey()
    {
        HideNow();
        return true;
    }

    /// <summary>Whoever has answered is not asked again. One who refuses may want to say why.</summary>
    void _Answer(string page)
    {
        Managers.Player.RateSuggestionModel.NeverShow();
        SocialPages.Open(page);
        HideNow();
    }
}
