/*
 * Draws the card of one day in two steps: Inject stores the day and fills in its present, then
 * Show applies the status and may be repeated whenever that changes. Show reads the stored day, so
 * Inject must come first. The card pictures the first reward, except that parts with a summed
 * amount above 1 appear as a group.
 */
using Drayline.MVVM.Models;
using Drayline.Rewards;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>The card of one day with its present.</summary>
public sealed class UIDailyRewardPanel : Component
{
    const float CollectedAlpha = 0.25f;

    /// <summary>What today's card keeps free for the button, and the others for their edge.</summary>
    const float RoomForButton = 150, Margin = 30;

    CanvasGroup _canvasGroup = null!;
    RectTransform _content = null!;
    SceneObject _collectedMark = null!, _isAvailableBackground = null!, _present = null!, _sparks = null!;
    Text _title = null!, _caption = null!;
    UICollectible _uiCollectible = null!;
    UIPrizeTruck _truck = null!;
    DailyRewardParticles _dailyRewardParticles = null!;
    RewardDay? _day;

    public void Inject(RewardDay rewardDay)
    {
        _day = rewardDay;
        var first = rewardDay.Reward.FirstOrDefault();
        _present.ActiveSelf = first is not (null or CollectibleTruck);
        // The card may have held a truck before, so that picture is put out before the new present
        // is chosen.
        _truck.Object.ActiveSelf = false;
        if (first is CollectibleTruck truck)
            _truck.Show(truck.TruckServerData);
        else if (first is CollectibleItem && rewardDay.Reward.OfType<CollectibleItem>().Sum(static parts => parts.Amount) is > 1 and var count)
        {
            // Amounts of 2 and 3 reach this branch as 5. Known parts carry an amount of 0, so two
            // of them sum to 0 and the first is shown alone below.
            _uiCollectible.UpdateCollectibleAsItemsGroup(count, enableParticles: false);
            _caption.Text = LocalizationTerms.Collectible.Items;
        }
        else if (first is not null)
        {
            _uiCollectible.UpdateCollectible(first, enableParticles: false);
            _caption.Text = first.ShortCaption();
        }
    }

    public void Show(DailyRewardStatus status)
    {
        var (isToday, isCollected) = (status == DailyRewardStatus.Available, status == DailyRewardStatus.Collected);
        _title.Text = status switch
        {
            DailyRewardStatus.Available => Translation.Text("Labels/Today"),
            DailyRewardStatus.Unavailable => Translation.Text("Buttons/DailyReward/Unavailable"),
            _ => Translation.Text("Labels/Day", _day!.Day),
        };
        _title.Size = isToday ? 84 : 46;
        _title.Colour = Colour.Parse(isToday || status == DailyRewardStatus.Unavailable ? "headlight" : "chrome200");
        _content.Bottom = isToday ? RoomForButton : Margin;
        _canvasGroup.Alpha = isCollected ? CollectedAlpha : 1;
        _collectedMark.ActiveSelf = isCollected;
        _isAvailableBackground.ActiveSelf = isToday;
        // Today sparkles whatever it holds; another day only while uncollected and with cash or
        // gold as its first reward.
        _sparks.ActiveSelf = isToday || !isCollected && _day!.Reward is [CollectibleCash or CollectibleGold, ..];
        // Null puts the lights out on a collected day. AmountRange comes from the picture, which
        // Inject has filled by now.
        _dailyRewardParticles.UpdateCollectible(isCollected ? null : _day!.Reward.FirstOrDefault(), _uiCollectible.AmountRange, isToday);
    }
}
