using Drayline.Config;
using Drayline.MVVM.Models;

namespace Drayline.UI;

public static class RestartExtensions
{
    /// <summary>Term of the reason why the race cannot be driven again at once.</summary>
    public static string WhyNoRestart(this LevelModel level) => level switch
    {
        { IsCompleted.Value: true } => "Windows/EndRace/WhyNoRestart/Won",
        { LevelType: LevelTypeEnum.DailyBattle } => "Windows/EndRace/WhyNoRestart/Daily",
        { LevelType: LevelTypeEnum.ZorereRadu } => "Labels/EventOver",
        _ => "Windows/EndRace/WhyNoRestart/Map",
    };
}
