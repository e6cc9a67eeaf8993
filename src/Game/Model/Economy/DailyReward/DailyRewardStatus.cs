namespace Drayline.MVVM.Models;

public enum DailyRewardStatus
{
    /// <summary>The day whose reward can be taken after the next midnight.</summary>
    Unavailable,

    /// <summary>A later day.</summary>
    Next,
    Available,
    Collected,
}
