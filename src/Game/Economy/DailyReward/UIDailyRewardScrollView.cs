using Drayline.MVVM.Models;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>The days side by side. A week fits the screen; a longer calendar scrolls, and opens at the day that matters.</summary>
public sealed class UIDailyRewardScrollView : AbstractScrollView<UIDailyRewardScrollViewCell, RewardDay>
{
    const int DaysInSight = 7;

    public void Show(IReadOnlyList<RewardDay> rewards)
    {
        ResetData(new ReactiveList<RewardDay>(rewards));
        ScrollRect.Horizontal = rewards.Count > DaysInSight;
        if (!ScrollRect.Horizontal)
            return;
        LayoutQueue.Force((RectTransform)Object.GetAbove<Window>()!.Transform);
        ScrollRect.Show((RectTransform)(CellOf(DailyRewardStatus.Available) ?? CellOf(DailyRewardStatus.Unavailable) ?? CellList[0]).Transform);
    }

    UIDailyRewardScrollViewCell? CellOf(DailyRewardStatus status) => CellList.FirstOrDefault(cell => cell.Data.Status.CurrentValue == status);
}
