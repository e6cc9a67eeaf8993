using Drayline.Config;
using Drayline.Core.Events;
using Drayline.MVVM.Models;

namespace Drayline.UI.Windows;

/// <summary>Greets the player with an offer. However it is closed, that happens once, and the backend hears that it was seen.</summary>
public abstract class BannerWindow : Window
{
    UIButton? _buttonClose = null;
    bool _isClosed;

    public override WindowPriority Priority { get; set; } = WindowPriority.Dialogs;
    public override SoundsEnum ShowSound => OfferData.ClientData.BannerShowSound;
    public override SoundsEnum HideSound => SoundsEnum.NoSound;

    /// <summary>Set before the window is shown.</summary>
    public OfferData OfferData { get; set; } = null!;

    protected abstract void OnOfferDataUpdate(OfferData offer);

    protected override void OnActivate()
    {
        base.OnActivate();
        _isClosed = false;
        OnOfferDataUpdate(OfferData);
        OnClick(_buttonClose, Close);
    }

    protected override void OnUpdate()
    {
        if (!_isClosed && Services.ClientServerTimer.GetDelta(OfferData.ServerData.Expire) < TimeSpan.Zero)
            Close();
    }

    public override bool OnBackKey()
    {
        Close();
        return true;
    }

    protected void Close()
    {
        if (_isClosed)
            return;
        _isClosed = true;
        if (IsShowing)
            _manager.Hide(this);
        TellShown().RunLogged();
    }

    async Task TellShown()
    {
        using var blocker = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
        await Managers.Player.OffersModel.AfterShownBanner(OfferData);
        Analytics.OfferBannerShow(OfferData.IAPData);
    }

    /// <summary>Leads to the offer in the shop.</summary>
    protected void Accept()
    {
        Close();
        MenuEventHelper.ShowShopOffer(OfferData.OfferId);
    }
}
