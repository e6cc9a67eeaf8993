/*
 * Draws a part in layers: particles, picture, slot, brand and badge. SetData works out which
 * layers are visible and passes each to its setter, and the setters can also be called alone.
 * Sprites are found by lower-case names built from item, rarity, background or brand. A layer that
 * is null is skipped, and a hidden one keeps its last sprite.
 */
using System.Numerics;
using Drayline.Config;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>How a socket for a part looks.</summary>
public enum CarItemBackgroundEnum
{
    /// <summary>
    /// All names but Locked become part of a sprite name in SetSlot, so renaming one asks for
    /// another picture.
    /// </summary>
    Full,
    Half,
    Empty,
    Locked,
}

/// <summary>A part of a truck: its picture on a frame of its rarity, its maker, and a mark while it is new. Each piece may be absent.</summary>
public sealed class UICollectibleItem : UIBaseView
{
    UIRewardParticles? _uiRewardParticles = null;
    Image? _imageItem = null, _imageSlot = null, _imageBrand = null, _imageNotification = null;

    /// <summary>The part leaves room for its frame.</summary>
    public bool IsFramed
    {
        get;
        set
        {
            // Framed, the anchors span 0.1 to 0.9 of the parent, 80 % each way. A slot already on
            // show does not change until the next SetData.
            field = value;
            if (_imageItem?.RectTransform is { } place)
                (place.AnchorMin, place.AnchorMax) = value ? (new(0.1f), new(0.9f)) : (Vector2.Zero, Vector2.One);
        }
    }

    public void SetData(bool visibility, CarComponentTypeEnum item, CarItemRarityEnum rarity, string? brand, bool notification)
    {
        // Particles, slot and badge need a rarity; picture and brand do without one.
        var slotVisible = visibility && rarity != CarItemRarityEnum.None;
        SetParticles(rarity, slotVisible);
        SetItem(item, visibility && item != CarComponentTypeEnum.INVALID, rarity);
        SetSlot(rarity, slotVisible && IsFramed, CarItemBackgroundEnum.Full);
        SetBrand(brand, visibility && !string.IsNullOrEmpty(brand));
        SetNotification(rarity, notification && slotVisible);
    }

    public void SetParticles(CarItemRarityEnum rarity, bool visibility)
    {
        if (_uiRewardParticles is null)
            return;
        _uiRewardParticles.Object.ActiveSelf = visibility;
        if (visibility)
            _uiRewardParticles.UpdateColors(rarity.ToRewardType());
    }

    /// <summary>In the colours of the rarity, where there is such a picture.</summary>
    public static Sprite? PictureOf(CarComponentTypeEnum item, CarItemRarityEnum rarity = CarItemRarityEnum.None) =>
        Platform.Ui.FindSprite($"parts_{item}_{rarity}".ToLowerInvariant()) ?? Platform.Ui.FindSprite($"parts_{item}".ToLowerInvariant());

    public void SetItem(CarComponentTypeEnum item, bool visibility, CarItemRarityEnum rarity = CarItemRarityEnum.None)
    {
        _imageItem?.Enabled = visibility;
        // PictureOf tries the name with the rarity first, even "_none", then the plain one. If
        // neither exists, the sprite becomes null.
        if (visibility)
            _imageItem?.Sprite = PictureOf(item, rarity);
    }

    /// <summary>
    /// A locked slot looks the same for each rarity. Otherwise None with Half, for example, asks
    /// for "slot_none_half".
    /// </summary>
    public void SetSlot(CarItemRarityEnum rarity, bool visibility, CarItemBackgroundEnum background) =>
        Show(_imageSlot, visibility, background == CarItemBackgroundEnum.Locked ? "slot_lock" : $"slot_{rarity}_{background}");

    public void SetBrand(string? brand, bool visibility) => Show(_imageBrand, visibility, "brands/" + brand);

    public void SetNotification(CarItemRarityEnum rarity, bool visibility) => Show(_imageNotification, visibility, "badge_" + rarity);

    static void Show(Image? image, bool visibility, string sprite)
    {
        if (image is null)
            return;
        image.Enabled = visibility;
        // Looked up only for a visible image, so the bare "brands/" of a missing brand is not
        // searched for when SetData hides it.
        if (visibility)
            image.Sprite = Platform.Ui.FindSprite(sprite.ToLowerInvariant());
    }
}
