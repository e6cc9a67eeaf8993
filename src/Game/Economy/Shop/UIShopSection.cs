namespace Drayline.UI.Windows;

/// <summary>A page of the shop whose products look after themselves. A pack that the configuration lacks is left out.</summary>
public sealed class UIShopSection : AbstractShopSection
{
    /// <summary>The template's way to set <see cref="Tab"/>.</summary>
    public ShopTab For { get; set; }

    public override ShopTab Tab => For;

    protected override void OnEnable()
    {
        foreach (var pack in Object.GetAllBelow<ButtonPack>(alsoInactive: true))
            pack.Object.ActiveSelf = pack.Amount > 0;
    }
}
