using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.Server;
using Drayline.UI.Dialogs;

namespace Drayline.UI;

/// <summary>
/// Tells the backend of a finished race and counts it. A race counts only once the backend has it: when the report fails the player
/// may send it again, and else the race stays open as before.
/// </summary>
public sealed class RaceReporter(LevelModel level, RaceSceneController race, bool isWinner)
{
    /// <param name="cancellation">Once cancelled, the player is no longer asked to send again. An answer on its way still counts.</param>
    /// <returns>The backend's answer; none when it could not be told, or does not hear of such races.</returns>
    public async Task<RaceFinishWithChestContainsResponse?> ReportAsync(CancellationToken cancellation)
    {
        if (level.LevelType == LevelTypeEnum.TutorialInitial)
            Count();
        if (level.LevelType is LevelTypeEnum.TutorialInitial or LevelTypeEnum.NotSet)
            return null;
        var finishTime = race.LocalCarController!.FinishTime;
        if (await SendWithRetries(new RaceReport(level, race, isWinner), cancellation) is not { } response)
            return null;
        Count();
        Managers.Player.PlayerStatsModel.LevelFinished(level, isWinner, finishTime);
        return response;
    }

    static async Task<RaceFinishWithChestContainsResponse?> SendWithRetries(RaceReport report, CancellationToken cancellation)
    {
        RaceFinishWithChestContainsResponse? response;
        do
        {
            using var blocker = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
            response = (await report.Send().SuppressThrow()).Value;
        }
        while (response is null && !cancellation.IsCancellationRequested
            && await Managers.Dialogs.ShowCharacterQuestionWindow(new RaceNotReportedMessage()));
        return response;
    }

    void Count()
    {
        if (isWinner)
            level.IsCompleted.Value = true;
        else
            level.FailedCount++;
        // The backend's answer was applied before the race counted.
        Managers.Tutorial?.ServerProfileAppliedToPlayerModel();
    }
}
