using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.UI.Windows;

namespace Drayline.UI;

public static class NewRankReward
{
    /// <summary>Takes what the next rank brings, if one is reached, and shows it.</summary>
    public static async Task GetNewRank(this NewRankModel rank)
    {
        if (!rank.NeedToGetNewRank.CurrentValue)
            return;
        var topPanel = Managers.Windows.FindWindow<TopPanel>();
        topPanel?.SetIgnoreNextProfileChange();
        ChestContains? contents = null;
        try
        {
            using var blocker = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
            contents = await rank.TakeReward();
        }
        finally
        {
            // Else the flight of the reward does it.
            if (contents is null)
                topPanel?.PlayProfileChangedAnimation();
        }
        if (contents is null)
            throw new InvalidOperationException("The backend did not pay the new rank.");
        await new RankChestOpener(Managers.Windows).Open(contents, false, false, true, true);
    }
}
