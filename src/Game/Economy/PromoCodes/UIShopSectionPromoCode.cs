namespace Drayline.UI.Windows;

/// <summary>The shop's page with the form for a promo code.</summary>
public sealed class UIShopSectionPromoCode : AbstractShopSection
{
    UIButton _buttonPromoCodesInfo = null!;
    IDisposable? _info;

    public override ShopTab Tab => ShopTab.PromoCode;

    protected override void OnEnable() =>
        _info = _buttonPromoCodesInfo.WhenClicked(static () => HelpshiftComponent.Instance.onShowSingleFAQ(HelpshiftQuestionIds.PromoCodesPublishId));

    protected override void OnDisable() => _info?.Dispose();
}
