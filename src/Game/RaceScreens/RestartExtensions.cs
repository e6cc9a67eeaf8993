/*
 * Picks the text by the first arm that matches, so their order counts: a completed daily race
 * gives the Won text, while a completed series race falls through to Map.
 */
using Drayline.Config;
using Drayline.MVVM.Models;

namespace Drayline.UI;

public static class RestartExtensions
{
    /// <summary>The reason why the race cannot be driven again at once.</summary>
    public static string WhyNoRestart(this LevelModel level) => Translation.Text(level switch
    {
        { IsCompleted.Value: true, LevelType: not LevelTypeEnum.Series } => "Windows/EndRace/WhyNoRestart/Won",
        { LevelType: LevelTypeEnum.DailyBattle } => "Windows/EndRace/WhyNoRestart/Daily",
        { LevelType: LevelTypeEnum.ZorereRadu } => "Labels/EventOver",
        _ => "Windows/EndRace/WhyNoRestart/Map",
    });
}
