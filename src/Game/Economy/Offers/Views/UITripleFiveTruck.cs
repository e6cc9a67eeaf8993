namespace Drayline.UI;

/// <summary>One of the three trucks of a shared banner.</summary>
public sealed class UITripleFiveTruck : UIBannerTruckWithPurchase
{
    readonly List<SceneObject> _hiddenIfPurchased = [];
    SceneObject _purchasedAlertPanel = null!;

    public bool IsPurchased
    {
        set
        {
            foreach (var piece in _hiddenIfPurchased)
                piece.ActiveSelf = !value;
            _purchasedAlertPanel.ActiveSelf = value;
        }
    }
}
