/*
 * Puts the promo code form in a window where cancelling and the back key both return to the
 * previous state.
 */
using Drayline.Core.Events;

namespace Drayline.UI.Windows;

/// <summary>The form for a promo code, as the settings open it.</summary>
public sealed class PromoCodeWindow : Window
{
    UIBannerPromoCode _uiBannerPromoCode = null!;

    public override string LocalizedName => "Windows/PromoCode/Title";

    public override bool OnBackKey()
    {
        CommonEventsHelper.ReturnToPreviousState();
        return true;
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        // Set on each activation, because the form drops its CancelAction when it is disabled.
        _uiBannerPromoCode.CancelAction = CommonEventsHelper.ReturnToPreviousState;
        _uiBannerPromoCode.BeginTyping();
    }
}
