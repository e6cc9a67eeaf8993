/*
 * Fills one row of a list from a reward. Show writes frame colour, picture and caption on each
 * call, so a row can be reused for another reward.
 */
using Drayline.Config;
using Drayline.Rewards;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A reward as one line of a list: its picture in a frame of its colour, and what it is.</summary>
public sealed class UICollectibleLine : Component
{
    Slot _frame = null!;
    UICollectible _picture = null!;
    Text _caption = null!;

    /// <summary>
    /// SafeGold shares the colour of Gold; types without a case, such as Truck, fall to "marker".
    /// </summary>
    public static Colour ColourOf(RewardType type) => Colour.Parse(type switch
    {
        RewardType.Cash => "cash",
        RewardType.Gold or RewardType.SafeGold => "gold",
        RewardType.ItemUncommon => "uncommon",
        RewardType.ItemRare => "rare",
        RewardType.ItemEpic => "epic",
        RewardType.Fuel => "fuel",
        RewardType.RouletteChips => "chip",
        RewardType.Respect => "respect",
        _ => "marker",
    });

    public void Show(Collectible reward)
    {
        var message = reward.CollectMessage;
        _frame.Colour = ColourOf(reward.Type);
        _picture.UpdateCollectible(reward, enableParticles: false);
        // A truck is captioned with its own name, anything else with its translated message.
        _caption.Text = reward is CollectibleTruck truck ? truck.TruckName : Translation.Text(message.Term, message.Params);
    }
}
