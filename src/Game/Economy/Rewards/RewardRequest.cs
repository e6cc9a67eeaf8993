using Drayline.Profiles;
using Drayline.UI.Windows;

namespace Drayline.UI;

/// <summary>Asks the backend for a reward that an opener presents afterwards.</summary>
public static class RewardRequest
{
    /// <summary>
    /// Covers the screen during the request. The top bar keeps what it shows until the reward flies there; when nothing is going to
    /// fly, it is released here.
    /// </summary>
    /// <returns>None when there is nothing to present.</returns>
    public static async Task<ChestContains?> Send(Func<Task<ChestContains?>> request)
    {
        var topPanel = Managers.Windows.FindWindow<TopPanel>();
        topPanel?.SetIgnoreNextProfileChange();
        ChestContains? reward = null;
        try
        {
            using var blocker = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
            if (await request() is { } contents && CharacterChestCollectWindow.HasCards(contents))
                reward = contents;
            return reward;
        }
        finally
        {
            if (reward is null && topPanel.Alive())
                topPanel.PlayProfileChangedAnimation();
        }
    }
}
