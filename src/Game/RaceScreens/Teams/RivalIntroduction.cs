using Drayline.Config;
using Drayline.MVVM.Models;

namespace Drayline.UI;

/// <summary>The other team lines up before its first race, and its next racer before each.</summary>
public static class RivalIntroduction
{
    /// <param name="start">Begins the race.</param>
    public static async Task Show(LevelModel level, Action<LevelModel> start)
    {
        var manager = Managers.Windows;
        // The bosses of the higher tiers have something to say, and start the race when the player has read it.
        var greeting = level.RaceConfigServerData?.Tier >= CarTierEnum.TIER_2 ? manager.GetWindow<BossGreetingWindow>() : null;
        greeting?.Start = start;
        Window rival = greeting is null ? manager.GetWindow<TeamMemberPresentationWindow>() : greeting;
        await new WindowsSequence(LinesUp(level) ? [manager.GetWindow<TeamMessageWindow>(), rival] : [rival])
            .Start(WindowPriority.AboveTopPanel).SuppressThrow();
        // The player may have gone elsewhere.
        if (greeting is null && rival.Alive() && rival.IsShowing)
            start(level);
    }

    static bool LinesUp(LevelModel level) =>
        Managers.Player.SelectedTierModel.Value?.CareerLevels.FirstOrDefault() == level && !level.IsDialogGreetingShowed
        && !Managers.Tutorial.IsStepActive(TutorialGlobalStepsEnum.RaceCareerWithNitrous);
}
