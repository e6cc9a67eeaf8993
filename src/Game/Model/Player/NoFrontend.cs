/*
 * Answers each request with nothing: races and videos do not start, afterWatched is not called,
 * the rating question counts as closed at once, and the pause stays false until somebody sets it.
 */
namespace Drayline.MVVM.Models;

/// <summary>For a player's model that runs on its own, without screens.</summary>
public sealed class NoFrontend : IPlayerFrontend
{
    public Value<bool> IsPaused { get; } = new(false);

    ReadOnlyReactiveProperty<bool> IPlayerFrontend.IsPaused => IsPaused;

    public (float Average, float Deviation) RaceFrameRate => default;

    public void StartRace(LevelModel level)
    {
    }

    public ReadOnlyReactiveProperty<bool> FollowVideos() => new Value<bool>(false);

    public void ShowDeliveryVideo(Action afterWatched)
    {
    }

    public Task AskForRating() => Task.CompletedTask;
}
