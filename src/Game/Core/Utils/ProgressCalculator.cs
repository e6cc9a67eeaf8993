namespace Drayline.Core.States;

/// <summary>One of several pieces of work behind a single bar.</summary>
public interface IProgressStep : IProgress<float>
{
    float Weight { get; }
    float Progress { get; }
}

/// <summary>Combines the progress of weighted steps, each from 0 to 1, into one value.</summary>
public sealed class ProgressCalculator(IProgress<float>? progress)
{
    readonly IProgress<float>? _progress = progress;
    readonly List<IProgressStep> _progressSteps = [];

    public ProgressCalculator AddProgressStep(float weight, out IProgressStep step)
    {
        step = new ProgressStep(this, weight);
        _progressSteps.Add(step);
        return this;
    }

    public void ReportProgress() => _progress?.Report(_GetTotalProgress());

    float _GetTotalProgress()
    {
        var totalWeight = 0f;
        var done = 0f;
        foreach (var step in _progressSteps)
        {
            totalWeight += step.Weight;
            done += step.Weight * step.Progress;
        }
        return totalWeight <= 0 ? 1 : done / totalWeight;
    }

    sealed class ProgressStep(ProgressCalculator progressCalculator, float weight) : IProgressStep
    {
        public float Weight { get; } = weight;
        public float Progress { get; private set; }

        public void Report(float value)
        {
            if (value == Progress)
                return;
            Progress = value;
            progressCalculator.ReportProgress();
        }
    }
}

public static class ProgressStepHelper
{
    /// <summary>Counts a step without progress of its own as all or nothing: 0 now, 1 when the result is disposed.</summary>
    public static IDisposable BeginEnd(IProgressStep step)
    {
        step.Report(0);
        return Disposable.Create(step, static ended => ended.Report(1));
    }
}
