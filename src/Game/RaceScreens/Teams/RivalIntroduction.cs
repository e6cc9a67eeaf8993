using Drayline.Config;
using Drayline.MVVM.Models;

namespace Drayline.UI;

/// <summary>The other team lines up before its first race, and its next racer before each.</summary>
public static class RivalIntroduction
{
    /// <summary>Seconds in which a greeting can be read. The player has asked for the race already, so it needs no second answer.</summary>
    const double ReadingTime = 4;

    /// <param name="start">Begins the race.</param>
    public static async Task Show(LevelModel level, Action<LevelModel> start)
    {
        var manager = Managers.Windows;
        // The bosses of the higher tiers have something to say, and start the race themselves.
        var greeting = level.RaceConfigServerData?.Tier >= CarTierEnum.TIER_2 ? manager.GetWindow<BossGreetingWindow>() : null;
        greeting?.Start = start;
        Window rival = greeting is null ? manager.GetWindow<TeamMemberPresentationWindow>() : greeting;
        await new WindowsSequence(LinesUp(level) ? [manager.GetWindow<TeamMessageWindow>(), rival] : [rival])
            .Start(WindowPriority.AboveTopPanel).SuppressThrow();
        if (greeting is not null)
            await Platform.Loop.Delay(ReadingTime);

        // The player has gone on, or elsewhere.
        if (!rival.Alive() || !rival.IsShowing)
            return;
        if (greeting is not null)
            greeting.OnBackKey();
        else
            start(level);
    }

    static bool LinesUp(LevelModel level) =>
        Managers.Player.SelectedTierModel.Value?.CareerLevels.FirstOrDefault() == level && !level.IsDialogGreetingShowed
        && !Managers.Tutorial.IsStepActive(TutorialGlobalStepsEnum.RaceCareerWithNitrous);
}
