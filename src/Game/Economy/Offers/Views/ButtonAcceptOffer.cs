/*
 * Holds what the views of a single offer share. UpdateOfferData sets the product, starts the
 * count-down and leaves the rest to the derived class through OnNewOfferData. Showing and hiding
 * work on the CanvasGroup, with a fade or at once, so the object itself stays active.
 */
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>An offer with its count-down and the button that takes it.</summary>
public abstract class ButtonAcceptOffer : UIStoreButton
{
    const float FadeSeconds = 0.4f;

    readonly SerialDisposable _countDown = new();
    UITimerValue? _offerTimerValue = null;
    Tween? _fade;

    CanvasGroup Group => Object.GetOrAdd<CanvasGroup>();

    public void UpdateOfferData(OfferData offerData)
    {
        ProductShopId = offerData.IAPData.ID;
        if (_offerTimerValue is { } timer)
        {
            var left = Services.ClientServerTimer.GetReactiveDelta(offerData.ServerData.Expire);
            // The clock and its subscription end together, and the SerialDisposable drops the
            // former pair when another offer comes.
            _countDown.Disposable = Disposable.Combine(left, left.Subscribe(timer.Set));
        }
        OnNewOfferData(offerData);
    }

    public void ShowAnimation() => Fade(isShown: true, FadeSeconds);
    public void HideAnimation() => Fade(isShown: false, FadeSeconds);

    public void ShowAtOnce(bool isShown)
    {
        // A fade still running would go on changing the alpha after it is set here.
        _fade?.Kill();
        Group.BlocksPointer = isShown;
        Group.Alpha = isShown ? 1 : 0;
    }

    protected abstract void OnNewOfferData(OfferData offerData);

    protected override void BuyIAP() => MenuEventHelper.BuyIAP(ProductShopId, MenuEventHelper.ShowShop, afterReward: null, returnToPreviousState: true);

    protected override void OnDisable()
    {
        // Null stops the count-down but keeps the SerialDisposable usable; once disposed, it would
        // end the next count-down on arrival.
        _countDown.Disposable = null;
        base.OnDisable();
    }

    /// <summary>A picture that is missing leaves the plain panel behind it.</summary>
    protected static void ShowPicture(Image? image, string sprite)
    {
        image?.Sprite = Platform.Ui.FindSprite(sprite);
        image?.Enabled = image.Sprite is not null;
    }

    void Fade(bool isShown, float seconds)
    {
        _fade?.Kill();
        // Set at the start of the fade, so a view on its way out no longer takes presses.
        Group.BlocksPointer = isShown;
        _fade = Group.FadeTo(isShown ? 1 : 0, seconds).InRealTime();
    }
}
