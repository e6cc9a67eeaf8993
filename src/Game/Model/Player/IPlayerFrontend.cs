namespace Drayline.MVVM.Models;

/// <summary>What the player's model itself asks of the game around it, as it knows no window.</summary>
public interface IPlayerFrontend
{
    /// <summary>The player is elsewhere.</summary>
    ReadOnlyReactiveProperty<bool> IsPaused { get; }

    /// <summary>How smoothly the last race was drawn, in frames a second; 0 when nobody has measured it.</summary>
    (float Average, float Deviation) RaceFrameRate { get; }

    /// <summary>Drives, or leads to the fuel that this needs.</summary>
    void StartRace(LevelModel level);

    /// <summary>Whether a video could be shown, now and later. Dispose it.</summary>
    ReadOnlyReactiveProperty<bool> FollowVideos();

    /// <param name="afterWatched">Only for a video that was watched to its end.</param>
    void ShowDeliveryVideo(Action afterWatched);

    /// <summary>Ends when the question is closed.</summary>
    Task AskForRating();
}
