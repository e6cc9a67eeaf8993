/*
 * Stops all tweens, collects garbage, releases unused resources and collects again, with each of
 * the four steps counting equally in the caller's progress.
 */
using Velmora.Engine.Tweens;

namespace Drayline.Core.States;

/// <summary>Between two scenes: ends what still moves and gives memory back.</summary>
public static class SceneCleaner
{
    public static async Task Clean(IProgress<float>? progress)
    {
        var calculator = new ProgressCalculator(progress)
            .AddProgressStep(1, out var tweens)
            .AddProgressStep(1, out var firstCollection)
            .AddProgressStep(1, out var assets)
            .AddProgressStep(1, out var secondCollection);
        calculator.ReportProgress();

        using (ProgressStepHelper.BeginEnd(tweens))
            Tween.StopAll();
        using (ProgressStepHelper.BeginEnd(firstCollection))
            GC.Collect();
        // Awaited, so that the second collection starts after the release has ended and can take
        // what it let go.
        await Platform.Resources.ReleaseUnused(assets);
        using (ProgressStepHelper.BeginEnd(secondCollection))
            GC.Collect();
    }
}
