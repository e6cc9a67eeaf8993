using Drayline.Config;
using Drayline.UI;

namespace Drayline.Rewards;

public static class CollectibleCaptions
{
    /// <summary>For under its picture: the amount, or the rarity of a single part. Empty where one of a kind says all.</summary>
    public static string ShortCaption(this Collectible reward) => reward switch
    {
        CollectibleItem { Amount: < 2 } part =>
            TextMeshStyles.Color(Translation.Text(part.ItemData.Rarity.ToTranslationTerm()), UICollectibleLine.ColourOf(part.Type)),
        { Amount: < 2 } => "",
        { Type: RewardType.Respect } => TextMeshStyles.RespectStyle(reward.Amount),
        { Type: RewardType.RouletteChips } => TextMeshStyles.ChipStyle(reward.Amount),
        _ => TextMeshStyles.Format(reward.Type, reward.Amount),
    };

    /// <summary>In the colour of the text around it: the sum, the rarity, or that it is a truck.</summary>
    public static string PlainCaption(this Collectible reward) => reward switch
    {
        CollectibleTruck => LocalizationTerms.Windows_LuckyWheel.Truck,
        CollectibleItem part => Translation.Text(part.ItemData.Rarity.ToTranslationTerm()),
        _ => reward.Amount.Grouped(),
    };
}
