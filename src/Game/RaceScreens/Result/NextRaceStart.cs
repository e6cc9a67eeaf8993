using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.MVVM.Models;
using Velmora.Helpers;

namespace Drayline.UI;

/// <summary>The way from a result to the next race: straight to its line, unless something is to be chosen or taken before.</summary>
public static class NextRaceStart
{
    /// <summary>
    /// False for a race of another kind, for one that wants another truck or can hardly be won, and when something has arrived that
    /// may help.
    /// </summary>
    public static async Task<bool> CanGoStraight(LevelModel last, LevelModel next, CancellationToken token)
    {
        if (ClaimCondition.IsAnyDue || next.LevelType != last.LevelType || !next.IsNeededTier.CurrentValue)
            return false;
        // Nobody is warned of the same race again, or of the next one of a ladder.
        if (next == last || next.LevelType != LevelTypeEnum.Career)
            return true;
        await next.CalculateCompetitorPoints(token);
        return next.GetDifficulty(next.GetCompetitorTier()) != Difficulty.Extreme;
    }

    public static async Task GoStraight(LevelModel last, LevelModel next)
    {
        Managers.Player.SelectedLevelModel.Value = next;
        if (next != last && next is { LevelType: LevelTypeEnum.Career, RaceConfigServerData.Tier: var tier } && TeamPictures.IsShown(tier))
            await RivalIntroduction.Show(next, Restart);
        else
            Restart(next);
    }

    /// <summary>What has arrived comes first, then the window before the race.</summary>
    public static void GoByTheGarage(LevelModel next)
    {
        HomeMenuState.AfterEnter = () => MenuEventHelper.GoToSelectionRaceWindow(next.RaceConfigServerData!.Tier, next.LevelType);
        RaceEventsHelper.Exit();
    }

    static void Restart(LevelModel race) => RaceEventsHelper.RestartAsync(race).RunLogged();
}
