namespace Drayline.MVVM.Models;

/// <summary>How far the player has come with the tutorial.</summary>
public enum TutorialGlobalStepsEnum
{
    RaceInitial,
    TruckBuy,
    RaceSeries,
    RaceCareerInvincible,
    UpgradeNitrous,
    RaceCareerWithNitrous,
    RaceLadder,
    FreeChest,
    SocketFit,
    DailyReward,
    RaceDaily,
    TutorialFinished,
}
