using Velmora.Engine.Hosts;

namespace Velmora.Engine.Rendering;

/// <summary>
/// Tells where the processor's time goes in a frame. It waits for the driver after each step, so it is for benchmarks only, and
/// says something about drawing only where the processor draws.
/// </summary>
public sealed class FrameProfile
{
    readonly Dictionary<string, (double Milliseconds, long Triangles)> steps = [];
    string? step;
    TimeSpan since;

    /// <summary>The sums of all frames so far, in the order in which the steps first came.</summary>
    public IReadOnlyDictionary<string, (double Milliseconds, long Triangles)> Steps => steps;

    internal void Begin(string next, int triangles = 0)
    {
        if (next != step)
        {
            OpenGl.Finish();
            var now = Environment.CpuUsage.TotalTime;
            if (step != null)
                Add(step, (now - since).TotalMilliseconds, 0);
            (step, since) = (next, now);
        }
        Add(next, 0, triangles);
    }

    void Add(string name, double milliseconds, int triangles)
    {
        var sum = steps.GetValueOrDefault(name);
        steps[name] = (sum.Milliseconds + milliseconds, sum.Triangles + triangles);
    }
}
