namespace Drayline.Core.States;

/// <summary>Hands each value on at once, inside the call that reports it.</summary>
public sealed class ProgressSink(Action<float> report) : IProgress<float>
{
    public void Report(float value) => report(value);
}
