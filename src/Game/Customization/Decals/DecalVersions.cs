namespace Drayline.Customization;

/// <summary>One layer as the truck shows it, as the cart holds it and as it is paid for. Each may be missing.</summary>
public readonly record struct DecalVersions(DecalData? Current, DecalData? Cart, DecalData? Real)
{
    /// <summary>What the layer goes back to.</summary>
    public DecalData? Saved => Cart ?? Real;

    public bool IsChanged => Current is null || Current != Saved;
    public bool CanAddToCart => Current is not null && Current != Saved;
    public bool CanBeReverted => Saved is not null && CanAddToCart;
}
