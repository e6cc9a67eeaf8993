using Drayline.MVVM.Models;

namespace Drayline.Core.PerformanceIndex;

/// <summary>Rates an opponent's truck a frame later, so that the screen that asks can open first.</summary>
public static class CompetitorPerformanceIndexCalculator
{
    /// <returns>The index; -1 when it was cancelled.</returns>
    public static async Task<int> Calculate(CarModel competitor, CancellationToken cancellationToken)
    {
        if (competitor.CurrentPPIndex.Value != 0)
            return competitor.CurrentPPIndex.Value;
        await Platform.Loop.NextFrame(token: CancellationToken.None);
        if (cancellationToken.IsCancellationRequested)
            return -1;
        competitor.RefreshPerformance();
        return competitor.CurrentPPIndex.Value;
    }
}
