/*
 * Turns the reward of a race or a chest into two strings, one for cash and one for gold. The
 * overloads of SetReward differ only in where these come from; all end in _Show.
 */
using Drayline.Profiles;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>What a race pays, in short: cash, gold or both.</summary>
public sealed class UIReward : Component
{
    Text _textCash = null!, _textGold = null!;

    public void SetReward(StoryElementPresentation race) => _Show(race.SilverRewardText, race.GoldRewardText);
    public void SetReward(SeriesElementPresentation race) => SetReward(race.CashReward);

    public void SetReward(ChestContains contents)
    {
        var cash = contents.Silver > 0 ? TextMeshStyles.CashStyle(contents.Silver) : "";
        var gold = contents.Gold > 0 ? TextMeshStyles.GoldStyle(contents.Gold) : "";
        // A chest with neither cash nor gold shows the name of its part in the cash text.
        _Show(cash.Length + gold.Length > 0 ? cash : DailyRaceInfo.NameOfPart(contents), gold);
    }

    public void SetReward(int cashReward) => _Show(TextMeshStyles.CashStyle(cashReward), "");

    void _Show(string cash, string gold)
    {
        (_textCash.Text, _textGold.Text) = (cash, gold);
        // An empty string hides its text object, so callers pass "" for what is not paid.
        _textCash.Object.ActiveSelf = cash.Length > 0;
        _textGold.Object.ActiveSelf = gold.Length > 0;
    }
}
