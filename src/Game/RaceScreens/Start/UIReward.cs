using Drayline.Config;
using Drayline.MVVM.Models.FestivalEvent;
using Drayline.Profiles;
using Drayline.Rewards;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>What a race pays, in short: cash, gold or both with a picture of the dearer one, or a part of which only the rarity is told.</summary>
public sealed class UIReward : Component
{
    Text _textCash = null!, _textGold = null!;
    UICollectible _picture = null!;

    public void SetReward(StoryElementPresentation race) => Show(race.CashReward, race.GoldReward);
    public void SetReward(SeriesElementPresentation race) => SetReward(race.CashReward);
    public void SetReward(int cashReward) => Show(cashReward, 0);

    public void SetReward(ChestContains contents)
    {
        if (DailyRaceInfo.RarityOf(contents) is { } rarity)
            Show(DailyRaceInfo.NameOfPart(contents), "", new CollectibleItem(rarity, 1));
        else
            Show(contents.Silver, contents.Gold);
    }

    /// <summary>Of a prize with parts only their number is told.</summary>
    public void SetReward(GuaranteedPrize prize)
    {
        var first = prize.Reward[0];
        var parts = prize.Reward.Count(static one => one.Type.IsItemReward());
        Show(parts > 0 ? LocalizationTerms.Collectible.Items : first.ShortCaption(), "", first);
        if (parts > 0)
            _picture.UpdateCollectibleAsItemsGroup(parts, enableParticles: true);
    }

    void Show(int cash, int gold) => Show(
        cash > 0 ? TextMeshStyles.CashStyle(cash) : "", gold > 0 ? TextMeshStyles.GoldStyle(gold) : "",
        gold > 0 ? new CollectibleGold(gold) : new CollectibleCash(cash));

    void Show(string cash, string gold, Collectible picture)
    {
        (_textCash.Text, _textGold.Text) = (cash, gold);
        _textCash.Object.ActiveSelf = cash.Length > 0;
        _textGold.Object.ActiveSelf = gold.Length > 0;
        _picture.UpdateCollectible(picture, enableParticles: true);
    }
}
