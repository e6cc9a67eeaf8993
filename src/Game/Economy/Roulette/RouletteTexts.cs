using Drayline.Config;
using Drayline.Rewards;

namespace Drayline.UI;

static class RouletteTexts
{
    /// <summary>The word or the sum that stands below the picture of a prize.</summary>
    public static string Name(Collectible prize) => prize switch
    {
        CollectibleTruck => LocalizationTerms.Windows_LuckyWheel.Truck,
        CollectibleItem part => Translation.Text(part.ItemData.Rarity.ToTranslationTerm()),
        _ => prize.Amount.Grouped(),
    };
}
