using Velmora.Engine.Animation;
using Velmora.Engine.Rendering;

namespace Utils;

public static class VideoPlayerUtils
{
    /// <summary>Shows a clip to its end. Who cancels it hides it too.</summary>
    /// <param name="timeScaleIndependent">False: it slows and stands with the game.</param>
    public static async Task PlayVideo(this VideoPlayer player, bool timeScaleIndependent = true, CancellationToken token = default)
    {
        player.SetTargetRenderEnabled(true);
        player.Play();
        while (player.IsPlaying)
        {
            player.Speed = timeScaleIndependent ? 1 : Platform.Clock.TimeScale;
            await Platform.Loop.NextFrame(token: token);
        }
        player.SetTargetRenderEnabled(false);
    }

    public static void SetTargetRenderEnabled(this VideoPlayer player, bool isEnabled) => player.Get<SpriteRenderer>()?.Enabled = isEnabled;
}
