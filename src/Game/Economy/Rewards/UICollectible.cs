/*
 * Shows one reward by switching on the picture for its type and switching off the others.
 * UpdateCollectible takes a single reward, UpdateCollectibleAsItemsGroup a mere number of parts;
 * both choose the picture through ShowOnly and finish with ShowParticles. ShowOnly does not touch
 * the part picture, so both also call its SetData, which hides it when told false. Group, counter,
 * particles and label may be null and are then skipped.
 */
using System.Globalization;
using Drayline.Config;
using Drayline.Rewards;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Draws one reward of any kind. Give it a square place.</summary>
public sealed class UICollectible : Component
{
    DynamicSprite _collectibleCash = null!, _collectibleGold = null!, _collectibleFuel = null!, _collectibleSafeGold = null!;
    Image _collectibleChip = null!, _collectibleRespect = null!;
    SceneObject? _collectibleItemsGroup = null;
    Text? _collectibleItemsCounter = null;
    UICollectibleItem _collectibleItem = null!;
    UICollectibleTruck _collectibleTruck = null!;
    UIRewardParticles? _particles = null;
    Localized? _localizedLabel = null;

    /// <summary>Small piles of money have much air around them; in a small place this enlarges them.</summary>
    public float SmallPileScale { get; set; } = 1;

    /// <summary>Parts stand on a frame of their rarity, for places that do not show it otherwise.</summary>
    public bool FramesParts { get; set; }

    /// <summary>Which of the ever larger piles stands for the amount shown; 0 for what has one picture only.</summary>
    public int AmountRange { get; private set; }

    public void UpdateCollectible(Collectible collectible, bool enableParticles)
    {
        var type = collectible.Type;
        // A type without a pile, such as SafeGold, finds the default tuple, whose picture is null;
        // the range then becomes 0.
        var pile = Amounts.FirstOrDefault(amount => amount.Kind == type).Picture;
        pile?.UpdateSprite(collectible.Amount);
        AmountRange = pile?.Index ?? 0;
        // Ranges 0 and 1 count as small. With a SmallPileScale of 1.3, range 1 is drawn at 1.3 and
        // range 2 at 1 again, so a reused picture does not stay enlarged.
        pile?.Transform.LocalScale = new(AmountRange < 2 ? SmallPileScale : 1);
        ShowOnly(type);
        if (collectible is CollectibleTruck truck)
            _collectibleTruck.Show(truck.TruckServerData);
        if (_localizedLabel is { } label)
        {
            var message = collectible.CollectMessage;
            // Trucks, and rewards whose term is empty, go without a label.
            label.Object.ActiveSelf = type != RewardType.Truck && message.Term.Length > 0;
            label.SetParameters();
            foreach (var (name, value) in message.Params)
                label.SetParameter(name, value);
            label.Term = message.Term;
        }
        // Null for a reward that is not a CollectibleItem. INVALID, None and no brand then hide
        // each piece of the part picture, even if the type counts as an item.
        var part = collectible as CollectibleItem;
        // Comes before SetData, which reads it to decide whether the slot is shown.
        _collectibleItem.IsFramed = FramesParts;
        _collectibleItem.SetData(type.IsItemReward(), part?.ComponentToShow ?? CarComponentTypeEnum.INVALID,
            part?.ItemData.Rarity ?? CarItemRarityEnum.None, part?.ItemData.Brand, notification: false);
        ShowParticles(enableParticles && type != RewardType.None, type);
    }

    /// <summary>So many parts, whichever they are. "Collectible/Items" names them.</summary>
    public void UpdateCollectibleAsItemsGroup(int amountOfItems, bool enableParticles)
    {
        AmountRange = 0;
        // None matches no picture, so all of them go off. ShowOnly hides the group too, which is
        // why it is switched on only afterwards.
        ShowOnly(RewardType.None);
        _collectibleItem.SetData(false, CarComponentTypeEnum.INVALID, CarItemRarityEnum.None, "", notification: false);
        if (_collectibleItemsGroup is not null)
            _collectibleItemsGroup.ActiveSelf = true;
        if (_collectibleItemsCounter is not null)
            _collectibleItemsCounter.Text = string.Create(CultureInfo.InvariantCulture, $"x{amountOfItems}");
        // The parts may differ in rarity; the particles take the epic colours for any group.
        ShowParticles(enableParticles, RewardType.ItemEpic);
    }

    /// <summary>
    /// Pictures whose sprite depends on the amount. Both the search for the pile and ShowOnly read
    /// this list, so a new pile belongs here.
    /// </summary>
    IEnumerable<(DynamicSprite Picture, RewardType Kind)> Amounts =>
    [
        (_collectibleCash, RewardType.Cash), (_collectibleGold, RewardType.Gold), (_collectibleFuel, RewardType.Fuel),
    ];

    void ShowOnly(RewardType type)
    {
        foreach (var (picture, kind) in Amounts)
            picture.Object.ActiveSelf = kind == type;
        _collectibleSafeGold.Object.ActiveSelf = type == RewardType.SafeGold;
        _collectibleChip.Object.ActiveSelf = type == RewardType.RouletteChips;
        _collectibleRespect.Object.ActiveSelf = type == RewardType.Respect;
        _collectibleTruck.Object.ActiveSelf = type == RewardType.Truck;
        if (_collectibleItemsGroup is not null)
            _collectibleItemsGroup.ActiveSelf = false;
    }

    void ShowParticles(bool visibility, RewardType type)
    {
        if (_particles is null)
            return;
        _particles.Object.ActiveSelf = visibility;
        if (visibility)
            _particles.UpdateColors(type);
    }
}
