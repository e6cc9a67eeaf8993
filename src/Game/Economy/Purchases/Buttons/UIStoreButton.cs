using System.Globalization;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Velmora.Engine.UI;
using Velmora.Services.Store;

namespace Drayline.UI;

/// <summary>A product with its price and the button that buys it.</summary>
public class UIStoreButton : UIStorePriceReceiver
{
    UIButton _button = null!;
    Text? _textAmount = null;
    SceneObject? _panelDiscount = null;
    Localized? _paramsBonus = null;

    /// <summary>Comes when the reward has been shown.</summary>
    public event Action? AfterSuccessfulPurchase;

    /// <summary>Percent.</summary>
    public int Bonus { get; set; }

    public virtual int Amount => 0;
    protected virtual string FormattedAmount => Amount.ToString(CultureInfo.InvariantCulture);

    /// <summary>The term on the button until the store names a price.</summary>
    protected virtual string CaptionWithoutPrice => "Windows/Shop/Closed";

    /// <summary>What is bound while the product is shown.</summary>
    protected CompositeDisposable Bindings { get; } = [];

    protected override void OnEnable()
    {
        _button.Term = CaptionWithoutPrice;
        base.OnEnable();
        _textAmount?.Text = FormattedAmount;
        _paramsBonus?.SetParameters(Bonus.ToString(CultureInfo.InvariantCulture));
        if (_panelDiscount is { } mark)
            Managers.Player.SaleModel.State.Subscribe(state => mark.ActiveSelf = state == EventState.Active).AddTo(Bindings);
        _button.WhenClicked(BuyIAP).AddTo(Bindings);
    }

    protected override void OnDisable()
    {
        Bindings.Clear();
        base.OnDisable();
    }

    protected override void OnProductInfoReceived(ProductInfo info)
    {
        var isMine = ProductShopId.Length > 0 ? ProductShopId == info.ShopId : ProductId == info.ProductId;
        if (!isMine || ConfigManager.InAppsConfig.GetIAPServerData(info.ShopId) is null)
            return;
        (ProductId, ProductShopId) = (info.ProductId, info.ShopId);
        if (!info.IsAvailableToPurchase)
            return;
        // A word follows the language, a sum does not.
        _button.Term = info.Price == 0 ? "Labels/Free" : "";
        if (info.Price != 0)
            _button.Text = info.PriceString;
    }

    protected virtual void BuyIAP() => MenuEventHelper.BuyIAP(ProductShopId, beforeReward: null, AfterReward, returnToPreviousState: true);

    protected void AfterReward() => AfterSuccessfulPurchase?.Invoke();
}
